// @vitest-environment node
import { describe, expect, it } from 'vitest'
import { startBackend } from '../testing'

/**
 * Tests spread this and replace single fields. The coordinates are those of the street address in
 * it, which a later test expects again for the same address in pasted text.
 */
const form = {
  name: '王小明',
  address_name: '天河软件园',
  province: '广东省',
  city: '广州市',
  area: '天河区',
  address: '建中路50号',
  latitude: '23.12636',
  longitude: '113.37019',
  remark: '只有我能看',
}

/**
 * Prepares one owner with one tag and one contact.
 */
async function withContact() {
  const backend = startBackend()
  const owner = await backend.as('wujunjie')
  await owner.post('/user/private/map/tag/add', { tag_name: '客户' })
  // Adding a tag does not answer with its id, so it is read from the list.
  const [tag] = (await owner.get('/user/private/map/tag/list')).data
  await owner.post('/user/private/map/add', { ...form, pu_tags: [tag.id] })
  const [contact] = (await owner.get('/user/private/map/list')).data.data
  return { backend, owner, tag, contact }
}

describe('private contacts', () => {
  it('are read with their tags and the region of their address', async () => {
    const { contact, tag } = await withContact()
    // Tags are sent as bare ids but come back as objects with id and name, so `pu_tags` is
    // compared on its own.
    expect(contact).toMatchObject({ ...form, pu_tags: [{ tag_id: tag.id, tag_name: '客户' }] })
  })

  it('are found by a part of their number', async () => {
    const owner = await startBackend().as('wujunjie')
    // The two numbers differ only in their last two digits, so a keyword that finds one of them
    // must not find both.
    for (const contact_number of ['13822001188', '13822001199']) {
      await owner.post('/user/private/map/add', { ...form, contact_number })
    }
    const keyword = '1188'
    const [suggestion] = (await owner.get(`/user/private/map/user/keyword?keyword=${keyword}`)).data
    expect(suggestion.keyword).toBe('13822001188')
    // Typing a part of the number and choosing the suggestion, which also sends its type, must
    // lead to the same single contact.
    for (const query of [`keyword=${keyword}`, `keyword=${suggestion.keyword}&keyword_type=${suggestion.type}`]) {
      expect((await owner.get(`/user/private/map/list?${query}`)).data.total).toBe(1)
    }
  })

  // Spaces, hyphens and the country code do not matter for the search, on either side, yet the
  // number is given back just as it was entered.
  it.each([
    ['139 0001 0002', '13900010002'],
    ['+86 139-0001-0002', '13900010002'],
    ['13900010002', '139 0001 0002'],
    ['13900010002', '+8613900010002'],
  ])('with the number %s are found by %s', async (contact_number, keyword) => {
    const owner = await startBackend().as('wujunjie')
    await owner.post('/user/private/map/add', { ...form, contact_number })
    // Unencoded, the `+` of a country code would be read as a space in the query.
    const { data } = await owner.get(`/user/private/map/list?keyword=${encodeURIComponent(keyword)}`)
    expect(data.data).toMatchObject([{ contact_number }])
  })

  it('are found by what their owner has noted of them', async () => {
    const owner = await startBackend().as('wujunjie')
    // The word searched for occurs in the remark only, so the match cannot come from the name or
    // the address.
    await owner.post('/user/private/map/add', { ...form, name: '杜明', remark: '高中同桌，喝茶很讲究' })
    expect((await owner.get('/user/private/map/list?keyword=同桌')).data.data).toMatchObject([{ name: '杜明' }])
  })

  it('belong to their owner alone', async () => {
    const { backend, owner, contact } = await withContact()
    const stranger = await backend.as('abudu')
    const path = `/user/private/map/detail/${contact.id}`
    // Somebody else's contact gives the same message as a deleted one.
    expect((await stranger.get(path)).message).toBe('该人脉不存在或已删除')
    const edit = await stranger.post(`/user/private/map/edit/${contact.id}`, { name: '别人' })
    expect(edit.code).toBe(400)
    await stranger.delete('/user/private/map/batch/delete', { ids: [contact.id] })
    // One look by the owner proves two things: the contact was not deleted, and the name from the
    // refused edit was not stored.
    expect((await owner.get(path)).data.name).toBe('王小明')
  })

  it('keep what an edit leaves out', async () => {
    const { owner, contact, tag } = await withContact()
    // Only the cover is sent besides the id, so any other field, tags included, has to survive
    // from before.
    await owner.post(`/user/private/map/edit/${contact.id}`, { id: contact.id, share_cover: 'c' })
    const { data } = await owner.get(`/user/private/map/detail/${contact.id}`)
    expect(data).toMatchObject({ ...form, share_cover: 'c', pu_tags: [{ tag_id: tag.id }] })
  })

  it('can be shared without notes and tags, and saved by whoever opens the link', async () => {
    const { backend, contact } = await withContact()
    // The id in a share link is the contact's id in base64, which anybody can produce.
    const shareId = encodeURIComponent(btoa(String(contact.id)))
    const shared = (await backend.guest.get(`/private/user/share/detail?id=${shareId}`)).data
    expect(shared).toMatchObject({ name: '王小明', remark: '', pu_tags: [] })

    const friend = await backend.as('wangliqun')
    // Setting the id to undefined keeps that of the shared contact out of the new one, which
    // belongs to the friend.
    await friend.post('/user/private/map/add', { ...shared, id: undefined })
    const { data } = await friend.get('/user/private/map/list')
    expect(data.data).toMatchObject([{ name: '王小明', address: '建中路50号' }])
  })

  it('are found by no guest who counts', async () => {
    const { guest } = (await withContact()).backend
    // Encodes the numbers 0 to 199 the way a share link does. One contact exists, so the test
    // holds only while contact ids are not small running numbers.
    const counted = Array.from({ length: 200 }, (_, index) => encodeURIComponent(btoa(String(index))))
    const answers = await Promise.all(counted.map((id) => guest.get(`/private/user/share/detail?id=${id}`)))
    expect(answers.filter(({ code }) => code === 200)).toEqual([])
  })

  it('are filtered by tags and lose a tag that is deleted', async () => {
    const { owner, tag } = await withContact()
    // A second contact without the tag makes sure that the filter leaves something out.
    await owner.post('/user/private/map/add', { ...form, name: '无标签' })
    // `%5B%5D` is `[]`, the ending under which lists are sent in a query.
    const tagged = await owner.get(`/user/private/map/list?pu_tags%5B%5D=${tag.id}`)
    expect(tagged.data.total).toBe(1)

    await owner.delete('/user/private/map/tag/delete', { ids: [tag.id] })
    const { data } = await owner.get('/user/private/map/list?keyword=王小明')
    expect(data.data).toMatchObject([{ pu_tags: [] }])
  })

  it('are marked on the member they were copied from, until they are removed again', async () => {
    const backend = startBackend()
    const owner = await backend.as('wujunjie')
    const copies = async () => (await owner.get('/user/map/list?is_my_collect=1')).data.data

    await owner.post('/user/private/map/convert/7')
    // Copied a second time on purpose: the book must still hold a single contact afterwards.
    await owner.post('/user/private/map/convert/7')
    expect(await copies()).toMatchObject([{ id: 7, is_copied: 1 }])
    expect((await owner.get('/user/private/map/list')).data.total).toBe(1)

    // Removing the member from the collection takes the mark away too.
    await owner.delete('/user/collect/del/7')
    expect(await copies()).toEqual([])
  })

  it('are found where the member works of whom they are a copy', async () => {
    const owner = await startBackend().as('wujunjie')
    await owner.post('/user/private/map/convert/7')
    const { data } = await owner.get('/user/private/map/list?keyword=广东 越秀区')
    // No single field holds this keyword: its first word belongs to the province and its second to
    // the district.
    expect(data.data).toMatchObject([{ province: '广东省', city: '广州市', area: '越秀区', address: '北京路238号' }])
  })

  // Both viewers get the contact; for the second one the number is left empty instead of the copy
  // being refused.
  it.each([
    ['zhoujianing', '13800200004'],
    ['caizexin', ''],
  ])('copy a number for certified members only to %s', async (viewer, number) => {
    const backend = startBackend()
    const owner = await backend.as(viewer)
    // Clears any copy that the viewer may already have of this member, so that the one read below
    // was made by the next call.
    await owner.delete('/user/collect/del/4')
    await owner.post('/user/private/map/convert/4')
    const { data } = await owner.get('/user/private/map/list?keyword=陈国栋')
    expect(data.data).toMatchObject([{ contact_number: number }])
  })

  it('are read out of pasted text', async () => {
    const member = await startBackend().as('wujunjie')
    const text = '李四，广州样例贸易有限公司，13812345678，销售总监'
    const { data } = await member.post('/user/private/map/recognize', { text })
    // `toEqual` fixes the whole answer: an address that is not found comes as the text 未识别, and no
    // coordinates are added.
    expect(data).toEqual({
      name: '李四',
      company_name: '广州样例贸易有限公司',
      mobile: '13812345678',
      job_name: '销售总监',
      address: '未识别',
    })
  })

  // The first text has a label on each line, the second is a running sentence with the job title
  // before the name. Both numbers come out as eleven plain digits.
  it.each([
    [
      '姓名：欧阳修文\n公司：杭州西湖设计院\n职位：设计师\n手机：137-6666-5555\n地址：杭州市西湖区文三路90号',
      { name: '欧阳修文', company_name: '杭州西湖设计院', job_name: '设计师', mobile: '13766665555' },
    ],
    ['您好，我是顺德家电的采购经理李晓东，+86 138 2277 6655', { name: '李晓东', job_name: '采购经理', mobile: '13822776655' }],
  ])('are read out of %j', async (text, fields) => {
    const member = await startBackend().as('wujunjie')
    const { data } = await member.post('/user/private/map/recognize', { text })
    expect(data).toMatchObject(fields)
  })

  it('come with the point of an address in the text', async () => {
    const member = await startBackend().as('wujunjie')
    const { data } = await member.post('/user/private/map/recognize', { text: '李四，广州市天河区建中路50号' })
    // The point is looked up from the recognised address, as the text itself contains no
    // coordinates.
    expect(data).toMatchObject({ address: '广州市天河区建中路50号', latitude: '23.12636', longitude: '113.37019' })
  })
})
