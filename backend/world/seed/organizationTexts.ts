/*
 * Builds the HTML that organizations show about themselves and their presidents. Two functions
 * fill templates from an organization's or a member's data, while the rest are fixed texts joined
 * once when the module loads. Nothing here changes the world, which only serves to turn picture
 * names into URLs.
 */
import type { Member } from '../member'
import type { Organization } from '../organization'
import type { World } from '../world'

/** What organisations say about themselves, as HTML. */

const habits = {
  branch: [
    ['每月一次例会，先介绍自己，再说需要什么', '新会员由一位老会员陪同参加前三次活动', '会员企业互访，每次不超过十二人'],
    ['每季度一次企业参访，主人说难处，客人出主意', '需求当天进群，三天内必有回音', '年底公布账目，结余捐给会员推荐的学校'],
    ['每周二早上八点早餐会，九点准时散', '会员之间的合作自行约定，分会不收佣金', '家属日每年两次，欢迎带孩子'],
  ],
  commerce: [
    ['制定并公开行业自律标准', '组织会员参加国内外展会', '协调会员之间的账款和质量纠纷'],
    ['每季度发布行业行情', '统一采购，降低会员成本', '与职业学校合办学徒班'],
  ],
}

const pictures = ['meeting/1', 'reception/1', 'conference/1', 'workshop/1', 'banquet/1'] as const

export function introductionOf(world: World, kind: Organization['kind'], text: string, index: number): string {
  // Lists and pictures rotate separately by the same index. Branches have three lists and five
  // pictures, so a pair returns only after 15 steps; index 4 gets the second list with the fifth
  // picture.
  const lists = habits[kind]
  const list = lists[index % lists.length]!.map((habit) => `<li>${habit}</li>`)
  const picture = world.pictureUrl(pictures[index % pictures.length]!)
  return `<p>${text}</p><p><img src="${picture}"></p><h3>我们怎么做</h3><ul>${list.join('')}</ul>`
}

export function presidentDescOf({ name, company, educations }: Member): string {
  const { company_name, job_name, scope } = company
  // Only the first school is mentioned, and the whole phrase drops out for a member without one.
  const school = educations[0] ? `毕业于${educations[0].school_name}，` : ''
  return [
    `<p>${name}，${school}现任${company_name}${job_name}。</p>`,
    `<p>${scope}</p>`,
    '<p>“把自己会的讲清楚，把别人需要的记下来，生意自然会来。”</p>',
  ].join('')
}

/**
 * Given to chambers that have a place; branches and chambers without one get a blank text.
 */
export const joinExplain = [
  '<h3>入会条件</h3>',
  '<ol><li>从事本行业或为本行业提供服务的企业、个体工商户</li><li>依法经营满一年，无重大失信记录</li><li>认同章程，由一位会员推荐</li></ol>',
  '<h3>会员权益</h3>',
  '<ul><li>参加会员大会，有选举权和被选举权</li><li>优先参加展会、参访和培训</li><li>使用商会的法律与财税咨询</li></ul>',
].join('')

export const presidentRule = [
  '<h3>会长守则</h3>',
  '<ol><li>每月至少组织一次活动，每季度至少走访四家会员企业。</li><li>三天内处理入会申请；拒绝时说明理由。</li><li>不向会员收取会费，不替会员担保，不借职务为自己的生意开路。</li><li>会员信息只用于分会联络，不得转交他人。</li><li>任期三年，可连任一次；连续三个月不履职的，由平台另行推选。</li></ol>',
].join('')

export const branchExplain = [
  '<h3>什么是分会联盟</h3>',
  '<p>分会联盟是平台会员在各地的交流圈层。会员在自己的城市见面、互访、对接资源，不收取会员费。</p>',
  '<h3>怎样创立分会</h3>',
  '<ol><li>填写分会名称、地址和简介，提交申请。</li><li>平台审核通过后，您就是会长，任期三年。</li><li>邀请会员加入，组织第一次活动。</li></ol>',
].join('')
