import { useLongPress } from '@/composables/useLongPress'
import { copyText } from '@/services/copyText'
import type { ContentDetail } from '@/services/feed/detail'
import type { DetailPerson } from '@/services/feed/detailParts'
import { openTopic } from '@/services/feed/open'
import { feedback } from '@/services/feedback/feedback'
import { openGoodsConsult } from '@/services/goods/consult'
import { navigation } from '@/services/navigation'
import { firstPresent } from '@/services/values/fields'
import { labelledLines } from '@/services/values/texts'
import { previewImages } from '@/shell/media/preview'

type Person = Pick<DetailPerson, 'id'> & Partial<Pick<ContentDetail['author'], 'userType'>>

/** What a post leads to, and what a long press on it copies. */
export function usePostLinks(post: () => ContentDetail, gate: () => boolean) {
  const authorPress = useLongPress()
  const textPress = useLongPress()

  async function openPerson({ id, userType = 1 }: Person): Promise<void> {
    if (!gate()) return
    if (firstPresent(id) === undefined) return feedback.toast('该用户暂未入驻')
    await navigation.push('/pagesHome/index/my', { id, user_type: userType })
  }

  async function openGoods(): Promise<void> {
    const id = firstPresent(post().goods?.id)
    if (id === undefined) return feedback.toast('商品信息缺失')
    await navigation.push('/pagesGoods/goodsDetail', { id })
  }

  async function consultGoods(): Promise<void> {
    const { goods } = post()
    if (goods && gate()) await openGoodsConsult(goods, { fromFeedCard: true })
  }

  async function report(): Promise<void> {
    const { id, type } = post()
    if (gate()) await navigation.push('/pagesUser/complaints/complaints', { id, type })
  }

  function authorText({ author }: ContentDetail): string {
    return labelledLines([
      ['姓名', author.name],
      ['职位', author.jobName],
      ['家乡', author.hometown],
      ['公司', author.companyName],
      ['公司地址', author.companyAddress],
    ])
  }

  return {
    openPerson,
    openAuthor: () => authorPress.shouldSkipClick() || openPerson(post().author),
    openImage: (current: number) => previewImages({ urls: post().originalImages, current }),
    openTopic: (topic: string) => textPress.shouldSkipClick() || openTopic(topic),
    openGoods,
    consultGoods,
    report,
    copyAuthor: authorPress.listeners(() => copyText(authorText(post()))),
    copyContent: textPress.listeners(() => copyText(post().plainContent)),
  }
}
