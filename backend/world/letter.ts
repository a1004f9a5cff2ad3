/** The order of Chinese names: by their sound. */
export const byName = new Intl.Collator('zh-CN')

/** The first character of each letter in that order. */
const firstOfLetter = '阿八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥仨他穵夕丫帀'
const letters = 'ABCDEFGHJKLMNOPQRSTWXYZ'

/** Surnames that sound unlike the same character in other words. */
const surnames: Record<string, string> = { 区: 'O', 单: 'S', 曾: 'Z', 查: 'Z', 解: 'X', 仇: 'Q' }

/** The letter that a name is filed under; "#" for what has no sound. */
export function letterOf(name: string): string {
  const first = name.charAt(0)
  if (/[a-z]/i.test(first)) return first.toUpperCase()
  if (!/\p{Script=Han}/u.test(first)) return '#'
  const place = [...firstOfLetter].findLastIndex((start) => byName.compare(start, first) <= 0)
  return surnames[first] ?? letters.charAt(place)
}
