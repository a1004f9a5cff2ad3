import type { ContactMode } from '@/services/contacts/records'
import { beginningOf, textDisplayWidth } from '@/services/values/texts'
import { signsOf } from '@/shell/signs'

const longestRole = 12
const longestName = 10
/** What name and role may take together before the name is cut. */
const lineWidth = 18

/** The first line of a card, with a long role cut, and beside a long role the name too. */
export function contactNameAndRole(name: string, role: string, mode: ContactMode) {
  const fits =
    mode === 'private' ||
    textDisplayWidth(name) + textDisplayWidth(role) < lineWidth ||
    textDisplayWidth(name) <= longestName
  return { name: fits ? name : `${signsOf(name).slice(0, 4).join('')}...`, role: cutRole(role) }
}

function cutRole(role: string): string {
  return textDisplayWidth(role) <= longestRole ? role : `${beginningOf(role, longestRole)}...`
}
