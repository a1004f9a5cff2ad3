// @vitest-environment node
import { describe, expect, it } from 'vitest'
import { startBackend } from '../testing'

describe('regions', () => {
  it('lead from the country down to a district', async () => {
    const { guest } = startBackend()
    let parent = 1
    for (const [name, type] of [['广东省', 1], ['广州市', 2], ['天河区', 3]] as const) {
      const { data } = await guest.get(`/region/list?parent_id=${parent}`)
      const region = data.find(({ region_name }: { region_name: string }) => region_name === name)
      expect(region).toMatchObject({ type })
      parent = region.id
    }
  })
})

describe('tags', () => {
  it('are answered as a list, a page or a tree', async () => {
    const { guest } = startBackend()
    const list = await guest.get('/tag/list?type=4&is_all=1&is_only_child=1&tag_name=茶')
    expect(list.data).toMatchObject([{ tag_name: '茶道' }])
    const page = await guest.get('/tag/list?type=4&limit=1&is_only_child=1')
    expect(page.data.data).toHaveLength(1)
    const tree = await guest.get('/tag/list?type=12&is_all=1&tree_data=1')
    expect(tree.data[0]).toMatchObject({ tag_name: '信息技术', child: [{ tag_name: '软件开发' }, {}, {}, {}, {}] })
  })

  it('gain an interest beside an existing one, once', async () => {
    const member = await startBackend().as('zhoujianing')
    const { data } = await member.get('/tag/list?type=4&limit=1&is_only_child=1')
    const interest = {
      tag_name: '攀岩',
      type: 4,
      parent_id_arr: JSON.parse(data.data[0].parent_id_arr),
    }
    expect((await member.post('/tag/add', interest)).code).toBe(200)
    expect((await member.post('/tag/add', interest)).message).toBe('该标签已存在')
    const found = await member.get('/tag/list?type=4&is_all=1&is_only_child=1&tag_name=攀岩')
    expect(found.data).toHaveLength(1)
  })
})
