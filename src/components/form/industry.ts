import type { IndustrySelection } from './AppIndustryPopup.vue'

/** For forms and filters that take one industry. */
export function oneIndustry({ all_arr: [first] }: IndustrySelection) {
  return { industry: first?.name ?? '', industry_id: first?.id ?? '' }
}
