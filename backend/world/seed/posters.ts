/*
 * Draws the poster whose number stands in the picture name, with both partners looked up in the
 * list of people. It needs no world, only the static lists, so it has to count posts exactly as
 * goodNewsOf does.
 */
import type { Picture } from '../../pictures'
import { poster, type Partner } from '../../pictures/scenes/poster'
import { people } from './people'
import { goodNews } from './posts/goodNews'

/** Draws the poster of a piece of good news: "posters/1" for the first one. */
export function drawPoster(name: string): Picture | undefined {
  const post = goodNews.find((_, place) => name === `posters/${place + 1}`)
  if (!post?.goodNews) return undefined
  const { with: other, project } = post.goodNews
  return { type: 'image/svg+xml', body: poster({ partners: [partner(post.by), partner(other)], project }) }
}

function partner(handle: string): Partner {
  // Both handles of the post must be in the list of people, as the result is used without a check.
  const { name, company, job } = people.find((person) => person.handle === handle)!
  return { name, company: `${company} ${job}` }
}
