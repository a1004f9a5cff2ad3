// @vitest-environment node
import { strToU8, unzipSync, zipSync } from 'fflate'
import { readSheet } from 'read-excel-file/universal'
import { afterEach, expect, it, vi } from 'vitest'
import writeSpreadsheet from 'write-excel-file/node'
import { startBackend } from '../testing'

type Cells = (string | number | null)[][]
type Client = Awaited<ReturnType<ReturnType<typeof startBackend>['as']>>

const titles = ['姓名（必填）', '联系电话', '地址']
const person = ['林志远', 13822001188, '广州市天河区建中路50号']

const xlsx = (cells: Cells) => writeSpreadsheet(cells).toBuffer()
/**
 * `join` writes null as nothing, so an empty cell leaves just its comma. Nothing is quoted, so
 * cells used here must not contain commas or line breaks.
 */
const csv = (cells: Cells) => Buffer.from(cells.map((row) => row.join()).join('\r\n'))

/** A few bytes that make whoever reads them fill in billions of rows. */
async function withFarRow(): Promise<Uint8Array> {
  // A real workbook is unpacked and only its sheet altered, so that nothing but the added row can
  // be the cause of a refusal.
  const files = unzipSync(await xlsx([titles, person]))
  const path = 'xl/worksheets/sheet1.xml'
  // Excel itself ends at row 1,048,576.
  const row = '<row r="3999999999"><c r="A3999999999"><v>1</v></c></row>'
  // `$&` puts the matched closing tag back behind the new row, which so becomes the last one
  // inside the sheet data.
  const sheet = new TextDecoder().decode(files[path]).replace('</sheetData>', `${row}$&`)
  return zipSync({ ...files, [path]: strToU8(sheet) })
}

async function send(member: Client, file: Uint8Array): Promise<string> {
  const form = new FormData()
  // The name ends in xlsx whatever the bytes are, csv and pictures included, so the reader has to
  // tell the format from the content.
  form.append('file', new File([new Uint8Array(file)], '人脉.xlsx'))
  const { data } = await member.post('/user/private/map/import', form)
  return `/user/private/map/import/progress?inprocess_id=${data.inprocess_id}`
}

/** What the member reads once the import has ended. */
async function importFile(member: Client, file: Uint8Array) {
  const path = await send(member, file)
  // `waitUntil` asks again as long as it gets undefined, and returns the first finished job.
  return vi.waitUntil(
    async () => {
      const { data } = await member.get(path)
      return data.status === 'running' ? undefined : data
    },
    { timeout: 30_000 },
  )
}

// Runs after a failed test too; timers left faked would hold up the pauses of later imports.
afterEach(() => void vi.useRealTimers())

it('brings the rows into the book and onto the map, and counts those that failed', async () => {
  const member = await startBackend().as('wujunjie')
  const cells = [titles, person, [null, 13822001199, '广州市'], [null, null, null], ['无地址', null, null]]
  expect(await importFile(member, await xlsx(cells))).toMatchObject({
    status: 'completed',
    percentage: 100,
    count: 1,
    failure_count: 2,
    failure_reasons: ['第3行姓名不能为空', '第5行地址不能为空'],
  })
  const { data } = await member.get('/user/private/map/list')
  expect(data.data).toMatchObject([
    { name: '林志远', contact_number: '13822001188', address: person[2], latitude: '23.12636' },
  ])
})

it('places addresses that no map knows apart from each other, in the city they name', async () => {
  const member = await startBackend().as('wujunjie')
  const addresses = ['广州市天河区无名路1号', '广州市天河区无名路2号', '潮州市湘桥区无名路1号']
  await importFile(member, csv([['姓名', '地址'], ...addresses.map((address) => ['林志远', address])]))
  const { data } = await member.get('/user/private/map/list')
  const points = data.data.map(({ latitude, longitude }: Record<string, string>) => `${latitude},${longitude}`)
  // Three different points show that the two unknown addresses in the same city do not lie on top
  // of each other.
  expect(new Set(points).size).toBe(3)
  // Longitude 116.6 is that of Chaozhou, so the third address was not put in Guangzhou with the
  // others.
  expect(points.join()).toMatch(/116\.6/)
})

it('takes the template once it is filled in', async () => {
  const backend = startBackend()
  // Asked of the app directly and without signing in, as the answer is a file and not the usual
  // JSON.
  const template = await backend.app.request('/front/user/private/map/download/tempate')
  const file = await template.arrayBuffer()
  const [head] = await readSheet(file)
  // The second row of the example sheet is a filled-in contact, which is sent back below the
  // template's own titles.
  const [, example] = await readSheet(file, '填写示例')
  const member = await backend.as('wujunjie')
  expect(await importFile(member, await xlsx([head, example] as Cells))).toMatchObject({ count: 1, failure_count: 0 })
})

// The additional brackets around each list make it one argument; without them every title would be
// passed separately.
it.each([
  [['姓名', '手机号', '单位', '职位', '公司地址']],
  [['联系人', '电话', '公司', '职务', '地址']],
])('takes a list with titles of its own: %j', async (ownTitles) => {
  const member = await startBackend().as('wujunjie')
  const cells = [ownTitles, ['林志远', '13822001188', '远航机电', '销售总监', '广州']]
  expect(await importFile(member, csv(cells))).toMatchObject({ count: 1 })
  expect((await member.get('/user/private/map/list')).data.data).toMatchObject([
    { contact_number: '13822001188', company_name: '远航机电', job_name: '销售总监', address: '广州' },
  ])
})

it('reads what Chinese versions of Excel write as csv', async () => {
  const member = await startBackend().as('wujunjie')
  // "姓名,地址", "张三,广州"
  const file = Buffer.from('d0d5c3fb2cb5d8d6b70d0ad5c5c8fd2cb9e3d6dd', 'hex')
  expect(await importFile(member, file)).toMatchObject({ count: 1 })
  expect((await member.get('/user/private/map/list')).data.data).toMatchObject([{ name: '张三', address: '广州' }])
})

// The files are given as functions, so each is built only when its own test runs. For too many
// rows, the titles and 10,000 contacts make 10,001 lines, one above the limit.
it.each<[string, () => Promise<Uint8Array> | Uint8Array, RegExp]>([
  ['nothing', () => csv([]), /没有找到“姓名”和“地址”列/],
  ['other columns', () => xlsx([['称呼'], ['林志远']]), /没有找到“姓名”和“地址”列/],
  ['no contacts', () => xlsx([titles]), /没有可导入的数据/],
  ['bad rows only', () => csv([titles, ['林志远']]), /^第2行地址不能为空$/],
  ['numbers that have lost digits', () => csv([titles, ['林志远', '1.3822E+10', '广州']]), /^第2行联系电话不完整/],
  ['too many rows', () => csv([titles, ...Array<Cells[0]>(10_000).fill(person)]), /不能超过10000行/],
  ['a picture', () => Buffer.from('89504e470d0a1a0a0000000d49484452', 'hex'), /无法读取/],
  ['an old xls', () => Buffer.from('d0cf11e0a1b11ae1', 'hex'), /暂不支持旧版xls/],
  ['a broken archive', async () => (await xlsx([titles, person])).subarray(0, 900), /无法读取/],
  ['a row that no memory reaches', withFarRow, /无法读取/],
])('gives the reason why it takes nothing from a file with %s', async (_, file, reason) => {
  const member = await startBackend().as('wujunjie')
  const { status, failure_reasons } = await importFile(member, await file())
  // Spreading the reasons into the array also proves that there is exactly one of them.
  expect([status, ...failure_reasons]).toEqual(['failed', expect.stringMatching(reason)])
  expect((await member.get('/user/private/map/list')).data.total).toBe(0)
})

it('tells only the member who began it how far it is', async () => {
  // Only `setTimeout`, which the import pauses with, is held still; everything else a request
  // needs goes on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const backend = startBackend()
  const member = await backend.as('wujunjie')
  // 200 rows make four portions of 50, the first of which runs without a pause: 50 of 200 is 25
  // percent.
  const path = await send(member, csv([titles, ...Array<Cells[0]>(200).fill(person)]))
  expect((await member.get(path)).data).toMatchObject({ status: 'running', percentage: 25, count: 50 })
  // 50 milliseconds are one pause, enough for the second portion and no more.
  await vi.advanceTimersByTimeAsync(50)
  expect((await member.get(path)).data).toMatchObject({ status: 'running', percentage: 50, count: 100 })

  const stranger = await backend.as('abudu')
  // A stranger is refused, although the job exists and is still running.
  expect(await stranger.get(path)).toMatchObject({ code: 400, data: null })
  await vi.runAllTimersAsync()
  expect((await member.get(path)).data).toMatchObject({ status: 'completed', count: 200 })
})
