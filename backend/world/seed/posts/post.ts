import type { PictureName } from '../../../pictures'
import type { VideoName } from '../../../videos'

type Answer = [handle: string, text: string]
export type Remark = [handle: string, text: string, answers?: Answer[]]

/**
 * A post as these files write it down: a text, who wrote it and what goes with it. Whatever else
 * stands here decides of which kind it is.
 */
export interface Post {
  /** The handle of a member, or the name of an official account. */
  by: string
  /** #Topics# stand between marks. */
  text: string
  /** "lost/1" is a picture that the storage has lost. */
  pictures?: (PictureName | 'lost/1')[]
  film?: VideoName
  tag?: string
  /** The author shows where the post was written. */
  located?: true
  comments?: Remark[]
  /** Every certified member introduces themselves under it. */
  introductions?: true
  /** Leads the news of the platform, or of the organisation in whose name it stands. */
  pinned?: true
  /** The branch or chamber in whose name the member writes. */
  inNameOf?: string
  goods?: SeededGoods
  demand?: SeededDemand
  activity?: SeededActivity
  /** Two members who work together now; the picture is a poster of it. */
  goodNews?: { with: string; project: string }
  /** The headline of news from a tribe. */
  news?: string
}

interface SeededGoods {
  title: string
  desc: string
  price: string
  pictures: PictureName[]
}

interface SeededDemand {
  title: string
  /** The author's own when left out. */
  industry?: string
  /** "深圳市 福田区" when it is about another place than the author's company. */
  at?: string
  /** Approved when left out. */
  review?: 'waiting' | 'refused'
}

export type Standing = 'review' | 'accepted' | 'refused' | 'cancelled' | 'payment'

interface SeededActivity {
  title: string
  /** The name of a place on the map; left out for what happens online. */
  at?: string
  /** Days from now until it begins; negative when it is over. */
  inDays: number
  /** The hours of the day. */
  hours: [from: number, to: number]
  /** The sign-up ends so many days before; a negative number is for after it has begun. */
  closes?: number
  seats: number
  /** Yuan; free when left out. */
  price?: number
  /** Everybody pays a share of what it costs, about the price. */
  isShared?: true
  /** Points can pay for so many yuan of it. */
  deductible?: number
  /** What those who sign up choose from. */
  groups?: string[]
  forCertified?: true
  /** The first picture when left out. */
  cover?: PictureName
  /** What happens when, line by line. */
  schedule?: string[]
  of: 'platform' | 'tribe' | 'member'
  guests: number
  /** How far some of them are, by handle; the others are accepted. */
  standing?: Record<string, Standing>
  /** The organiser has opened a prize draw for it. */
  lottery?: true
}
