import { feedback } from '@/services/feedback/feedback'
import { goodsApi } from '@/services/goods/api'
import { goodsFieldsOf, type GoodsFields } from '@/services/goods/fields'
import { maxGoodsSort } from '@/services/goods/sort'
import type { ApiResult } from '@/services/request/client'
import { changedFields } from '@/services/request/saveChanges'
import { uploadGoodsImage } from '@/services/upload/storageUpload'
import { deepCopy } from '@/services/values/deepCopy'
import { toNumber, type Id } from '@/services/values/fields'
import { emit } from '@/shell/events'
import type { AppStore } from '@/store'
import { publishProgressReporter } from './postMedia'
import { runPublishTask, type TaskRun } from './task'

declare module '@/shell/events' {
  interface AppEvents {
    'myShop.refresh': undefined
    'myPage.refresh': undefined
    'home.refresh': undefined
  }
}

type GoodsForm = Omit<GoodsFields, 'gallery' | 'detailImages'>

export interface GoodsPublication {
  gallery: string[]
  detailImages: string[]
  formData: GoodsForm
  /** Empty for new goods. */
  goodsId?: Id
  /** What they were like when the editing began. The rest stays as another phone may have changed it since. */
  begun?: GoodsFields
  /** 1 also publishes a post about new goods. */
  autoPublishDynamic?: 0 | 1
  /** Where the form is stored. */
  place?: string
  background?: boolean
  /** The member came from the business card and goes back there. */
  returnToMyCard?: boolean
}

const onSale = 1
const offSale = 2

export async function publishGoods(store: AppStore, goods: GoodsPublication): Promise<ApiResult> {
  const { formData, goodsId = '', begun, autoPublishDynamic = 1, returnToMyCard } = deepCopy(goods)
  const gallery = (goods.gallery ?? []).filter(Boolean)
  const detailImages = (goods.detailImages ?? []).filter(Boolean)
  const draft = {
    formData: { ...formData, gallery: goods.gallery ?? [], detailImages: goods.detailImages ?? [] },
    goodsId,
    begun,
    autoPublishDynamic,
    ...(returnToMyCard && { returnToMyCard }),
  }
  const { place, background = true } = goods
  const task = { type: 'goods', place, draft, preview: gallery[0] ?? '', background } as const
  const result = await runPublishTask(store, task, async (run) => {
    if (!gallery.length) throw new Error('请至少上传一张商品相册图片')
    const make = async () => {
      const urls = await uploadPictures(run, [...gallery, ...detailImages])
      return goodsRecord(formData, urls.slice(0, gallery.length), urls.slice(gallery.length))
    }
    if (!goodsId) {
      return run.sendNew(async () => ({ ...(await make()), auto_publish_dynamic: autoPublishDynamic }), goodsApi.add)
    }
    const record = await make()
    return run.send(async () => goodsApi.edit(goodsId, begun ? await onNewest(goodsId, begun, record) : record))
  })
  emit('myShop.refresh')
  emit('myPage.refresh')
  emit('home.refresh')
  if (background) feedback.toast(goodsId ? '保存成功' : '商品发布成功')
  return result
}

/** The server takes goods only whole, with their place in the shop. */
async function onNewest(id: Id, begun: GoodsFields, record: WrittenGoods): Promise<WrittenGoods> {
  const { data } = await goodsApi.detail(id)
  const [before, newest] = [begun, goodsFieldsOf(data ?? {})].map((goods) =>
    goodsRecord(goods, goods.gallery, goods.detailImages),
  )
  return { ...newest!, ...changedFields(before!, record, [['cover', 'goods_imgs']]) }
}

async function uploadPictures(run: TaskRun, pictures: string[]): Promise<string[]> {
  const urls: string[] = []
  for (const [index, picture] of pictures.entries()) {
    const onProgress = publishProgressReporter(run.setProgress, index, pictures.length)
    const url = await run.sendFile(() => uploadGoodsImage(picture, run.userId, { onProgress }))
    if (!url) throw new Error('图片上传未返回地址，请重试')
    urls.push(url)
  }
  return urls
}

type WrittenGoods = ReturnType<typeof goodsRecord>

function goodsRecord(form: GoodsForm, goods_imgs: string[], detail_img: string[]) {
  const { description: desc, price, link: url, title, status, sort } = form
  return {
    cover: goods_imgs[0],
    detail_img,
    goods_imgs,
    desc,
    price,
    url,
    title,
    status: Number(status) === 0 ? onSale : offSale,
    sort: Math.min(Math.max(Math.round(toNumber(sort)), 0), maxGoodsSort),
  }
}
