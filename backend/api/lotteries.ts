import { Refusal } from '../refusal'
import { joinLottery, lotteryOf } from '../world/lottery'
import { ownActivity } from './activities'
import { answer, memberOf, type Backend } from './context'
import { bodyOf, textOf } from './fields'

export function lotteriesApi(front: Backend): void {
  /** Answers the link that the organiser passes on to the guests. */
  front.post('/activity/lottery/create', async (c) => {
    const lottery = lotteryOf(c.var.world, ownActivity(c, (await bodyOf(c)).activity_id))
    return answer(c, { url: new URL(`/#/pagesLottery/signIn/index?id=${lottery.id}`, c.req.url).href })
  })

  front.post('/activity/lottery/user/sign-in', async (c) => {
    const member = memberOf(c)
    const body = await bodyOf(c)
    const lottery = c.var.world.lotteries.get(body.activity_lottery_id)
    if (!lottery) throw new Refusal('抽奖活动不存在')
    const form = { name: textOf(body.name), phone: textOf(body.phone), icon: textOf(body.icon) }
    const { lottery_code, position } = joinLottery(c.var.world, member, lottery, form)
    return answer(c, { user: { lottery_code, position } }, '签到成功')
  })
}
