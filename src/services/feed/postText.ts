import { toHtml, withoutAddressMarks } from '@/services/values/texts'

/** A part of a written text that names a topic. */
interface WrittenTopic {
  start: number
  end: number
  /** With both marks, such as "#创业#". */
  name: string
}

const closedTopic = /[#＃][^#＃\r\n]*[#＃]/g

/** Each line is looked at by itself: a mark without a partner in it, as in "C# 入门", is a plain character. */
export function topicsIn(text: string): WrittenTopic[] {
  const marked = withoutAddressMarks(text)
  const topics = [...marked.matchAll(closedTopic)].map(({ 0: { length }, index }) => ({
    start: index,
    end: index + length,
    name: text.slice(index, index + length),
  }))
  const open = openTopicIn(marked)
  return open ? [...topics, open].sort((one, other) => one.start - other.start) : topics
}

/**
 * The last topic may lack its closing mark, which the others tell by their number. It reaches to an address, or to
 * the end of its line.
 */
function openTopicIn(text: string): WrittenTopic | undefined {
  const rest = text.replace(closedTopic, (topic) => ' '.repeat(topic.length))
  const isOdd = (rest.match(/[#＃]/g) ?? []).length % 2 === 1
  const start = rest.lastIndexOf('#')
  const written = isOdd && /^#(?!\s)(?:(?!https?:\/\/).)+/.exec(rest.slice(start))?.[0].trimEnd()
  return written ? { start, end: start + written.length, name: `${written}#` } : undefined
}

/** What a member wrote as the server keeps it: a paragraph for each line, and a link for each topic. */
export function writePost(written: string): { content: string; topics: string[] } {
  const text = written.replace(/^\s*\n/, '').trimEnd()
  const topics = topicsIn(text)
  const parts = topics.map(({ start, name }, index) => {
    const before = text.slice(topics[index - 1]?.end ?? 0, start)
    return toHtml(before) + topicLink(name)
  })
  const html = parts.join('') + toHtml(text.slice(topics.at(-1)?.end ?? 0))
  const paragraphs = html.split('\n').map((line) => `<p>${line.trimEnd() || '<br>'}</p>`)
  return { content: text && paragraphs.join(''), topics: topics.map(({ name }) => name) }
}

function topicLink(name: string): string {
  const html = toHtml(name)
  return `<a style="color: #007AFF;" href="${html.replaceAll('"', '&quot;')}">${html}</a>`
}
