import { disturb, expect, follow, openAs, pickFiles, picture, press, shown, test } from './app'

const route = 'pagesGoods/addGoods'
const colors = ['red', 'green', 'blue', 'teal']

test('goods are put into the shop in the background, mended, shown to others and deleted', async ({ page }) => {
  const form = shown(page, route)
  const home = shown(page, 'pages/index/index')
  const name = form.getByLabel('商品标题')
  await openAs(page, 'zhoujianing')
  await follow(page, route)
  await name.fill('手工竹篮')
  await form.getByLabel('价格').fill('88')
  await form.getByRole('button', { name: '添加', exact: true }).first().tap()
  await pickFiles(page, colors.map(picture))
  await press(form, '查看图片 1')
  const preview = page.locator('.van-image-preview')
  await preview.tap()
  await expect(preview).toBeHidden()

  await disturb(page, '/user/goods/add', { code: 400, message: '内容包含敏感词', delay: 3000 })
  await press(form, '发布商品')
  const failure = home.getByRole('dialog', { name: '商品发布失败' })
  await expect(failure).toContainText('内容包含敏感词')
  await press(failure, '知道了')
  await press(home, '失败')
  await expect(form.getByRole('alert')).toContainText('内容包含敏感词')
  await expect(form.getByRole('button', { name: /^查看图片/ })).toHaveCount(4)

  const answer = page.waitForResponse(/user\/goods\/add/)
  await press(form, '发布商品')
  await expect(page.getByText('商品发布成功')).toBeVisible()
  await expect(form).toBeHidden()
  const { data } = (await (await answer).json()) as { data: { id: number } }

  await follow(page, `${route}?id=${data.id}`)
  await expect(name).toHaveValue('手工竹篮')
  await name.fill('手工竹篮 大号')
  await press(form, '保存并发布动态')
  await expect(shown(page, 'pagesHome/index/shareGoodsToCircle')).toContainText('手工竹篮 大号')

  await follow(page, `${route}?id=${data.id}`)
  await press(form, '删除此商品')
  await press(form.getByRole('dialog', { name: '删除商品' }), '删除')
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(form).toBeHidden()
})
