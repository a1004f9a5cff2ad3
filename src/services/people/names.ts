import { withoutTurns } from '@/shell/signs'
import { firstText, toText, type Fields } from '@/services/values/fields'

type Named = Fields<{ name: unknown; nickname: unknown }> | null | undefined

/** The name that somebody has given, by the first record that knows it; "" for who has given none. */
export const givenNameOf = (...records: Named[]): string =>
  firstText(
    ...records.flatMap((record) => [record?.name, record?.nickname]).map((name) => withoutTurns(toText(name))),
  ) ?? ''

/** Who has just signed up may have given no name yet. */
export const unnamed = 'Tavlo用户'

/** What somebody is called on the pages. */
export const nameOf = (...records: Named[]): string => givenNameOf(...records) || unnamed
