import { Refusal } from '../refusal'
import { regions } from '../world/region'
import { jobs } from '../world/seed/members'
import type { Tag } from '../world/tag'
import { answer, memberOf, type Backend, type Call } from './context'
import { bodyOf, listOf, pageOf, textOf } from './fields'

/** Regions, jobs and tags, from which forms and filters let members choose. */
export function catalogApi(front: Backend): void {
  front.get('/region/list', (c) => {
    const parentId = Number(c.req.query('parent_id') ?? 1)
    const children = regions.filter(({ parent_id }) => parent_id === parentId)
    return answer(c, children)
  })

  front.get('/region/type/list', (c) => {
    const wanted = Number(c.req.query('type'))
    const found = regions.filter(({ type }) => type === wanted)
    return answer(c, found)
  })

  front.get('/job/list', (c) => answer(c, jobs))

  front.get('/tag/list', (c) => {
    const { is_all, tree_data } = c.req.query()
    if (tree_data === '1') return answer(c, tagTree(c))
    const tags = tagsWanted(c)
    return answer(c, is_all === '1' ? tags.map(tagRecord) : pageOf(c, tags, tagRecord))
  })

  front.post('/tag/add', async (c) => {
    memberOf(c)
    const body = await bodyOf(c)
    const [type, tag_name] = [Number(body.type), textOf(body.tag_name)]
    const parent = c.var.world.tags.get(listOf(body.parent_id_arr).at(-1))
    if (type !== 4 || !tag_name || !parent) throw new Refusal('标签信息不完整')
    const isTaken = c.var.world.tags.find((tag) => tag.type === 4 && tag.tag_name === tag_name)
    if (isTaken) throw new Refusal('该标签已存在')
    c.var.world.tags.add({ type: 4, tag_name, parent_id: parent.id })
    return answer(c, null, '添加成功')
  })
}

const tagRecord = (tag: Tag) => ({ ...tag, parent_id_arr: JSON.stringify([tag.parent_id]) })

function tagsWanted(c: Call): Tag[] {
  const { type, tag_name = '', is_only_child } = c.req.query()
  return c.var.world.tags.where(
    (tag) =>
      tag.type === Number(type) &&
      tag.tag_name.includes(tag_name) &&
      (is_only_child !== '1' || tag.parent_id !== 0),
  )
}

function tagTree(c: Call) {
  const tags = tagsWanted(c)
  return tags
    .filter(({ parent_id }) => parent_id === 0)
    .map((group) => ({ ...group, child: tags.filter(({ parent_id }) => parent_id === group.id) }))
}
