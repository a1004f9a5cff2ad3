import { faker } from '@faker-js/faker/locale/zh_CN'
import { addComment, toggleLike, type Comment, type Content } from '../content'
import { isCertified, memberCalled, type Company } from '../member'
import { hour, timeText } from '../time'
import type { World } from '../world'
import { posts, type Post } from './posts'

export function seedFeed(world: World): void {
  for (const post of posts.toReversed()) {
    const content = world.contents.add(contentOf(world, post))
    seedComments(world, content, post)
    const readers = faker.helpers.arrayElements(world.members.all(), { min: 0, max: 24 })
    for (const reader of readers) toggleLike(world, reader, 'content', content.id)
  }
}

function contentOf(world: World, post: Post): Omit<Content, 'id'> {
  const author = post.by ? memberCalled(world, post.by) : undefined
  return {
    data_type: 'dynamic',
    user_id: author?.id,
    operation_user_id: author ? undefined : world.accounts.all()[0]?.id,
    title: '',
    content: post.text.replaceAll('\n', '<br>'),
    imgs: (post.pictures ?? []).map(world.pictureUrl),
    videos: [],
    tag_ids: world.tags
      .where(({ type, tag_name }) => type === 2 && tag_name === post.tag)
      .map(({ id }) => id),
    topics: post.text.match(/#[^#\n]+#/g) ?? [],
    locations: post.located && author ? locationOf(author.company) : null,
    is_top: post.pinned ? 1 : 0,
    view: faker.number.int({ min: 20, max: 900 }),
    created_at: timeText(world.now() - post.hoursAgo * hour),
  }
}

function locationOf({ province, city, address, latitude, longitude }: Company) {
  return { province, city, address, latitude, longitude }
}

function seedComments(world: World, content: Content, post: Post): void {
  const age = post.hoursAgo * hour
  let count = 0
  const write = (handle: string, text: string, answered?: Comment) => {
    const comment = addComment(world, memberCalled(world, handle), content, text, answered)
    count += 1
    comment.created_at = timeText(world.now() - age + (count * age) / 60)
    return comment
  }
  for (const [handle, text, answers = []] of post.comments ?? []) {
    const comment = write(handle, text)
    for (const [answering, answer] of answers) write(answering, answer, comment)
  }
  if (!post.introductions) return
  for (const { handle, company } of world.members.where(isCertified)) {
    write(handle, `${company.company_name}，${company.scope}`)
  }
}
