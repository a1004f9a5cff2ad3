import type { PictureName } from '../../pictures'
import { memberCalled } from '../member'
import type { World } from '../world'

interface Offer {
  title: string
  desc: string
  price: string
  pictures?: PictureName[]
  isOff?: true
}

/** The shop window of a member who sells more than the posts show; what comes first stands first. */
const offers: Offer[] = [
  {
    title: '云帆设备联网盒子',
    desc: '不改线，十分钟装好，停机立刻收到消息',
    price: '1280',
    pictures: ['circuit/2', 'panel/1'],
  },
  {
    title: '早八点产线日报',
    desc: '每天一条消息：哪台停了、停了多久、谁处理的',
    price: '299/月',
    pictures: ['factory/1'],
  },
  {
    title: '车间生产看板 四十三寸工业屏整机（含安装调试与两年上门维护）',
    desc: '防尘防油，戴手套也能点',
    price: '4680',
    pictures: ['panel/2'],
  },
  {
    title: '工厂数字化诊断 半天上门',
    desc: '先看现场再谈方案，报告当天给',
    price: '免费',
    pictures: ['workshop/1', 'meeting/1'],
  },
  { title: 'ERP 数据对接', desc: '按接口计价，两周上线', price: '面议', pictures: ['servers/1'] },
  { title: '班组长培训 一天', desc: '三十人以内，带真实产线数据来上课', price: '6800' },
  {
    title: '旧款数据采集网关',
    desc: '老客户补货专用',
    price: '860',
    pictures: ['circuit/3'],
    isOff: true,
  },
]

export function seedShop(world: World): void {
  const { id: user_id } = memberCalled(world, 'zhoujianing')
  offers.forEach(({ pictures = [], isOff, ...offer }, place) => {
    const goods_imgs = pictures.map(world.pictureUrl)
    world.goods.add({
      ...offer,
      user_id,
      cover: goods_imgs[0] ?? '',
      goods_imgs,
      detail_img: [],
      url: '',
      status: isOff ? 2 : 1,
      sort: offers.length - place,
    })
  })
}
