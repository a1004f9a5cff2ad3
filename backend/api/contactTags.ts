/*
 * Keeps the tags members sort their private contacts by: listing them with their use, adding one
 * or a common set, and deleting. Everything is bound to the caller through `owner_id`, so two
 * members may each have a tag of the same name without sharing it.
 */
import { Refusal } from '../refusal'
import { removeContactTags } from '../world/contact'
import type { Member } from '../world/member'
import { answer, memberOf, type Backend, type Call } from './context'
import { bookOf } from './contacts'
import { bodyOf, idsOf, textOf } from './fields'

const commonTags = ['商务', '朋友', '同学', '同事', '客户', '供应商']

const tagsOf = (c: Call, owner: Member) =>
  c.var.world.contactTags.where(({ owner_id }) => owner_id === owner.id)

/** The tags that members make up for their private contacts. */
export function contactTagsApi(front: Backend): void {
  front.get('/user/private/map/tag/list', (c) => {
    const owner = memberOf(c)
    // The book is fetched once for all tags; a contact that has several tags counts under each of
    // them.
    const book = bookOf(c, owner)
    const tags = tagsOf(c, owner)
      .filter(({ tag_name }) => tag_name.includes(c.req.query('tag_name') ?? ''))
      .map(({ id, tag_name }) => ({
        id,
        tag_name,
        pu_tags_count: book.filter(({ tag_ids }) => tag_ids.includes(id)).length,
      }))
    return answer(c, tags)
  })

  front.post('/user/private/map/tag/add', async (c) => {
    const owner = memberOf(c)
    const tag_name = textOf((await bodyOf(c)).tag_name)
    if (!tag_name || tag_name.length > 10) throw new Refusal('标签名称需为1至10个字')
    if (tagsOf(c, owner).some((tag) => tag.tag_name === tag_name)) throw new Refusal('该标签已存在')
    c.var.world.contactTags.add({ owner_id: owner.id, tag_name })
    return answer(c, null, '标签已创建')
  })

  front.post('/user/private/map/tag/add/batch', (c) => {
    const owner = memberOf(c)
    // Names the member already has are left out, so the call can be repeated: with 客户 present it
    // adds the other five, and the next time nothing.
    const existing = tagsOf(c, owner).map(({ tag_name }) => tag_name)
    for (const tag_name of commonTags.filter((name) => !existing.includes(name))) {
      c.var.world.contactTags.add({ owner_id: owner.id, tag_name })
    }
    return answer(c, null, '导入成功')
  })

  front.delete('/user/private/map/tag/delete', async (c) => {
    removeContactTags(c.var.world, memberOf(c), idsOf((await bodyOf(c)).ids))
    return answer(c, null, '删除成功')
  })
}
