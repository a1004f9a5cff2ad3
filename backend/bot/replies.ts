/*
 * Turns a member's question into the bot's replies. repliesTo tries its sources in a fixed order:
 * a member named in the question, a help text, people who fit, and last small talk or the notice
 * that nobody was found. The first source with a result ends the search, so moving one changes
 * what the later ones get to see. Cards travel as JSON lists of the texts that contactText writes,
 * either inside an answer or as a tool response.
 */
import { helpTexts } from '../texts/help'
import type { AssistantReply } from '../world/assistant'
import type { Member } from '../world/member'
import type { World } from '../world'
import { findPeople, pairsIn, peopleFor, wantedWords, type Match } from './people'

export const greeting =
  '你好，我是TavloAI。告诉我你想认识什么样的人，例如“谁做餐饮供应链”，我来为你推荐。'

const nobodyFound = '暂时没有找到合适的人。换一个行业、城市或者专长试试，我会在Tavlo的会员里为你找。'

const examples = ['谁做餐饮供应链？', '佛山有哪些做家居建材的老板？', '推荐几位懂法律的朋友']

/**
 * The first pattern that fits wins, so “你好，谢谢” is answered as thanks and not as a greeting.
 */
const smallTalk: [RegExp, string][] = [
  [/谢谢|多谢|感谢/, '不客气！还想认识谁，随时问我。'],
  [/你是谁|你叫什么|你能做什么|你会什么/, '我是Tavlo的AI助手，熟悉会员们的公司、行业和专长。你说说想找什么人，我来推荐，也可以问我怎样使用Tavlo。'],
  [/^(你好|您好|在吗|早上好|下午好|晚上好|hi\b|hello)/i, greeting],
]

/** What the bot says to a question: people as cards, anything else as plain text. */
export function repliesTo(world: World, asker: Member, question: string): AssistantReply[] {
  const known = peopleFor(world, asker).find(({ name }) => question.includes(name))
  if (known) return introduce(known)
  const help = helpWith(question)
  if (help) return [say(help)]
  const matches = findPeople(world, asker, question)
  if (matches.length) return recommend(question, matches)
  // Many begin a question with a greeting, or thank for the last answer.
  const [, polite = nobodyFound] = smallTalk.find(([pattern]) => pattern.test(question)) ?? []
  return [say(polite), ...suggest(examples)]
}

const say = (content: string): AssistantReply => ({ type: 'answer', content })

const suggest = (questions: string[]): AssistantReply[] =>
  questions.map((content) => ({ type: 'follow_up', content }))

const colleaguesOf = ({ company }: Member) => `有哪些会员从事${company.industry_name}？`

function recommend(question: string, matches: Match[]): AssistantReply[] {
  const list = JSON.stringify(matches.map(contactText))
  // The caller has ruled out an empty list, and the cast relies on that. The best match comes
  // first, so the follow-up questions are about that person.
  const [{ member }] = matches as [Match]
  return [
    say(`我可以为你推荐一些与“${wantedWords(question).join('、')}”有关的人脉，他们是：${list}`),
    ...suggest([`${member.name}是做什么的？`, colleaguesOf(member)]),
  ]
}

function introduce(member: Member): AssistantReply[] {
  const { name, company } = member
  const { company_name, job_name, scope, city } = company
  return [
    { type: 'tool_response', content: JSON.stringify([contactText({ member, reason: scope })]) },
    say(`${name}是${company_name}的${job_name}，公司在${city}。${scope}`),
    ...suggest([colleaguesOf(member)]),
  ]
}

/** One fact a line, as the app reads them. */
function contactText({ member, reason }: Match): string {
  const { id, name, icon, company } = member
  const facts = {
    编号: id,
    姓名: name,
    公司名称: company.company_name,
    职位: company.job_name,
    行业: company.industry_name,
    营业范围: company.scope,
    所在省份: company.province,
    所在城市: company.city,
    所在区域: company.area,
    详细地址: company.address,
    推荐原因: reason,
    头像: icon,
  }
  // A line break inside a fact would look like the start of another one, so runs of white space
  // shrink to one blank.
  const lines = Object.entries(facts).map(([label, fact]) => `${label}: ${String(fact).replaceAll(/\s+/g, ' ')}`)
  return lines.join('\n')
}

const helpEntries = Object.values(helpTexts).flat()

/** The help text whose title has most in common with a question for the way to do something. */
function helpWith(question: string): string | undefined {
  if (!/怎么|怎样|如何|为什么|什么是|在哪/.test(question)) return undefined
  // “怎么修改头像” becomes “ 修改头像”, whose pairs are “ 修”, “修改”, “改头” and “头像”. A title with “修改头像” in it
  // shares three of them.
  const asked = pairsIn(question.replaceAll(/怎么样?|怎样|如何|[^\p{L}]/gu, ' '))
  const shared = (title: string) => asked.filter((pair) => title.includes(pair)).length
  const [best] = helpEntries.toSorted((one, other) => shared(other.title) - shared(one.title))
  // One shared pair is too weak a sign, so at least two are needed; otherwise the question goes on
  // to the search for people. On a tie the earlier entry stays in front.
  return best && shared(best.title) > 1 ? best.text.replaceAll('**', '').trim() : undefined
}
