/*
 * Searches the schools, lists their kinds and checks proposals for new ones. A proposal that
 * passes the checks is only thanked for, so the list stays as it was.
 */
import { Refusal } from '../refusal'
import { schoolTypes } from '../world/school'
import { answer, memberOf, type Backend } from './context'
import { bodyOf, pageOf, textOf } from './fields'

export function schoolsApi(front: Backend): void {
  front.get('/education/list', (c) => {
    // Without a name the search text is empty, which every name includes, so the whole list comes
    // back in pages.
    const name = c.req.query('school_name')?.trim() ?? ''
    const found = c.var.world.schools.where(({ school_name }) => school_name.includes(name))
    return answer(c, pageOf(c, found, (school) => school))
  })

  /** Type 2 asks for the kinds of schools. */
  front.get('/education/history', (c) => {
    const types = Object.entries(schoolTypes).map(([value, label]) => ({ value, label }))
    return answer(c, c.req.query('data_type') === '2' ? types : [])
  })

  /** Nobody here reviews what members propose, so it never comes into the list. */
  front.post('/education/add', async (c) => {
    memberOf(c)
    const { school_name, type } = await bodyOf(c)
    const name = textOf(school_name)
    if (!name) throw new Refusal('请输入学校名称')
    if (!(textOf(type) in schoolTypes)) throw new Refusal('请选择学校类型')
    // Only a school of exactly this name counts as known, while the search above is content with a
    // part of it.
    const isKnown = c.var.world.schools.find((school) => school.school_name === name)
    if (isKnown) throw new Refusal('该学校已存在，请直接搜索选择')
    return answer(c, null, '提交成功')
  })
}
