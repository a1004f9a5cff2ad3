import { messageStates, type ImMessage } from '@/chat'
import { samplePicture } from './samplePicture'

/** Messages of every kind, by what is to be seen in them. */

const face = (id: number) => samplePicture(`faces/${id}`)
const film = (name: string) => samplePicture(`videos/${name}`).replace('.png', '.mp4')

const message = (type: string, body: unknown, rest: Partial<ImMessage> = {}) =>
  ({ type, body, state: messageStates.sent, from_uid: 'nobody', create_time: Date.now(), ...rest }) as ImMessage

const picture = (url: string, width: number, height: number, rest?: Partial<ImMessage>) =>
  message('image', { url, width, height, size: 1, name: 'a.jpg' }, rest)
const video = (name: string, width: number, height: number) =>
  message('video', { url: film(name), width, height, size: 1, name: 'a.mp4' })
const file = (name: string, size: number, rest?: Partial<ImMessage>) =>
  message('file', { url: samplePicture('faces/1'), size, name }, rest)

const card = { version: 1, userId: '3', name: '林晓彤', avatar: face(3), company: '半亩花田园艺', position: '总经理' }
const goods = { version: 1, goodsId: '1', title: '凤凰单丛 春茶礼盒', description: '当季新茶', price: 268, image: face(5), path: '' }
const place = { version: 1, name: '广东茶行', address: '广州市越秀区东风中路318号嘉业大厦一层', latitude: 23.13, longitude: 113.26 }

const text = message('text', '周五下午三点在会展中心见：https://example.com/map?id=3。\n您看方便吗？')
const longText = message('text', `合同我看过了，${'有两条要改，改完再发您。'.repeat(6)}`)
const sunset = picture(samplePicture('covers/2'), 1600, 1200)

export const sampleMessages: Record<string, ImMessage[]> = {
  文字: [text, longText],
  '带图片、链接和提醒的文字': [
    message('rich-text', [
      { name: 'span', attrs: { class: 'nickname', user_id: '3' }, children: [{ type: 'text', text: '@林晓彤' }] },
      { type: 'text', text: ' 样品到了，细节见 ' },
      { name: 'a', attrs: { href: 'https://example.com' }, children: [{ type: 'text', text: '说明书' }] },
      { name: 'br' },
      { name: 'img', attrs: { src: face(6) } },
    ]),
  ],
  图片: [
    sunset,
    picture(face(7), 900, 1600),
    picture(face(8), 4000, 300),
    picture(face(9), 0, 0),
    picture(samplePicture('missing'), 1200, 900),
    picture('/static/pictures/share-default.png', 500, 400, { state: messageStates.sending }),
  ],
  视频: [
    video('harbour', 1280, 720),
    video('avenue', 720, 1280),
    video('missing', 0, 0),
  ],
  语音: [2, 18, 60].map((time, index) => message('sound', { url: `${film('harbour')}?${index}`, time })),
  文件: [
    file('报价单.pdf', 482_133),
    file('华南大区市场拓展与客户关系维护年度总结报告（最终修订版第三稿）.docx', 18_400_000),
    file('客户名单.xlsx', 20_480, { state: messageStates.sending, body: { url: 'blob:a', name: '客户名单.xlsx', size: 20_480 } }),
    file('README', 0),
  ],
  位置: [message('location', place), message('location', { latitude: '' })],
  名片: [
    message('business-card', card),
    message('business-card', {
      ...card,
      name: '阿布都热合曼·买买提吐尔逊',
      avatar: face(2),
      company: '新疆喀什天山果语农产品供应链管理服务（广州）集团有限责任公司',
      position: '华南大区市场拓展与客户关系总监',
    }),
    message('business-card', { version: 2 }),
    message('userinfo-card', { user_id: 'nobody' }),
  ],
  商品: [
    message('goods-card', goods),
    message('goods-card', {
      ...goods,
      title: '手工紫砂壶全套茶具，家用办公室会客送礼定制刻字礼盒装',
      description: '宜兴原矿紫泥，可以刻公司名称，起订量十套',
      price: 0,
      image: samplePicture('missing'),
    }),
    message('goods-card', { price: '' }),
  ],
  聊天记录: [message('history', { title: '林晓彤和何沛珊的聊天记录', msgList: [text, sunset, message('location', place), longText] })],
  代码: [message('code', 'export function greet(name: string): string {\n  return `您好，${name}！`\n}')],
  其他: [
    message('order', { title: '您的订单已发货' }),
    message('pay-notify', { content: '收款 268.00 元' }),
    message('encryption', 'x'),
    message('red-envelope', {}),
  ],
}
