import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { navigation } from '@/services/navigation'
import AppUserTag from './AppUserTag.vue'

vi.mock('@/services/tracking/autoTrack')

it('opens the page of a tag that has one, and never what the tags stand on', async () => {
  const push = vi.spyOn(navigation, 'push').mockResolvedValue()
  const onClick = vi.fn()
  const tags = mount(AppUserTag, {
    props: {
      tags: [null, { identity_name: '会长' }, { identity_name: '创始会员', url: 'https://x.example/?a=1&b=2' }],
    },
    attrs: { onClick },
  })
  for (const tag of tags.findAll('.tag')) await tag.trigger('click')
  expect(push.mock.calls).toEqual([['/pages/index/openUrl', { url: 'https://x.example/?a=1&b=2' }]])
  expect(onClick).not.toHaveBeenCalled()
})
