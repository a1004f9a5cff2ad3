import type { CardDetail, IndependentCard } from './records'

/** The card behind a share code in the form of any other. A field that is there counts, even when it is empty. */
export function normalizeIndependentCard(answer: IndependentCard): CardDetail {
  const person: CardDetail = answer.card || answer.user || answer.user_info || answer
  const cover = 'card_img_url' in answer ? answer.card_img_url : person.card_img_url
  const mobile = 'mobile' in person ? person.mobile : answer.mobile
  return {
    ...person,
    id: person.id || person.user_id || answer.user_id || '',
    company: answer.company || person.company || {},
    card_img_url: cover || '',
    mobile: mobile ?? '',
    card_module: answer.card_module || person.card_module || 'independent',
    entries: answer.entries || person.entries || [],
    is_show_mobile: person.is_show_mobile ?? answer.is_show_mobile ?? 1,
  }
}
