import { computed, ref } from 'vue'
import { useLongPress } from '@/composables/useLongPress'
import { callPhone } from '@/services/callPhone'
import { cardAvatarUrl } from '@/services/card/avatar'
import { cardMobileText, offersEntry } from '@/services/card/texts'
import { openPrivateMap } from '@/services/contacts/pages'
import { copyText } from '@/services/copyText'
import { feedback } from '@/services/feedback/feedback'
import { openCompanyLocation } from '@/services/location/navigation'
import { videoSnapshotUrl } from '@/services/media/imageUrls'
import { navigation } from '@/services/navigation'
import { parseUrlItems } from '@/services/profile/companyVideo'
import { entriesOf, toNumber, toText } from '@/services/values/fields'
import { locationText } from '@/services/values/places'
import { labelledLines } from '@/services/values/texts'
import { previewImages } from '@/shell/media/preview'
import type { CardEditor, CardProfile, CardView } from './context'

/** What tells who the card's owner is. */
export function useProfile(page: CardView & { editor: Pick<CardEditor, 'open'> }) {
  const { state } = page
  const press = useLongPress()
  const isPlayVideo = ref(false)

  const card = computed(() => state.card ?? {})
  const company = computed(() => card.value.company ?? {})
  const mobileText = computed(() => cardMobileText(card.value, { fromShareCode: state.isIndependent }))
  const avatarUrl = computed(() => cardAvatarUrl(card.value))
  const companyVideoUrl = computed(() => toText(parseUrlItems(company.value.company_video)[0]?.url))
  const offers = (entry: 'nearby' | 'privateMap') =>
    !state.isIndependent || offersEntry(card.value.entries, entry)

  function copyCard(): void {
    const { company_name, job_name, full_address } = company.value
    void copyText(
      labelledLines([
        ['姓名', card.value.name],
        ['公司', company_name],
        ['职务', job_name],
        ['电话', mobileText.value],
        ['公司地址', full_address],
      ]),
    )
  }

  function openNearby(): unknown {
    const [longitude, latitude] = [company.value.longitude, company.value.latitude].map(toNumber)
    if (!longitude || !latitude) return feedback.toast('该名片暂未标注公司位置')
    const place = { longitude, latitude, name: card.value.name }
    return navigation.push('/pagesSelfConnect/nearAroundMap/index', place)
  }

  /** The finger that has copied the card lets go of what is under it. */
  const unlessPressed = (action: () => unknown) => () => void (press.shouldSkipClick() || action())

  return {
    view: computed(() => ({
      detail: card.value,
      company: company.value,
      isOwner: state.isOwner,
      industryText: toText(card.value.user_tag_str),
      hometownText: locationText(card.value),
      mobileText: mobileText.value,
      avatarUrl: avatarUrl.value,
      companyVideoUrl: companyVideoUrl.value,
      videoPoster: videoSnapshotUrl(companyVideoUrl.value, { height: 0 }),
      isPlayVideo: isPlayVideo.value,
      environmentImages: entriesOf(company.value.environment_imgs).filter(Boolean),
      productImages: entriesOf(company.value.product_imgs).filter(Boolean),
      showNearbyEntry: offers('nearby'),
      showPrivateMapEntry: offers('privateMap'),
      onHeroTouchstart: () => press.start(copyCard),
      onHeroTouchend: press.end,
      onHeroTouchmove: press.move,
      onViewAvatar: unlessPressed(() => avatarUrl.value && previewImages({ urls: [avatarUrl.value] })),
      onCallMobile: unlessPressed(() => callPhone(mobileText.value)),
      onOpenLocation: unlessPressed(() => openCompanyLocation(company.value)),
      onOpenNearby: openNearby,
      onOpenAiMap: openPrivateMap,
      onOpenEdit: () => page.editor.open(),
      onPlayVideo: () => (isPlayVideo.value = true),
      onPreviewImages: (urls: readonly string[], current: number) => previewImages({ urls, current }),
    })),
  } satisfies CardProfile
}
