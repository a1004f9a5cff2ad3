/*
 * Creates the branches and chambers from their rows, gives each its members and offices, and
 * finally adds the join requests. Who joins is settled by a fixed number per pair of member and
 * organization, compared with a share that depends on how close the two are. Presidents and those
 * who post in an organization's name are in regardless of that, and the members in planned are
 * added by name. Members must exist before, as rows and posts refer to them by handle.
 */
import { termOfOffice } from '../founding'
import { memberCalled, type Company, type Member } from '../member'
import { addMember, offices, type Organization } from '../organization'
import { distanceTo } from '../place'
import { noRegion, regionNamed } from '../region'
import { day, timeText } from '../time'
import type { World } from '../world'
import { seedJoinRequests } from './joinRequests'
import { introductionOf, joinExplain, presidentDescOf } from './organizationTexts'
import { branches, chambers, outsiders, type OrganizationRow } from './organizationRows'
import { placeNamed } from './places'
import { organizations as organizationPosts } from './posts/organizations'

/** They belong only where these lists say so. */
const planned = {
  /** Manages a chamber besides his own branch, and has joined two others. */
  zhoujianing: { 智能制造商会: '副会长', 天河分会: '', 南沙分会: '' },
  /** Belongs nowhere yet. */
  songyutong: {},
} as Record<string, Record<string, string> | undefined>

export function seedOrganizations(world: World): void {
  const rows = [...branches, ...chambers]
  rows.forEach((row, index) => {
    // Branches come first in the joined list, so the index tells the kind. It runs on through the
    // chambers and also varies texts and dates.
    const kind = index < branches.length ? 'branch' : 'commerce'
    const organization = world.organizations.add(organizationOf(world, kind, row, index))
    seedMembers(world, organization)
  })
  // Needs the memberships of the branch, so it waits until the loop is done.
  seedJoinRequests(world)
}

function organizationOf(
  world: World,
  kind: Organization['kind'],
  [title, place, picture, handle, show_desc]: OrganizationRow,
  index: number,
): Omit<Organization, 'id'> {
  const president = handle ? memberCalled(world, handle) : undefined
  // Terms began between 40 and 739 days ago; index 15 gives 705 % 700 = 5, so 45 days.
  const begin = world.now() - (40 + ((index * 47) % 700)) * day
  return {
    kind,
    title,
    show_desc,
    desc: introductionOf(world, kind, show_desc, index),
    join_explain: kind === 'commerce' && place ? joinExplain : '',
    background_icon: world.pictureUrl(`covers/${picture}`),
    ...presidentOf(president, title),
    president_desc: president ? presidentDescOf(president) : '',
    ...positionOf(place),
    begin_at: timeText(begin),
    end_at: timeText(begin + termOfOffice),
    status: 1,
  }
}

function presidentOf(president: Member | undefined, title: string) {
  // Presidents who are not members are found by the organization's title. If there is neither, the
  // fields stay blank and no office is shown.
  const outsider = outsiders[title]
  return {
    president_id: president?.id,
    user_name: president?.name ?? outsider?.user_name ?? '',
    company_name: president?.company.company_name ?? outsider?.company_name ?? '',
    user_job: president || outsider ? offices[0]! : '',
    user_icon: president?.icon ?? '',
  }
}

function positionOf(name: string) {
  // An organization without a place is online and has neither a region nor coordinates.
  if (!name) return { ...noRegion, address: '线上', full_address: '线上', latitude: '' as const, longitude: '' as const }
  const { region: regionName, address: street, latitude, longitude } = placeNamed(name)
  const region = regionNamed(regionName)
  const address = street + name
  return { ...region, address, full_address: region.city + region.area + address, latitude, longitude }
}

/** Those who write in its name hold an office, and some others too. */
function seedMembers(world: World, organization: Organization): void {
  const { title, president_id } = organization
  const writers = organizationPosts
    .filter(({ inNameOf }) => inNameOf === title)
    .map(({ by }) => memberCalled(world, by).id)
  const others = world.members.where((member) => isIn(world, member, organization)).map(({ id }) => id)
  // The president comes first if there is one. The set drops the repeats of those who wrote
  // several posts.
  const leaders = new Set([president_id, ...writers].filter((id) => id !== undefined))
  // Each organization starts at another place among the others, so that offices don't always fall
  // to the lowest ids. With 20 others, organization 3 starts at the sixteenth. The 1 avoids a
  // remainder by zero when there are no others.
  const turn = (organization.id * 5) % (others.length || 1)
  const members = [...new Set([...leaders, ...others.slice(turn), ...others.slice(0, turn)])]
  // One further office per four members, as slice cuts off the fraction: 9 members give two rows,
  // 秘书长 and one 理事.
  const rows = ['秘书长', '理事', '理事', '理事'].slice(0, members.length / 4)
  members.forEach((id, index) => {
    // Leaders stand at the front of the list, so subtracting their number gives the first row to
    // the first ordinary member. Past the end of the rows the office is undefined.
    const office = leaders.has(id) ? '副会长' : rows[index - leaders.size]
    addMember(world, organization, id, id === president_id ? offices[0] : office)
  })
  // Comes after the offices are dealt out, so these additions don't change their number. An empty
  // string in planned means membership without an office.
  for (const [handle, places = {}] of Object.entries(planned)) {
    if (title in places) addMember(world, organization, memberCalled(world, handle).id, places[title])
  }
}

/** The part of the people who join what is close to them, what is related to them, and the rest. */
const shares = { close: 0.6, related: 0.2, other: 0.08 }

function isIn(world: World, member: Member, organization: Organization): boolean {
  // Planned members are kept out of the draw, even those with an empty list.
  if (!member.name || planned[member.handle]) return false
  // The lot lies from 0 up to 1, as the 50000 added in lotOf outweighs the sine term and keeps the
  // remainder from being negative. A lot of 0.15 is enough for close and related, but not for
  // other.
  return lotOf(member.id, organization.id) < shares[closenessOf(world, member, organization)]
}

/** Drawn apart from the rest of the world, which would change with every new organisation. */
const lotOf = (memberId: number, organizationId: number) =>
  (Math.sin(memberId * 12.9898 + organizationId * 78.233) * 43758.5453 + 50000) % 1

function closenessOf(world: World, member: Member, organization: Organization): keyof typeof shares {
  const { kind, president_id, city } = organization
  const { company } = member
  // Undefined if the president is not a member; nobody is then close to that chamber by trade.
  const trade = world.members.get(president_id)?.company.industry_name
  const isClose = kind === 'branch' ? isNear(organization, company) : company.industry_name === trade
  if (isClose) return 'close'
  // Either the company's city or the member's own will do. An organization without a city has no
  // related members.
  return city && [company.city, member.city].includes(city) ? 'related' : 'other'
}

/**
 * Without a distance the company counts as infinitely far away, so it is not near.
 */
const isNear = ({ latitude, longitude }: Organization, company: Company) =>
  (distanceTo({ latitude: Number(latitude), longitude: Number(longitude) }, company) ?? Infinity) < 5
