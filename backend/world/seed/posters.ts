import type { Picture } from '../../pictures'
import { poster, type Partner } from '../../pictures/scenes/poster'
import { people } from './people'
import { goodNews } from './posts/goodNews'

/** Draws the poster of a piece of good news: "posters/1" for the first one. */
export function drawPoster(name: string): Picture | undefined {
  const index = goodNews.findIndex((_, place) => name === `posters/${place + 1}`)
  const post = goodNews[index]
  if (!post?.goodNews) return undefined
  const { with: other, project } = post.goodNews
  const drawing = poster([partner(post.by), partner(other)], project, index)
  const body = `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="800">${drawing}</svg>`
  return { type: 'image/svg+xml', body }
}

function partner(handle: string): Partner {
  const { name, company, job } = people.find((person) => person.handle === handle)!
  return { name, company, job }
}
