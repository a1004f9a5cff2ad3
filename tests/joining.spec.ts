import { anotherPhone, expect, openAs, press, shown, test } from './app'

test('a member asks to join a branch, and its president refuses first and then agrees', async ({ browser, context, page }) => {
  await openAs(page, 'songyutong', 'pagesHome/index/search')
  await page.getByRole('tab', { name: '分会联盟' }).tap()
  await shown(page).getByRole('searchbox').fill('越秀分会')
  await page.keyboard.press('Enter')
  await press(shown(page).getByRole('article').filter({ hasText: '越秀分会' }), '加入本会')

  const form = shown(page, 'pagesBranch/index/joinBranch')
  await expect(form.getByLabel('申请理由')).toHaveValue(/^您好，我是.+宋雨桐$/)
  const apply = async (reason: string) => {
    await form.getByLabel('申请理由').fill(reason)
    await press(form, '发送')
    const dialog = page.getByRole('dialog', { name: '温馨提示' })
    await expect(dialog).toContainText('申请已发送，等待对方通过')
    await press(dialog, '确定')
  }
  await apply('想认识附近的同行')

  const president = await anotherPhone({ browser, context })
  const audit = shown(president, 'pagesBranch/index/branchAudit')
  const request = audit.getByRole('article').filter({ hasText: '宋雨桐' })
  await openAs(president, 'zhoujianing', 'pagesBranch/index/branchAudit')
  await expect(request).toContainText('备注：想认识附近的同行')
  await press(request, '拒绝')
  const question = president.getByRole('dialog', { name: '备注' })
  await question.getByRole('textbox').fill('请先完善资料')
  await press(question, '确定')
  await expect(request).toBeHidden()

  await apply('资料写好了')
  await president.getByRole('tab', { name: '已拒绝' }).tap()
  await expect(request).toContainText('想认识附近的同行')
  await president.getByRole('tab', { name: '待审核' }).tap()
  await press(request, '同意')
  await expect(request).toBeHidden()
  await president.getByRole('tab', { name: '已同意' }).tap()
  await expect(request).toContainText('资料写好了')

  await page.goto('/#/pages/message/notice?type=7')
  await expect(shown(page)).toContainText('您已加入越秀分会')
  await expect(shown(page)).toContainText('请先完善资料')
  await president.context().close()
})
