/** Levels that members can buy; those who never did are below all of them, at 1. */
export const levels = [
  {
    id: 2,
    level_name: '银卡会员',
    desc: '拓展人脉的第一步',
    front_color: '#5F7FA8',
    start_price: '365',
    equity: [
      ['人脉沟通', '每天可向 20 位陌生会员发起沟通'],
      ['商品橱窗', '最多展示 50 件商品'],
    ],
  },
  {
    id: 3,
    level_name: '金卡会员',
    desc: '让更多合作伙伴看到您',
    front_color: '#A8742A',
    start_price: '998',
    equity: [
      ['人脉沟通', '每天可向 50 位陌生会员发起沟通'],
      ['活动报名', '热门活动优先留位'],
      ['商机推荐', '发布的商机每周获得一次首页推荐'],
      ['商品橱窗', '最多展示 200 件商品'],
    ],
  },
  {
    id: 4,
    level_name: '钻石会员',
    desc: '专人服务，资源直达',
    front_color: '#3B3F73',
    start_price: '2998',
    equity: [
      ['专属顾问', '一对一对接人脉与商机'],
      ['人脉沟通', '沟通人数不限'],
      ['活动报名', '可携带一位嘉宾'],
      ['品牌曝光', '每季度一次首页轮播展示'],
      ['商品橱窗', '展示商品数量不限'],
    ],
  },
]

const years: [years: number, name: string, discount: number][] = [
  [1, '1年', 1],
  [2, '2年', 0.9],
  [3, '3年', 0.8],
]

interface Combo {
  id: number
  level_id: number
  level_combo_name: string
  price: string
}

export const combos: Combo[] = levels.flatMap(({ id, level_name, start_price }) =>
  years.map(([count, name, discount]) => ({
    id: id * 10 + count,
    level_id: id,
    level_combo_name: `${level_name} · ${name}`,
    price: String(Math.round(Number(start_price) * count * discount)),
  })),
)
