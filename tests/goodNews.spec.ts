import { expect, follow, openAs, press, shown, test } from './app'

const list = 'pagesGoodNews/index/goodNewList'
const composer = 'pagesGoodNews/index/addGoodNews'
const picker = 'pagesGoodNews/index/chooseUser'

test('good news about a member and a typed partner is reviewed, read and deleted', async ({ page }) => {
  const project = '三家咖啡馆的绿植养护'
  await openAs(page, 'zhoujianing', list)
  await press(shown(page, list), '发布')

  const form = shown(page, composer)
  await form.getByLabel('甲方名称').fill('晓彤')
  await press(form, '选择甲方')
  await expect(shown(page, picker).getByRole('article').first()).toBeVisible()
  // The form is built anew only after the choice.
  await page.reload()
  await shown(page, picker).getByPlaceholder('请输入用户名称').fill('林晓彤')
  await page.keyboard.press('Enter')
  await press(shown(page, picker), '选择林晓彤')
  await expect(form.getByLabel('甲方名称')).toHaveValue('林晓彤')
  await form.getByLabel('乙方名称').fill('赵一鸣')
  await form.getByLabel('乙方企业名称和职务').fill('一鸣咖啡 主理人')
  await form.getByLabel('项目详情').fill(project)
  await press(form, '发布')
  await press(page, '确定')

  await follow(page, list)
  const card = shown(page, list).getByRole('article').filter({ hasText: project })
  await expect(async () => {
    await shown(page, list).getByPlaceholder('搜索用户名、喜报').press('Enter')
    await expect(card).toBeVisible({ timeout: 1000 })
  }).toPass()
  await expect(card.getByRole('button', { name: '查看图片' }).locator('img')).toHaveJSProperty('naturalWidth', 750)

  await card.getByText(project).tap()
  const detail = shown(page, 'pages/content/detail')
  await press(detail, /删除/)
  await press(page.getByRole('dialog'), /删除|确定/)
  await expect(shown(page, list).getByRole('article').first()).toBeVisible()
  await expect(card).toBeHidden()
})
