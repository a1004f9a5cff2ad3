/*
 * Sends HTML through parseHtml and writtenNodes and compares what htmlOf makes of the result, so
 * each row shows which markup survives and which is reduced to its text. The last two tests leave
 * that path: one hands over a node that no parser made, the other reads the parsed nodes with
 * textOf.
 */
import { expect, it } from 'vitest'
import { htmlOf, parseHtml, textOf, writtenNodes } from './nodes'

const mention = '<span class="nickname" user_id="a">@张三</span>'
const picture = '<img src="https://a.example/b.png" width="40" height="30">'
const link = '<a href="https://a.example/?b=1&amp;c=2">看</a>'

it.each([
  ['what members write', `早${mention}<br>${picture}${link}`, `早${mention}<br>${picture}${link}`],
  ['lines, however they are made', '一\n二<div>三</div><div><br></div><p>四<br></p>', '一<br>二<br>三<br><br>四'],
  ['markup that was typed', '1 &lt; 2 &lt;b&gt;', '1 &lt; 2 &lt;b&gt;'],
  ['other elements', '<b onclick="steal()">粗</b><form><button>钮</button></form><svg onload="steal()">图</svg>', '粗钮图'],
  ['scripts', '<script>steal()</script>', 'steal()'],
  ['handlers and styles', '<img src="x" onerror="steal()" style="position:fixed">', '<img src="x">'],
  ['other links', '<a href="javascript:steal()">看</a>', '看'],
  ['a disguised mention', `<span class="nickname" user_id="a" onfocus="steal()"><img src="x">@李四</span>`, '<span class="nickname" user_id="a">@李四</span>'],
])('keeps of %s what can be written', (_, html, expected) => {
  expect(htmlOf(writtenNodes(parseHtml(html)))).toBe(expected)
})

// The name isn't exactly "img", so only the child's text is kept and makeNode never gets the
// forged name. innerHTML then escapes the angle brackets.
it('takes nothing from a message that names an element of its own making', () => {
  const nodes = writtenNodes([{ name: 'img src=x onerror=steal()', children: [{ type: 'text', text: '"<b>' }] }])
  expect(htmlOf(nodes)).toBe('"&lt;b&gt;')
})

it('reads as it looks', () => {
  expect(textOf(parseHtml(`早${mention}<br>${picture}安`))).toBe('早@张三\n安')
})
