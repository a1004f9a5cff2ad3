import { carousels } from '../world/seed/carousels'
import { timeText } from '../world/time'
import { answer, type Backend } from './context'

const documents = {
  '/config/register/content': [
    '服务条款',
    '欢迎使用 Tavlo 人脉。请使用本人手机号码注册，并填写真实的姓名、公司和职务。',
    '请勿发布虚假信息、骚扰其他会员或批量收集他人资料，违反约定的账号可能被停用。',
    '你发布的内容归你所有；为了向其他会员展示，平台需要存储并传输这些内容。',
  ],
  '/config/privacy': [
    '隐私申明',
    '我们收集手机号码用于登录，收集位置用于展示附近人脉，收集相册图片用于你主动上传的内容。',
    '私有人脉只有你自己能看到。你可以随时在设置中隐藏手机号码或注销账号。',
    '未经你的同意，我们不会把你的资料提供给第三方。',
  ],
  '/config/about': [
    '关于我们',
    'Tavlo 人脉帮助企业家认识附近的同行、客户与合作伙伴。',
    '电子名片、人脉地图与商机发布，都在一个应用里完成。',
  ],
}

export function configApi(front: Backend): void {
  for (const [path, [title, ...paragraphs]] of Object.entries(documents)) {
    const html = `<h3>${title}</h3>${paragraphs.map((text) => `<p>${text}</p>`).join('')}`
    front.get(path, (c) => answer(c, html))
  }

  front.get('/config/system/info', (c) =>
    answer(c, {
      time: timeText(c.var.world.now()),
      private_url: 'https://contacts.tavlo.example/private',
    }),
  )

  front.get('/config/service/tel', (c) => answer(c, '020-83331234'))

  /** By this code people follow the platform's account in WeChat. */
  front.get('/config/oa/qrcode', (c) => answer(c, c.var.world.pictureUrl('codes/1')))

  front.get('/other/app/maintenance', (c) =>
    answer(c, [
      { key: 'title', value: '维护公告' },
      { key: 'content', value: '<p>系统将于周日凌晨两点至四点升级，期间可能无法登录。</p>' },
    ]),
  )

  front.get('/carousel/list', (c) => {
    const wanted = Number(c.req.query('position'))
    const rows = carousels
      .filter(({ position }) => position === wanted)
      .map(({ picture, ...row }) => ({ ...row, img: c.var.world.pictureUrl(picture) }))
    return answer(c, rows)
  })
}
