import { comingActivities } from './activities'
import { advice } from './advice'
import { care } from './care'
import { daily } from './daily'
import { demands } from './demands'
import { design } from './design'
import { films } from './films'
import { food } from './food'
import { goodNews } from './goodNews'
import { goods } from './goods'
import { jobs } from './jobs'
import { longReads } from './longReads'
import { making } from './making'
import { moments } from './moments'
import { offers } from './offers'
import { official } from './official'
import { organizations } from './organizations'
import { pastActivities } from './pastActivities'
import type { Post } from './post'
import { tech } from './tech'
import { topics } from './topics'
import { trade } from './trade'
import { tribes } from './tribes'
import { wants } from './wants'

export type { Post, Remark } from './post'

const subjects = [
  daily,
  care,
  goods,
  films,
  food,
  [...comingActivities, ...pastActivities],
  making,
  organizations,
  design,
  demands,
  official,
  tech,
  goodNews,
  advice,
  tribes,
  trade,
  topics,
  moments,
  longReads,
  jobs,
  offers,
  wants,
]

/**
 * All posts, the newest first. Each subject is spread over the whole time, so that the first post of
 * every file stands on the first pages.
 */
export const posts: readonly Post[] = subjects
  .flatMap((subject) => subject.map((post, index) => ({ post, place: index / subject.length })))
  .sort((one, other) => one.place - other.place)
  .map(({ post }) => post)
