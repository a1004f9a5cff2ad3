import { locate } from './place'

const unknown = '未识别'

const patterns = {
  mobile: /1\d(?:[ -]?\d){9}/,
  company_name: /[\p{Script=Han}（）()A-Za-z]{2,}?(?:公司|集团|事务所|工作室|工厂|酒家|中心)/u,
  job_name:
    /(?:(?:(?![的是])\p{Script=Han}){0,4}(?:总监|经理|总裁|主管|工程师|顾问))|董事长|创始人|合伙人|店主|厂长/u,
  address: /[\p{Script=Han}]{2,}(?:省|市|区|县)[\p{Script=Han}\w]*?(?:路|街|道|巷)\d*号?/u,
}

/** What people write before a colon, in signatures and forms. */
const labels = {
  name: '姓名|名字|联系人',
  company_name: '公司|单位',
  job_name: '职务|职位|岗位',
  address: '地址',
}

const greetings = /您好|你好/g

/** Reads a contact out of pasted text; what is left over in two to four characters is the name. */
export function recognizeContact(text: string): Record<string, string> {
  const named = Object.entries(labels).flatMap(([field, label]) => {
    const value = new RegExp(`(?:${label})(?:名称)?[:：][ \\t]*([^\\n，,；;]+)`).exec(text)?.[1]
    return value ? [[field, value.trim()]] : []
  })
  const found = Object.entries(patterns).map(([field, pattern]) => [field, pattern.exec(text)?.[0] ?? unknown])
  const rest = found.reduce((left, [, value]) => left.replace(value ?? '', ' '), text.replace(greetings, ' '))
  const name = rest.split(/[^\p{Script=Han}]+/u).find((part) => /^.{2,4}$/u.test(part))
  const fields: Record<string, string> = { name: name ?? unknown, ...Object.fromEntries([...found, ...named]) }
  fields.mobile = fields.mobile!.replace(/[ -]/g, '')
  const place = locate(fields.address!)
  return place ? { ...fields, latitude: String(place.latitude), longitude: String(place.longitude) } : fields
}

/** The local backend can't read pictures: each of them shows this card. */
export const picturedCard = '林志远，广州远航机电设备有限公司，13822001188，销售总监'
