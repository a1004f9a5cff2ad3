import { expect, follow, openAs, press, shown, test } from './app'

/** Every form without a draft, with a field that members type into. */
const forms = [
  ['pagesUser/complaints/complaints?id=507&type=circle', '投诉原因'],
  ['pagesUser/feedback/feedback', '反馈内容'],
  ['pagesUser/sponsor/sponsor', '赞助描述'],
  ['pagesUser/educate/add', '学校名称'],
  ['pagesUser/educate/edit', '经历描述'],
  ['pagesUser/setting/userInfoPageOnlyOne', '姓名'],
  ['pagesContacts/index/myFriend/add?friend_user_id=20', '申请留言'],
  ['pagesContacts/index/activity/apply?id=323', '职务'],
  ['pagesBranch/index/joinBranch?branch_id=14', '申请理由'],
  ['pagesBranch/index/creationBranch', '姓名'],
  ['pagesCommerce/index/joinCommerce?branch_id=43', '申请理由'],
  ['pagesCommerce/index/creationCommerce', '姓名'],
  ['pagesGoodNews/index/addGoodNews', '甲方名称'],
  ['pagesHome/index/shareGoodsToCircle?id=1', '想说的话'],
  ['pagesSelfConnect/selfAdd/selfAdd', '姓名'],
  ['pagesPackages/im/remark?user_id=tavlo_10', '备注'],
  ['pagesPackages/im/editGroupNotice?group_id=chat_222', '群公告'],
] as const

for (const [url, field] of forms) {
  test(`what was typed is there again after a reload, and not lost by a back press: ${url}`, async ({ page }) => {
    await openAs(page, 'zhoujianing', 'pages/mine/index')
    await follow(page, url)
    const form = shown(page, url.split('?')[0])
    const text = form.getByRole('textbox', { name: field }).first()
    await text.fill('展会上见过')
    await page.reload()
    await expect(text).toHaveValue('展会上见过')
    await page.goBack()
    const question = form.getByRole('dialog', { name: '修改的内容还没有保存' })
    await press(question, '离开')
    await expect(shown(page, 'pages/mine/index')).toBeVisible()
  })
}

/** Every way to the page on which regions are chosen. */
const ways = [
  ['pagesUser/setting/userInfoPageOnlyOne', /^家乡/],
  ['pagesUser/card/myCard', '编辑名片', /^家乡/],
  ['pagesContacts/index/userActivity/addActivityDefault', /^所在区域/],
  ['pagesContacts/index/demand/demand', /^筛选/, /^地区/],
  ['pagesBranch/index/creationBranch', /^地区/],
] as const

for (const [route, ...buttons] of ways) {
  test(`a region is taken that is chosen after a reload: ${route}`, async ({ page }) => {
    const regions = shown(page, 'pagesRegistered/region')
    await openAs(page, 'zhoujianing', 'pages/mine/index')
    await follow(page, route)
    for (const button of buttons) await press(shown(page), button)
    await expect(regions).toBeVisible()
    await page.reload()
    for (const region of [/^广东省/, /^深圳市/, /^福田区/]) await press(regions, region)
    await expect(shown(page, route).getByRole('button', { name: buttons.at(-1) })).toContainText('福田区')
  })
}

test('a region that is chosen with no page below, as after a sign-in there, leads home and into no later form', async ({ page }) => {
  const regions = shown(page, 'pagesRegistered/region')
  await openAs(page, 'zhoujianing', 'pagesRegistered/region')
  for (const region of [/^广东省/, /^深圳市/, /^福田区/]) await press(regions, region)
  await expect(shown(page, 'pages/index/index')).toBeVisible()
  const form = 'pagesUser/setting/userInfoPageOnlyOne'
  await follow(page, form)
  await expect(shown(page, form).getByRole('button', { name: /^家乡/ })).toBeVisible()
  await follow(page, 'pagesUser/educate/edit')
  await expect(shown(page, 'pagesUser/educate/edit')).toBeVisible()
  await page.goBack()
  await expect(shown(page, form).getByRole('button', { name: /^家乡/ })).not.toContainText('福田区')
})
