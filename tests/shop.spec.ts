import { drag, expect, follow, openAs, press, shown, test } from './app'

const [shop, sorting] = ['pagesGoods/myShop', 'pagesGoods/sortGoods']

test('an owner drags goods to other places, and the shop follows', async ({ page }) => {
  await openAs(page, 'zhoujianing', shop)
  const titles = shown(page, shop).getByRole('heading', { level: 3 })
  await expect(titles).toHaveCount(20)
  const [first, second, third, ...others] = await titles.allTextContents()

  await follow(page, sorting)
  const rows = shown(page, sorting).getByRole('listitem')
  const save = shown(page, sorting).getByRole('button', { name: '保存排序' })
  await expect(rows).toHaveCount(45)
  await expect(save).toBeDisabled()
  await drag(page, rows.nth(2), rows.nth(0), () => expect(rows.nth(2)).toHaveClass(/dragged/))
  await expect(rows.first()).toContainText(third!)
  await drag(page, rows.nth(1).getByText('☰'), rows.nth(2))
  await expect(rows.nth(2)).toContainText(first!)
  await save.tap()
  await expect(page.getByText('排序已保存')).toBeVisible()
  await expect(titles).toHaveText([third!, second!, first!, ...others])
})

test('a member picks goods from the shop for a post', async ({ page }) => {
  await openAs(page, 'zhoujianing', 'pagesHome/index/addDynamic')
  await press(page, '发商品')
  const picker = shown(page, shop)
  await picker.getByPlaceholder('请输入商品名称').fill('erp')
  await expect(picker.getByRole('article')).toHaveCount(1)
  await picker.getByRole('article').tap()
  await press(picker, '确定')
  const post = shown(page, 'pagesHome/index/shareGoodsToCircle')
  await expect(post).toContainText('ERP 数据对接')
  await press(post, '发布')
  await expect(page.getByText('发布成功')).toBeVisible()
})
