/*
 * Takes in a spreadsheet, answers at once with the id of a job, and works through the rows in the
 * background. `run` reads the file, `takeAll` goes through the contacts in portions, and `take`
 * adds one contact or notes why it failed. They report by changing the fields of the job, which
 * the progress route hands to its owner.
 */
import { bodyLimit } from 'hono/body-limit'
import { Refusal } from '../refusal'
import { contactsIn, faultOf, type ReadContact } from '../spreadsheets/contacts'
import { readSpreadsheet } from '../spreadsheets/read'
import { contactTemplate } from '../spreadsheets/template'
import type { World } from '../world'
import type { ContactImport } from '../world/contactImport'
import type { Member } from '../world/member'
import { locate } from '../world/place'
import { timeText } from '../world/time'
import { contactFields } from './contacts'
import { answer, memberOf, type Backend } from './context'

const templateName = '私有人脉导入模板.xlsx'
const largestFile = 10 * 1024 * 1024
const mostReasons = 10

/** As many rows are done at once; then everybody else has a turn. */
const portion = 50
const pauseLength = 50

/** Brings spreadsheets of contacts into members' books, while their phones ask how far it is. */
export function contactImportsApi(front: Backend): void {
  // What is a little too large is taken whole, as a phone hears no reason while it still sends.
  front.post('/user/private/map/import', bodyLimit({ maxSize: 10 * largestFile }), async (c) => {
    const owner = memberOf(c)
    const file = (await c.req.formData()).get('file')
    if (!(file instanceof File)) throw new Refusal('请选择文件')
    // The body limit lies at ten times this size, so files between 10 MB and about 100 MB arrive
    // whole and get this message.
    if (file.size > largestFile) throw new Refusal('文件不能超过10MB')
    const job = c.var.world.contactImports.add({
      owner_id: owner.id,
      status: 'running',
      percentage: 0,
      count: 0,
      failure_count: 0,
      failure_reasons: [],
    })
    // Not awaited, so the phone has its id before the rows are done. `run` must therefore catch
    // its own errors, as nobody else would.
    void run(c.var.world, owner, job, new Uint8Array(await file.arrayBuffer()))
    return answer(c, { inprocess_id: job.id })
  })

  front.get('/user/private/map/import/progress', (c) => {
    const job = c.var.world.contactImports.get(c.req.query('inprocess_id'))
    // A job that does not exist and one of another member get the same refusal.
    if (job?.owner_id !== memberOf(c).id) throw new Refusal('导入任务不存在')
    return answer(c, job)
  })
}

/** The template comes without a signature: members open its link in any browser. */
export function contactTemplates(front: Backend): void {
  front.get('/user/private/map/download/tempate', async (c) => {
    c.header('content-type', 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet')
    // Header values cannot carry Chinese characters as they are, hence the percent-encoded
    // `filename*` form.
    c.header('content-disposition', `attachment; filename*=UTF-8''${encodeURIComponent(templateName)}`)
    return c.body(new Uint8Array(await contactTemplate()))
  })
}

async function run(world: World, owner: Member, job: ContactImport, file: Uint8Array): Promise<void> {
  try {
    const contacts = contactsIn(await readSpreadsheet(file))
    if (!contacts.length) throw new Refusal('表格中没有可导入的数据')
    await takeAll(world, owner, job, contacts)
    // One contact taken is enough for `completed`; with none, the reasons collected from the rows
    // stay on the job.
    job.status = job.count ? 'completed' : 'failed'
  } catch (error) {
    if (!(error instanceof Refusal)) console.error(error)
    // Only the text of a `Refusal` is meant for members. Contacts added before an error stay in
    // the book.
    job.failure_reasons = [error instanceof Refusal ? error.message : '导入失败，请稍后重试']
    job.status = 'failed'
  }
}

async function takeAll(world: World, owner: Member, job: ContactImport, contacts: ReadContact[]): Promise<void> {
  for (let start = 0; start < contacts.length; start += portion) {
    // The first portion starts without waiting, so up to 50 rows are done without any pause.
    if (start) await new Promise((resolve) => setTimeout(resolve, pauseLength))
    for (const contact of contacts.slice(start, start + portion)) take(world, owner, job, contact)
    // `Math.min` keeps a short last portion at 100: 120 rows report 41, 83 and 100. The division
    // needs at least one contact, which `run` has checked.
    job.percentage = Math.floor((Math.min(start + portion, contacts.length) / contacts.length) * 100)
  }
}

function take(world: World, owner: Member, job: ContactImport, { line, row }: ReadContact): void {
  const fault = faultOf(row)
  if (fault) {
    job.failure_count++
    // The count goes on after the tenth reason, so it can exceed the length of the list.
    if (job.failure_reasons.length < mostReasons) job.failure_reasons.push(`第${line}行${fault}`)
    return
  }
  // `faultOf` has already turned away rows without an address. One that `locate` cannot place is
  // still added, only without a point.
  const { latitude, longitude } = locate(row.address!) ?? {}
  world.contacts.add({
    owner_id: owner.id,
    ...contactFields(world, owner, { ...row, latitude, longitude }),
    created_at: timeText(world.now()),
  })
  job.count++
}
