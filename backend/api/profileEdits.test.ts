// @vitest-environment node
import { expect, it } from 'vitest'
import { normalizeEducation } from '@/services/profile/education'
import {
  changesOf,
  formOf,
  normalizeProfilePayload,
  profilePayload,
  sentFields,
  type ProfileForm,
} from '@/services/profile/fields'
import { startBackend } from '../testing'

/** A signed-in member who saves the changes of a form as the app does. */
async function editorOf(handle: string) {
  const member = await startBackend().as(handle)
  const read = async () => (await member.get('/v2/user/detail')).data
  async function save(form: Partial<ProfileForm>) {
    const profile = sentFields({ ...profilePayload(await read()), ...changesOf({}, form) })
    return member.post('/v2/user/edit', normalizeProfilePayload(profile))
  }
  return { ...member, read, save }
}

const video = { url: 'https://media.example/a.mp4', cover: '', time: 5, width: 9, height: 16, is_vertical: 1 }

it.each([
  ['that shows nothing', () => ({})],
  ['that shows all of it', formOf],
])('leaves the profile as it is after a form %s and was not touched', async (_, formIn) => {
  const { read, save } = await editorOf('13800200002')
  await save({ video, other_desc: '新疆商会理事' })
  const before = await read()
  expect(before.company.company_video).toEqual([video])
  expect((await save(formIn(before))).code).toBe(200)
  expect(await read()).toEqual(before)
})

it('changes what the form shows and nothing else', async () => {
  const { read, save } = await editorOf('zhoujianing')
  const before = await read()
  const [school] = before.user_educations
  await save({
    job: { job_id: 0, job_name: ' 首席增长官 ' },
    educations: [school, { education_id: 2, desc: '校友会理事' }, { school_name: '没有选' }].map(normalizeEducation),
  })
  const after = await read()
  expect(after).toEqual({
    ...before,
    job_name: '首席增长官',
    company: { ...before.company, job_id: 0, job_name: '首席增长官', new_job_name: '首席增长官' },
    user_educations: [school, expect.objectContaining({ school_name: '中山大学', desc: '校友会理事' })],
  })
  expect(after.user_educations[1].id).not.toBe(school.id)
})

it.each([
  ['职务不存在，请重新选择', { job: { job_id: 99999, job_name: '没有' } }],
  ['学校不存在，请重新选择', { educations: [normalizeEducation({ education_id: 99999 })] }],
])('stores nothing of what it refuses: %s', async (message, fault) => {
  const { read, save } = await editorOf('zhoujianing')
  const before = await read()
  expect(await save({ name: '周佳宁', scope: '咨询', ...fault })).toMatchObject({ message })
  expect(await read()).toEqual(before)
})

it.each(['华夏路32号', '广东省广州市天河区华夏路32号'])('finds the region of %s, which was picked anew', async (address) => {
  const { read, save } = await editorOf('zhoujianing')
  await save({ place: { address, longitude: '113.3266', latitude: '23.1203' } })
  const { company } = await read()
  expect(company).toMatchObject({ address: '华夏路32号', full_address: '广东省广州市天河区华夏路32号' })
})

it.each([
  ['上海市浦东新区世纪大道1号', '上海市', '世纪大道1号', '上海市浦东新区世纪大道1号'],
  ['深圳市南山区科苑路15号', '深圳市', '科苑路15号', '广东省深圳市南山区科苑路15号'],
])('takes the region of %s from what was typed, wherever the company was', async (typed, city, address, full_address) => {
  const { read, save } = await editorOf('zhoujianing')
  const { longitude, latitude } = (await read()).company
  await save({ place: { address: typed, longitude, latitude } })
  expect((await read()).company).toMatchObject({ city, address, full_address })
})

it.each([
  ['深圳市南山区高新南一道8号2楼', 22.53984],
  ['广州市越秀区东风中路318号9楼', 23.13052],
])('moves the company on the map to %s, which was typed', async (address, expected) => {
  const { read, save } = await editorOf('zhoujianing')
  const { longitude, latitude } = (await read()).company
  await save({ place: { address, longitude, latitude } })
  expect(Number((await read()).company.latitude)).toBeCloseTo(expected, 3)
})

it('keeps the region once for a company without a place on the map', async () => {
  const { read, save } = await editorOf('zhoujianing')
  const { full_address } = (await read()).company
  await save({ place: { address: `${full_address}3楼`, longitude: '', latitude: '' } })
  expect((await read()).company.full_address).toBe(`${full_address}3楼`)
})

it('gives a member another number, with a code that only a reader of the picture gets', async () => {
  const { read, get, post } = await editorOf('zhoujianing')
  const send = async (mobile: string, misread = '') => {
    const { blob, key: img_key } = (await get('/sms/captcha')).data
    const digits = decodeURIComponent(blob).matchAll(/>(\d)</g)
    const img_code = [...digits].map(([, digit]) => digit).join('') + misread
    return (await post('/sms/send', { type: 5, mobile, img_code, img_key })).code
  }
  expect(await send('13900000001', '0')).toBe(400)
  expect(await send('13800200002')).toBe(400)
  expect(await send('13900000001')).toBe(200)
  const change = (mobile: string) => post('/user/edit/mobile', { mobile, code: '123456' })
  expect((await change('13800200002')).code).toBe(400)
  await change('13900000001')
  expect((await read()).mobile).toBe('13900000001')
})
