import { requestClient, type QueryParams } from '@/services/request/client'
import { inDoubt } from '@/services/request/lostAnswer'
import type { ServerPage } from '@/services/request/pages'
import type { Fields, Id } from '@/services/values/fields'
import type { EducationRecord } from './education'

/** A school of the server's catalogue. */
export type SchoolRecord = Fields<{ id: Id; school_name: string; logo: string }>

export interface SchoolTypeOption {
  label: string
  value: Id
}

declare module '@/shell/events' {
  interface AppEvents {
    /** The school for the education that is being edited. */
    'schoolList.chooseSchool': SchoolRecord
    /** An education as it was edited, and one that was deleted, for the form that holds them all. */
    'educate/edit.confirm': EducationRecord
    'educate/edit.remove': { index: number; item: EducationRecord }
  }
}

export const educationApi = {
  /** Type 2 gives the kinds of schools. */
  qualifications: (dataType = 1) =>
    requestClient.get<SchoolTypeOption[] | null>(`/education/history?data_type=${dataType}`),
  schools: (query: QueryParams) =>
    requestClient.get<ServerPage<SchoolRecord> | SchoolRecord[]>('/education/list', query),
  /** Proposes a school that the catalogue lacks. */
  createSchool: (school: { school_name: string; type: Id }) =>
    requestClient.post('/education/add', school).catch(inDoubt),
}
