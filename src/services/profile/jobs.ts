import { fieldsOf, toText, type Fields, type Id } from '@/services/values/fields'

/** A member's job: one of the server's list, or a typed one, whose id is 0. */
interface Job {
  /** "" without a job. */
  job_id: number | ''
  job_name: string
  /** The name once more when the member typed it. */
  new_job_name: string
}

/** The job that a form holds. */
export interface JobSelection {
  job_id: Id
  job_name: string
  new_job_name?: string
}

type JobRecord = Fields<{ job_id: Id; job_name: string; new_job_name: string }>

/** Takes whatever an old draft or a server record holds. */
export function normalizeJob(record?: JobRecord | null): Job {
  const { job_id, job_name, new_job_name } = fieldsOf(record)
  const id = toJobId(job_id)
  const isTyped = id === 0
  const name = toText(job_name || (isTyped ? new_job_name : '')).trim()
  return { job_id: id, job_name: name, new_job_name: isTyped ? name : '' }
}

function toJobId(value: unknown): Job['job_id'] {
  const id = value == null || value === '' ? NaN : Number(value)
  return Number.isInteger(id) && id >= 0 ? id : ''
}

/** Whether a form that asks for a job has one. */
export function hasValidJob(record?: JobRecord | null): boolean {
  const { job_id, job_name } = normalizeJob(record)
  return job_id !== '' && job_name !== ''
}

/** The job that a member types; blanks stay while typing. */
export function customJob(text: unknown): Job {
  const name = toText(text)
  return { job_id: 0, job_name: name, new_job_name: name }
}
