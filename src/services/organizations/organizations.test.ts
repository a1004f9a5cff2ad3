import { beforeEach, expect, it, vi } from 'vitest'
import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { requestClient } from '@/services/request/client'
import { branchApi, commerceApi } from './api'
import { buildBranchOrgChart, buildCommerceOrgChart } from './chart'
import { normalizeBranchDetail, normalizeCommerceDetail } from './detail'
import { toJoinedBranchItem } from './joinedBranches'
import { normalizeBranchMapMember } from './mapMember'
import { normalizeBranchNews, normalizeCommerceNews } from './news'
import { openOrganizationMember } from './openMember'

const stored = 'https://media.oss-cn-north.storage.example'

beforeEach(() => void vi.restoreAllMocks())

it('founds a chamber with the fields that the server takes, and sends both kinds of join requests to one queue', async () => {
  const post = vi.spyOn(requestClient, 'post').mockResolvedValue({} as never)
  const form = { title: '茶业商会', audit_desc: '', longitude: 0, is_own: 1, company_name: undefined }
  await commerceApi.create(form)
  expect(Object.entries(post.mock.lastCall![1] as object)).toEqual([
    ['title', '茶业商会'],
    ['audit_desc', ''],
    ['longitude', 0],
  ])
  const request = { branch_id: 7, desc: '您好' }
  await branchApi.applyJoin(request)
  await commerceApi.applyJoinByLegacyBranch(request)
  expect(post.mock.calls.slice(1)).toEqual(Array(2).fill(['/branch/my/audit/add', request]))
})

it('takes what an organisation lacks from its president', () => {
  const president = [
    { user: { name: '副会长' } },
    { is_president: '1' as const, user: { name: '林', icon: `${stored}/a.jpg` }, company_name: '茶行', job: '会长' },
  ]
  expect(normalizeBranchDetail({ president, background_icon: ['//tmp/a.jpg'], lat: '22.5', longitude: '东' })).toMatchObject({
    title: '分会联盟',
    hero: '',
    originalHero: '//tmp/a.jpg',
    userName: '林',
    companyName: '茶行',
    userJob: '会长',
    originalUserIcon: `${stored}/a.jpg`,
    latitude: 22.5,
    longitude: 0,
  })
})

it.each([
  [{ desc: { desc: '<p>简介</p>' } }, '<p>简介</p>'],
  [{ desc: '简介' }, '简介'],
  [{ desc: null }, ''],
])('reads the introduction of %j', (record, html) => {
  expect(normalizeCommerceDetail(record)).toMatchObject({ title: '商会协会', introductionHtml: html })
})

it('groups the people by rank, and keeps unnamed ones in branches alone', () => {
  const rows = [
    { sort: 2, user: { name: '乙', job_name: '总监' }, user_id: 5, is_friends: 1 },
    { sort: 0, is_president: 1, user_id: 3, branch_id: 9 },
    { sort: 2, id: 8 },
    { sort: '无', user: { nickname: '丙' } },
  ]
  const shown = (chart: ReturnType<typeof buildBranchOrgChart>) =>
    chart.map(({ sort, members }) => [sort, ...members.map(({ id, name, job }) => [id, name, job].join(' '))])
  const detail = { id: 4, user_name: '甲', user_icon: 'http://a.example/a.jpg' }
  const branch = buildBranchOrgChart(rows, normalizeBranchDetail(detail))
  expect(shown(branch)).toEqual([
    [0, '0-0 甲 ', '0-1 丙 '],
    [2, '2-0 乙 总监', '8 -- '],
  ])
  expect(branch[0]!.members[0]).toMatchObject({
    userId: 3,
    isPresident: true,
    organizationId: 9,
    originalAvatar: detail.user_icon,
  })
  expect(shown(buildCommerceOrgChart(rows, normalizeCommerceDetail(detail)))).toEqual([
    [0, '0-0 甲 ', '0-1 丙 '],
    [2, '2-0 乙 '],
  ])
  expect(buildCommerceOrgChart(null, normalizeCommerceDetail())).toEqual([])
})

it('dates the news, and shows a frame of a video where there is no picture', () => {
  const news = normalizeBranchNews({ created_at: '2024-03-05 10:00:00', videos: [{ url: `${stored}/a.mp4` }], is_top: '1' })
  expect(news).toMatchObject({ day: '5', month: '3月', hasCover: true, originalCover: '', isTop: true })
  expect(news.cover).toContain('w_124,h_124')
  expect(normalizeCommerceNews({ imgs: ['', `${stored}/b.jpg`], desc: '<p>新闻</p>' })).toMatchObject({
    day: '--',
    month: '',
    text: '新闻',
    originalCover: `${stored}/b.jpg`,
  })
  expect(normalizeCommerceNews()).toMatchObject({ cover: '', hasCover: false })
})

it('reads a joined branch from the row or from what it holds', () => {
  const branch = { title: '越秀分会', number: 12, distance: 1.5 }
  expect(toJoinedBranchItem({ id: 3, branch_id: 7, branch, distance: 9 })).toMatchObject({
    id: 3,
    branchId: 7,
    title: '越秀分会',
    memberCount: 12,
    distance: '1.5',
  })
})

it('names members of the map whose records are bare', () => {
  expect(normalizeBranchMapMember({ city: '深圳市', area: '南山区', user: { id: 3, company: { latitude: 22 } } })).toMatchObject({
    userId: 3,
    name: 'Tavlo用户',
    location: '深圳·南山区',
    latitude: 22,
  })
})

it.each([
  ['a president', { isPresident: true, organizationId: '' }, ['/pagesBranch/index/presidentDetail', { id: 7 }], 0],
  ['a member', { userId: '5' }, ['/pagesHome/index/my', { id: '5', user_type: 1 }], 0],
  ['somebody from outside', { userId: 0 }, undefined, 1],
])('opens the page of %s', async (_, member, page, toasts) => {
  const push = vi.spyOn(navigation, 'push').mockResolvedValue()
  const toast = vi.spyOn(feedback, 'toast').mockImplementation(() => {})
  const known = { isPresident: false, userId: 5, organizationId: 3, ...member }
  await openOrganizationMember(known, { kind: 'branch', organizationId: 7 })
  expect(push.mock.lastCall).toEqual(page)
  expect(toast).toHaveBeenCalledTimes(toasts)
})
