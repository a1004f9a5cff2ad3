import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { activityOf, emptied, missingIn, newActivity } from './activityForm'

const complete = {
  title: '周末茶会',
  content: '一起喝茶',
  number: '20',
  begin_at: '2026-05-02',
  end_at: '2026-05-02',
  apply_end_at: '2026-05-02',
  area_id: 440304,
  address: '天河路1号',
}

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-05-01T12:00:00+08:00') })
})
afterEach(() => {
  vi.useRealTimers()
})

it.each([
  [{}, undefined],
  [{ title: ' ', content: '' }, '请填写活动名称'],
  [{ content: ' \n', number: '' }, '请填写活动内容'],
  [{ number: '', begin_at: '' }, '请填写活动人数'],
  [{ number: '二十' }, '请填写活动人数'],
  [{ number: '0' }, '活动人数至少为1人'],
  [{ begin_at: '', end_at: '' }, '请选择活动开始时间'],
  [{ end_at: '', apply_end_at: '' }, '请选择活动结束时间'],
  [{ apply_end_at: '', area_id: '' }, '请选择报名截止时间'],
  [{ area_id: '', address: '' }, '请选择活动所在区域'],
  [{ address: '', end_at: '2026-04-30' }, '请选择活动地址'],
  [{ end_at: '2026-04-30', apply_end_at: '2026-05-03' }, '活动结束时间不能早于开始时间'],
  [{ apply_end_at: '2026-05-03' }, '报名截止时间不能晚于活动开始时间'],
  [{ begin_at: '2026-04-30', apply_end_at: '2026-04-30' }, '活动开始时间已过，请重新选择'],
  [{ apply_end_at: '2026-04-30' }, '报名截止时间已过，请重新选择'],
])('with %o asks: %s', (changes, question) => {
  const activity = newActivity()
  Object.assign(activity.form, complete, changes)
  expect(missingIn(activity, false)?.[1]).toBe('请上传活动封面')
  expect(missingIn({ ...activity, coverPreview: 'blob:cover' }, false)?.[1]).toBe(question)
})

it('asks nobody for the place of a published activity, which can’t be changed, or to limit it', () => {
  const activity = { ...newActivity(), coverPreview: 'https://a.example/cover.png' }
  Object.assign(activity.form, complete, { area_id: '', address: '', number: '0', apply_end_at: '2026-04-30' })
  expect(missingIn(activity, true)).toBeUndefined()
})

it('reads an activity whose facts stand in its parts, and keeps what it does not know', () => {
  const video = { url: 'https://a.example/a.mp4', cover: 'https://a.example/a.png', time: 9 }
  const activity = activityOf({
    id: 8,
    title: '周末茶会',
    desc: null,
    content: '<p>一起喝茶</p>',
    cover: 'https://a.example/cover.png',
    imgs: ['https://a.example/b.png', ''],
    videos: [video],
    activity: { number: 20, begin_at: '2026-05-02', is_show: '0', apply_user_type: 2 },
    locations: { area: '天河区', area_id: 3 },
  })
  expect(activity.form).toMatchObject({
    id: 8,
    title: '周末茶会',
    desc: '',
    content: '一起喝茶',
    number: '20',
    begin_at: '2026-05-02',
    is_show: 0,
    apply_user_type: '2',
    area_id: '3',
    group: '',
  })
  expect(activity).toMatchObject({
    coverPreview: 'https://a.example/cover.png',
    imagePreviews: ['https://a.example/b.png'],
    video: { ...video, coverPreview: video.cover },
  })
})

it('keeps what can’t be filled in again when a published activity is emptied', () => {
  const activity = newActivity()
  Object.assign(activity.form, complete, { tribe_id: 4, is_top: 1 })
  const gone = { title: '', content: '', number: '', apply_end_at: '' }
  expect(emptied(activity, true).form).toMatchObject({ ...complete, ...gone, tribe_id: 4, is_top: 1 })
  expect(emptied(activity, false).form).toEqual({ ...newActivity().form, tribe_id: 4, is_top: 1 })
})
