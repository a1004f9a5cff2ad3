/*
 * Answers help questions from a fixed set of texts and takes feedback from members. The texts are
 * flattened once, when the module loads, into one numbered list that both the search and the
 * detail call read. The search returns ids and titles alone, and the detail call renders the full
 * text.
 */
import { Refusal } from '../refusal'
import { helpTexts } from '../texts/help'
import { htmlOf } from '../texts/html'
import { answer, memberOf, type Backend } from './context'
import { bodyOf, listOf, pageOf, textOf } from './fields'

/**
 * Ids count on through all categories from 1, so they depend on the order of the texts. With two
 * questions in the first category, the second category starts at 3; a question inserted there
 * later would shift the ids after it.
 */
const questions = Object.entries(helpTexts)
  .flatMap(([category, texts]) => texts.map((text) => ({ category, ...text })))
  .map((question, index) => ({ id: index + 1, ...question }))

const mostPictures = 9

/** Answers to what members ask, and what they have to say about the app. */
export function helpApi(front: Backend): void {
  front.get('/help/list', (c) => {
    const { title = '', is_hot, tag_id } = c.req.query()
    // Tags and questions meet by name: a tag has to be called exactly like its key in `helpTexts`.
    // An unknown `tag_id` leaves this undefined, which matches no question.
    const category = c.var.world.tags.get(tag_id)?.tag_name
    const found = questions.filter(
      (question) =>
        question.title.includes(title) &&
        (is_hot !== '1' || question.isHot) &&
        (!tag_id || question.category === category),
    )
    return answer(c, pageOf(c, found, ({ id, title }) => ({ id, title })))
  })

  front.get('/help/detail/:id', (c) => {
    // Undoes the numbering above: id 1 is index 0. Ids such as `0` or `abc` lead to index -1 or
    // NaN, where an array holds nothing, and are answered with null.
    const question = questions[Number(c.req.param('id')) - 1]
    if (!question) return answer(c, null)
    const { id, title, text } = question
    return answer(c, { id, title, content: htmlOf(text, c.var.world.pictureUrl) })
  })

  front.post('/feedbacks/add', async (c) => {
    memberOf(c)
    const { content, imgs, videos, type } = await bodyOf(c)
    if (!textOf(content)) throw new Refusal('请填写反馈内容')
    // Compared without conversion, so the text `'1'` is refused.
    if (type !== 1 && type !== 2) throw new Refusal('请选择反馈类型')
    // `listOf` makes an empty list of anything that is no array, so a form without pictures or
    // videos passes.
    if (listOf(imgs).length > mostPictures || listOf(videos).length > 1) throw new Refusal('上传的图片或视频太多')
    return answer(c, null, type === 1 ? '感谢您的建议，我们会认真考虑！' : '感谢您的反馈，我们会尽快查明原因！')
  })
}
