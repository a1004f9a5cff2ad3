import type { BoardType } from '@/services/rankings/records'

const discounts = '用Tavlo值抵扣活动费用后，榜上的Tavlo值会相应减少；取消报名后会恢复。'

/** What the best of each ranking get. */
export const rewardPlans: Record<BoardType, string> = {
  auth_month: `
# 引荐人月度奖励

近30天内，您引荐并通过身份认证的会员越多，排名越靠前。

- **第1名：** 800 Tavlo币和“金牌引荐人”证书
- **第2至3名：** 500 Tavlo币
- **第4至10名：** 200 Tavlo币

人数相同时，先加入的会员排名在前。
`,
  auth_total: `
# 引荐人累计奖励

从加入之日起，您引荐并通过身份认证的会员都计入累计榜。

- **前3名：** 受邀在年度大会上发言，并获赠全年高级会员
- **第4至20名：** 年度大会贵宾席一张

引荐的会员被取消认证后，不再计入人数。
`,
  month: `
# Tavlo值月度奖励

近30天内获得的Tavlo值越多，排名越靠前。

- **第1名：** 1000 Tavlo币
- **第2至3名：** 600 Tavlo币
- **第4至10名：** 300 Tavlo币

${discounts}
`,
  year: `
# Tavlo值年度奖励

近一年内获得的Tavlo值决定年度排名。

- **前3名：** 年度人物专访，并在首页展示一周
- **第4至10名：** 3000 Tavlo币
- **第11至50名：** 1000 Tavlo币

${discounts}
`,
  total: `
# Tavlo值累计奖励

累计榜记录每位会员从加入至今的全部Tavlo值。

- **前10名：** “终身荣誉会员”称号
- **第11至100名：** 每年获赠一次线下私享会名额

${discounts}
`,
}
