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
export function usePostLinks(post: () => ContentDetail, gate: (action: () => unknown) => unknown) {
  const authorPress = useLongPress()
  const textPress = useLongPress()

  function openPerson({ id, userType = 1 }: Person): unknown {
    return gate(() => {
      if (firstPresent(id) === undefined) return feedback.toast('该用户暂未入驻')
      return navigation.push('/pagesHome/index/my', { id, user_type: userType })
    })
  }

  async function openGoods(): Promise<void> {
    const id = firstPresent(post().goods?.id)
    if (id === undefined) return feedback.toast('商品信息缺失')
    await navigation.push('/pagesGoods/goodsDetail', { id })
  }

  function consultGoods(): unknown {
    const { goods } = post()
    return goods && gate(() => openGoodsConsult(goods, { fromFeedCard: true }))
  }

  function report(): unknown {
    const { id, type } = post()
    return gate(() => navigation.push('/pagesUser/complaints/complaints', { id, type }))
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
