import { activities } from './activities'
import { daily } from './daily'
import { demands } from './demands'
import { goodNews } from './goodNews'
import { goods } from './goods'
import { organizations } from './organizations'
import type { Post } from './post'
import { tribes } from './tribes'

export type { Post, Remark } from './post'

const subjects = [daily, goods, activities, organizations, demands, goodNews, tribes]

/**
 * All posts, the newest first. Each subject is spread over the whole time, so that the first post of
 * every file stands on the first pages.
 */
export const posts: readonly Post[] = subjects
  .flatMap((subject) => subject.map((post, index) => ({ post, place: index / subject.length })))
  .sort((one, other) => one.place - other.place)
  .map(({ post }) => post)
