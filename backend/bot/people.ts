import { listedMembers } from '../api/people'
import type { Member } from '../world/member'
import type { World } from '../world'

/** Somebody who fits a question, and why. */
export interface Match {
  member: Member
  reason: string
}

const mostMatches = 4

/** What a question says besides whom it looks for. */
const idleWords =
  /你好|您好|谢谢|哪里|哪些|哪位|哪个|哪家|有没有|有什么|会员|请问|帮我|给我|我想|我要|想要|需要|推荐|介绍|认识|对接|寻找|一下|一些|几位|几个|可以|公司|老板|朋友|人脉|还有|喜欢|从事|擅长|[谁找做搞有的吗呢了吧在是和]|[^\p{L}\p{N}]/gu

/** The words of a question that tell whom it looks for. */
export const wantedWords = (question: string): string[] =>
  question
    .toLowerCase()
    .replaceAll(idleWords, ' ')
    .split(' ')
    .filter((word) => word.length > 1)

/** Whom the bot may tell a member of. */
export const peopleFor = (world: World, asker: Member): Member[] =>
  listedMembers(world, asker).filter(({ id }) => id !== asker.id)

/** Those who have most in common with the question. What few people have counts for more. */
export function findPeople(world: World, asker: Member, question: string): Match[] {
  const wanted = wantedWords(question).flatMap(pairsIn)
  const people = peopleFor(world, asker)
    .map((member) => ({ member, facts: factsOf(world, member) }))
    .map((person) => ({ ...person, text: person.facts.join('\n').toLowerCase() }))
  const weights = wanted.map((pair) => Math.log(people.length / people.filter(({ text }) => text.includes(pair)).length))

  const matches = people
    .map((person) => {
      const shared = wanted.map((pair, index) => (person.text.includes(pair) ? weights[index]! : 0))
      return { ...person, score: shared.reduce((sum, weight) => sum + weight, 0) }
    })
    .sort((one, other) => other.score - one.score)
  const worst = (matches[0]?.score ?? 0) * 0.4
  return matches
    .filter(({ score }) => score > 0 && score >= worst)
    .slice(0, mostMatches)
    .map(({ member, facts }) => ({ member, reason: reasonFor(member, facts, wanted) }))
}

/** Chinese has no blanks to part words by: two characters are nearly one. */
export function pairsIn(text: string): string[] {
  return Array.from({ length: text.length - 1 }, (_, index) => text.slice(index, index + 2))
}

/** What can be said of a member, each in a few words. */
function factsOf(world: World, { company, city, educations, tag_ids }: Member): string[] {
  const hobbies = tag_ids.map((id) => world.tags.get(id)?.tag_name)
  return [
    company.company_name,
    company.scope,
    company.job_name,
    `从事${company.industry_name}`,
    `公司在${company.city}${company.area}`,
    `家乡${city}`,
    ...educations.map(({ school_name }) => `毕业于${school_name}`),
    ...hobbies.map((hobby) => `喜欢${hobby}`),
  ]
}

/** The card names company and job already. */
function reasonFor({ company }: Member, facts: string[], wanted: string[]): string {
  const [, , , ...others] = facts
  const fitting = others.filter((fact) => wanted.some((pair) => fact.includes(pair)))
  return [...fitting, company.scope].filter(Boolean).join('，')
}
