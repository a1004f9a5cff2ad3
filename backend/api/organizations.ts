import { Refusal } from '../refusal'
import { escaped } from '../texts/html'
import { applyToFound, type FoundingForm } from '../world/founding'
import { askToJoin } from '../world/joining'
import { isFounded, organizationsManagedBy, type Organization } from '../world/organization'
import { holds, organizationWords } from '../world/search'
import { branchExplain } from '../world/seed/organizationTexts'
import { answer, memberOf, viewerOf, type Backend, type Call } from './context'
import { bodyOf, originOf, pageOf, textOf, type Fields } from './fields'
import { contentNamed, regionOf } from './posts'
import { chartRecords, organizationDetail, organizationRecord } from './records/organization'

type Kind = Organization['kind']

const paths: Record<Kind, string> = { branch: '/branch', commerce: '/commerce/club' }

/** Branches and chambers of commerce, which guests may look at too. */
export function organizationsApi(front: Backend): void {
  for (const kind of ['branch', 'commerce'] as const) {
    const path = paths[kind]
    front.get(`${path}/list`, (c) => answer(c, pageOfKind(c, kind)))
    front.get(`${path}/detail/:id`, (c) =>
      answer(c, organizationDetail(c.var.world, viewerOf(c), organizationNamed(c, kind))),
    )
    front.get(`${path}/job/list/:id`, (c) =>
      answer(c, chartRecords(c.var.world, viewerOf(c), organizationNamed(c, kind))),
    )
    front.post(`${path}/my/add`, async (c) => {
      applyToFound(c.var.world, memberOf(c), formOf(kind, await bodyOf(c)))
      return answer(c, null, '提交成功')
    })
  }
  front.get('/branch/explain', (c) => answer(c, branchExplain))

  /** The id is a chamber's in places. */
  front.post('/branch/my/audit/add', async (c) => {
    const member = memberOf(c)
    const { branch_id, desc } = await bodyOf(c)
    askToJoin(c.var.world, member, c.var.world.organizations.get(branch_id), textOf(desc))
    return answer(c, null, '申请已提交')
  })
  managerCalls(front)
}

function managerCalls(front: Backend): void {
  front.get('/circle/club/list', (c) => {
    const own = organizationsManagedBy(c.var.world, memberOf(c))
    const listed = (wanted: Kind) =>
      own.filter(({ kind }) => kind === wanted).map(({ id, title }) => ({ id, title }))
    return answer(c, { branch: listed('branch'), club: listed('commerce') })
  })

  front.post('/circle/club/set/top', async (c) => {
    const own = organizationsManagedBy(c.var.world, memberOf(c))
    const { content_id, is_top } = await bodyOf(c)
    const news = contentNamed(c, content_id)
    if (!own.some(({ id }) => news.organization_ids.includes(id))) throw new Refusal('您不能管理该组织的资讯')
    news.is_pinned = Number(is_top) === 1
    return answer(c, null, '设置成功')
  })
}

export function organizationNamed(c: Call, kind: Kind): Organization {
  const organization = c.var.world.organizations.get(c.req.param('id'))
  if (organization?.kind !== kind || !isFounded(organization)) throw new Refusal('该组织不存在')
  return organization
}

function pageOfKind(c: Call, wanted: Kind) {
  const { world } = c.var
  const viewer = viewerOf(c)
  const { title = '', city_id, sortBy, sortOrder } = c.req.query()
  const origin = originOf(c)
  const found = world.organizations
    .where((one) => one.kind === wanted && isFounded(one) && (!city_id || one.city_id === Number(city_id)))
    .filter((organization) => holds(organizationWords(world, organization), title))
    .map((organization) => organizationRecord(world, viewer, organization, origin))
  const measure = sortBy === 'distance' ? 'distance' : 'number'
  const unknown = sortOrder === 'desc' ? -Infinity : Infinity
  const valueOf = (record: (typeof found)[number]) => Number(record[measure] ?? unknown)
  found.sort((one, other) => valueOf(one) - valueOf(other))
  if (sortOrder === 'desc') found.reverse()
  return pageOf(c, found, (record) => record)
}

/** The forms ask for the same, but branches have no line for lists. */
function formOf(kind: Kind, body: Fields): FoundingForm {
  const desc = textOf(body.desc)
  const form = {
    ...regionOf(body),
    kind,
    title: textOf(body.title),
    desc: paragraphsOf(desc),
    show_desc: textOf(body.show_desc) || desc,
    background_icon: textOf(body.background_icon),
    user_name: textOf(body.user_name),
    company_name: textOf(body.company_name),
    user_job: textOf(body.user_job),
    user_icon: textOf(body.user_icon),
    address: textOf(body.address),
    full_address: textOf(body.full_address),
  }
  const needed = [form.title, desc, form.user_name, form.company_name, form.user_job, form.city]
  if (!needed.every(Boolean)) throw new Refusal('请填写完整的申请资料')
  return { ...form, latitude: Number(body.latitude) || '', longitude: Number(body.longitude) || '' }
}

/** A plain text as HTML. */
function paragraphsOf(text: string): string {
  return escaped(text).replace(/.+/g, '<p>$&</p>')
}
