import { formatServerDate, parseDate } from '@/services/values/dates'
import { entriesOf, toText, type Fields, type Id, type Numeric } from '@/services/values/fields'

/** A medal, with what a member has of it. */
export type Achievement = Fields<{
  id: Id
  name: string
  icon: string
  description: string
  /** The picture behind the medal where it has a page to itself. */
  bg_img: string
  /** One colour, in which that page is written. */
  font_color_list: string
  type_value: Numeric
  /** How many people the member still has to bring in. */
  difference_value: Numeric
  equities: Fields<{ id: Id; equity: Fields<Record<'name' | 'icon', string>> }>[]
  /** Only of medals that the member holds. */
  userAchievement: Fields<{ created_at: string }>
}>

/** Something that a member got with a medal. */
export type Prize = Fields<{
  name: string
  icon: string
  /** 0 until it is redeemed. */
  status: Numeric
}>

export const isHeld = ({ userAchievement }: Achievement): boolean => Boolean(userAchievement)

/** The day on which the member won it, "2024-03-01"; empty for what can't be read. */
export function dayWon({ userAchievement }: Achievement): string {
  return formatServerDate(parseDate(userAchievement?.created_at ?? ''))
}

export const prizesOf = ({ equities }: Achievement) => entriesOf(entriesOf(equities).map(({ equity }) => equity))

/** The names of its prizes. */
export const equipName = (medal: Achievement, separator = ','): string =>
  prizesOf(medal)
    .map(({ name }) => toText(name))
    .filter(Boolean)
    .join(separator)
