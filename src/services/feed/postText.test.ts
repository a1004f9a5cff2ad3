import { expect, it } from 'vitest'
import { writePost } from './postText'

const link = (topic: string) => `<a style="color: #007AFF;" href="${topic}">${topic}</a>`

it.each<[name: string, text: string, content: string, topics?: string[]]>([
  ['lines', '早安\n\n各位 ', '<p>早安</p><p><br></p><p>各位</p>'],
  ['blanks only', ' \n\n ', ''],
  ['an indented first line', '\n　　早安', '<p>　　早安</p>'],
  ['markup', '原价<500元>包邮 &amp;', '<p>原价&lt;500元&gt;包邮 &amp;amp;</p>'],
  ['a topic', '看#话题#了', `<p>看${link('#话题#')}了</p>`, ['#话题#']],
  [
    'full-width marks',
    '＃话题＃ 与 ＃活动#',
    `<p>${link('＃话题＃')} 与 ${link('＃活动#')}</p>`,
    ['＃话题＃', '＃活动#'],
  ],
  ['no name', '##', `<p>${link('##')}</p>`, ['##']],
  [
    'hostile topics',
    '#a" onclick="b<c&d#',
    '<p><a style="color: #007AFF;" href="#a&quot; onclick=&quot;b&lt;c&amp;d#">#a" onclick="b&lt;c&amp;d#</a></p>',
    ['#a" onclick="b<c&d#'],
  ],
  ['single marks', 'C# 入门\nF# 入门', '<p>C# 入门</p><p>F# 入门</p>'],
  ['a single mark that begins no name', 'C# 入门', '<p>C# 入门</p>'],
  ['single marks that add up', '#甲\n#乙', '<p>#甲</p><p>#乙</p>'],
  ['an open topic', '早 #话题 \n再见', `<p>早 ${link('#话题#')}</p><p>再见</p>`, ['#话题#']],
  [
    'an open topic before a closed one',
    '#甲\n#乙#',
    `<p>${link('#甲#')}</p><p>${link('#乙#')}</p>`,
    ['#甲#', '#乙#'],
  ],
  ['an open mark at the end', '#甲# #', `<p>${link('#甲#')} #</p>`, ['#甲#']],
  ['a mark in an address', 'https://a.example/#/goods?id=1 好', '<p>https://a.example/#/goods?id=1 好</p>'],
  [
    'an open topic before an address',
    '#新品 见 https://a.example/#/goods?id=1',
    `<p>${link('#新品 见#')} https://a.example/#/goods?id=1</p>`,
    ['#新品 见#'],
  ],
  ['an open mark at an address', '#https://a.example/#/goods', '<p>#https://a.example/#/goods</p>'],
  ['a topic behind an address', 'https://a.example#话题#', `<p>https://a.example${link('#话题#')}</p>`, ['#话题#']],
  ['an open full-width mark', '＃话题', '<p>＃话题</p>'],
])('writes %s', (_, text, content, topics = []) => {
  expect(writePost(text)).toEqual({ content, topics })
})
