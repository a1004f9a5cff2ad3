import { mount } from '@vue/test-utils'
import { h } from 'vue'
import { expect, it } from 'vitest'
import { createShellApp } from '@/shell/renderer'
import AppAvatar from './AppAvatar.vue'

type Props = InstanceType<typeof AppAvatar>['$props']

const host = 'media.oss-cn-north.storage.example'
const photo = (name: string) => `https://${host}/${name}.png`
const anyone = '/static/images/icon_img.png'
const medal = { achievement: { icon: photo('medal') } }

function avatar(props: Props) {
  const wrapper = mount(AppAvatar, { props })
  const [picture, badge] = wrapper.findAll('img')
  return { wrapper, picture: picture!, badge }
}

it.each([[''], ['http://pictures.example/a.png'], ['https://tmp/a.png'], [undefined]])(
  'shows anyone in place of the picture %j',
  (src) => {
    const { wrapper, picture } = avatar({ src, name: '陈嘉禾' })
    expect(picture.attributes('src')).toBe(anyone)
    expect(wrapper.text()).toBe('')
  },
)

it('asks for the picture at its size', () => {
  const { picture } = avatar({ src: photo('a'), size: 120, ossHeight: 90 })
  expect(picture.attributes('src')).toContain(
    `${host}/a.png?x-oss-process=image/resize,m_fill,w_120,h_90/quality,Q_80`,
  )
})

it('shows anyone after a failure, even when that fails too, until it gets another picture', async () => {
  const { wrapper, picture } = avatar({ src: photo('a') })
  await picture.trigger('error')
  expect(picture.attributes('src')).toBe(anyone)
  await picture.trigger('error')
  expect(picture.attributes('src')).toBe(anyone)

  await wrapper.setProps({ src: photo('b') })
  expect(picture.attributes('src')).toContain('/b.png')
  await wrapper.setProps({ src: photo('a') })
  expect(picture.attributes('src')).toContain('/a.png')
})

it.each<[string, Props, string | undefined]>([
  ['nobody', {}, undefined],
  ['a certified member', { user: { is_auth: '1' } }, 'verified-badge'],
  ['a member whose caller knows better', { user: { is_auth: 1 }, isAuthenticated: false }, undefined],
  ['a member with a medal', { user: { user_achievement: medal, is_auth: 1 } }, 'medal'],
  ['a record in the other spelling', { user: { userAchievement: medal } }, 'medal'],
  ['a medal given beside the record', { user: { userAchievement: medal }, achievementIcon: photo('own') }, 'own'],
  ['a medal without encryption', { achievementIcon: 'http://pictures.example/medal.png' }, undefined],
])('gives %s the right badge', (_, props, name) => {
  const { badge } = avatar({ src: photo('a'), ...props })
  expect(badge?.attributes('src')?.match(/([\w-]+)\.png/)?.[1]).toBe(name)
})

it.each<[Props, number[]]>([
  [{ size: 88 }, [88, 88, 82]],
  [{ size: 88, isAuthenticated: true }, [108, 88, 82]],
  [{ size: 88, isAuthenticated: true, achievementSize: 100 }, [122, 88, 82]],
  [{ size: 40, bordered: false }, [40, 40, 40]],
  [{ size: 4 }, [4, 4, 0]],
])('with %j is as wide, as high and has a picture as large as %j', (props, expected) => {
  const page = document.createElement('div')
  const app = createShellApp({ render: () => h(AppAvatar, { src: photo('a'), ...props }) })
  app.mount(page)
  const avatar = page.querySelector<HTMLElement>('.app-avatar')!.style
  const lengths = [avatar.width, avatar.height, avatar.getPropertyValue('--picture')]
  expect(lengths).toEqual(expected.map((units) => `calc(${units} * var(--rpx))`))
})
