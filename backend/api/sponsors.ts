/*
 * Lists the activities that can be sponsored and checks the offers of members. An offer that
 * passes is confirmed but not kept.
 */
import { Refusal } from '../refusal'
import { answer, memberOf, type Backend } from './context'
import { bodyOf, listOf, textOf } from './fields'

const activities = ['年度盛典', '月度商务沙龙', '新会员见面会', '公益徒步', '行业参访']

/** Members offer prizes for the platform's own activities. */
export function sponsorsApi(front: Backend): void {
  front.get('/sponsor/type', (c) => answer(c, activities.map((name) => ({ name }))))

  front.post('/sponsor/add', async (c) => {
    memberOf(c)
    const { name, mobile, desc, imgs } = await bodyOf(c)
    // Name, number and description are all required, while pictures may be left out. Nine pictures
    // still pass and ten are refused.
    if (!textOf(name) || !textOf(mobile) || !textOf(desc)) throw new Refusal('请填写完整的赞助信息')
    if (listOf(imgs).length > 9) throw new Refusal('上传的图片太多')
    return answer(c, null, '提交成功')
  })
}
