import { shallowRef } from 'vue'
import type { TipQuestion } from '@/composables/useContactActions'

/** What the tip asks, while it does. It isn't in the address, where a link could say anything in the app's name. */
export const askedTip = shallowRef<TipQuestion>()
