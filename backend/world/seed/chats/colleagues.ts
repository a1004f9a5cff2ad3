/*
 * Registers invented employees for companies that members already have, and answers with them in a
 * fixed order. The first of them take handle and name from the list of strangers, so that these
 * can later be looked up like members; the others get a name put together from the lists and an
 * empty handle. Employer, job, gender and picture follow from the index, without chance.
 */
import { registerMember, type Member } from '../../member'
import type { World } from '../../world'
import { faceOf } from '../members'
import { strangers } from './strangers'

/**
 * Indexed by character, so only surnames of a single character fit.
 */
const surnames =
  '王李张刘陈杨赵黄吴徐孙胡朱高林何郭罗梁宋郑谢韩唐冯于董萧程曹袁邓许沈曾彭吕苏卢蒋蔡贾丁魏薛叶阎余潘杜戴夏钟汪田任姜范'
const girls = ['静雯', '思琪', '雨桐', '嘉怡', '丽萍', '晓燕', '梦洁', '佳颖', '海燕', '文慧', '淑君', '欣妍']
const boys = ['志远', '建华', '浩宇', '伟东', '俊杰', '国强', '子轩', '家明', '永康', '少峰', '锦涛', '天佑']
const jobs = ['销售经理', '行政主管', '项目经理', '采购主管', '客户经理', '运营主管', '人事经理', '财务主管']

/** Their numbers come after those of all other seeded members. */
const firstMobile = 13800300001

const howMany = 200

/** People who work for the members. They have given no address, so only who knows them finds them. */
export function seedColleagues(world: World): Member[] {
  // Read before the first colleague is registered, so that only earlier members count as
  // employers. At least one must have a company name, or the lookup below fails.
  const employers = world.members.where(({ company }) => company.company_name !== '')
  return Array.from({ length: howMany }, (_, index) => {
    const gender = index % 2 ? 'male' : 'female'
    const given = gender === 'male' ? boys : girls
    const member = registerMember(world, String(firstMobile + index))
    const { company_name, industry_id, industry_name } = employers[index % employers.length]!.company
    // Shifts the given names by one each time the 58 surnames are used up: index 58 has surname 0
    // again and given name (58 + 1) % 12 = 11.
    const round = Math.floor(index / surnames.length)
    const job_name = jobs[index % jobs.length]!
    Object.assign(member.company, { company_name, industry_id, industry_name, job_id: 0, job_name })
    return Object.assign(member, {
      handle: strangers[index]?.handle ?? '',
      name:
        strangers[index]?.name ??
        surnames[index % surnames.length]! + given[(index + round) % given.length]!,
      icon: index % 9 === 8 ? '' : world.pictureUrl(faceOf(gender, index)),
      gender: gender === 'male' ? 1 : 2,
    } satisfies Partial<Member>)
  })
}
