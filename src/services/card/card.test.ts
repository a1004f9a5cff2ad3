/*
 * Checks what a shared card turns into: its normalized record, the texts and pictures taken from
 * it, the links that hand it on and the line that is logged about it. Most checks are tables of
 * input and expected output. Where a code is created, requestClient.post is replaced, so no
 * request leaves the test and the recorded call shows the body that would be sent. The log line is
 * caught in the same way through console.info.
 */
import { describe, expect, it, vi } from 'vitest'
import { cardAvatarUrl } from './avatar'
import { cardSharePath, createCardShareCode } from './api'
import { normalizeIndependentCard } from './independentCard'
import { logCardShare } from './log'
import type { CardEntries, IndependentCard } from './records'
import { buildCardShareUrl, cardKeySharePath, shareCoverUrl } from './share'
import { cardIndustryText, cardMobileText, offersEntry } from './texts'
import { requestClient, type ApiResult } from '@/services/request/client'

/**
 * The host has to count as object storage, or cardAvatarUrl hands the address to userAvatar before
 * it looks for a resize.
 */
const storage = 'https://media.oss-cn-north.storage.example'
const answerWith = (data: unknown) => async <T>() => ({ code: 200, data }) as ApiResult<T>

describe('a card that a code opens', () => {
  // Empty is not the same as absent: a null mobile in the nested card wins over '1' outside it and
  // becomes '', and an empty cover in the answer keeps the person's 'a' from showing.
  it.each<[string, IndependentCard, object]>([
    ['the answer itself', { user_id: 7, mobile: '1' }, { id: 7, mobile: '1', is_show_mobile: 1, entries: [] }],
    ['a record in it', { user_id: 7, user: { id: 8, name: '林' } }, { id: 8, name: '林', card_module: 'independent' }],
    ['an empty number', { mobile: '1', card: { id: 8, mobile: null } }, { mobile: '' }],
    ['no cover though the person has one', { card_img_url: '', card: { card_img_url: 'a' } }, { card_img_url: '' }],
    ['the cover of the person', { card: { card_img_url: 'a' } }, { card_img_url: 'a' }],
    ['the company beside the person', { company: { scope: 'a' }, card: { company: { scope: 'b' } } }, { company: { scope: 'a' } }],
  ])('is read from %s', (_, answer, card) => {
    expect(normalizeIndependentCard(answer)).toMatchObject(card)
  })

  // In a list, the first filled name of a row decides, so key 'other' hides name 'nearby'.
  // Likewise enabled 0 beats value 1, and a row without a switch counts as on.
  it.each<[CardEntries | null, boolean]>([
    [{ nearby_map: 1 }, true],
    [{ nearby_map: '0', nearby: null }, false],
    [['around_map'], true],
    [[{ type: 'nearby' }], true],
    [[{ key: 'nearby', enabled: 0, value: 1 }], false],
    [[{ key: 'other', name: 'nearby' }, 'ai_map'], false],
    [[], false],
    [null, false],
  ])('offers the map around it by %j: %s', (entries, isOffered) => {
    expect(offersEntry(entries, 'nearby')).toBe(isOffered)
  })
})

it.each([
  [{ mobile: ' 138 ', is_show_mobile: 1 }, {}, '138'],
  [{ mobile: '138', is_show_mobile: '0' }, {}, '用户已隐藏'],
  [{ mobile: '138', is_show_mobile: false }, { fromShareCode: true }, '138'],
  [{ mobile: null }, {}, ''],
])('shows the number of %o with %o as "%s"', (card, options, text) => {
  expect(cardMobileText(card, options)).toBe(text)
})

it.each([
  [{ user_tag: [{ tag: { tag_name: '茶' } }, { name: '酒' }, {}], user_tag_str: 'x' }, '茶/酒'],
  [{ user_tag: [], user_tag_str: 'x', company: { industry_name: 'y' } }, 'x'],
  [{ company: { industry_name: 'y' } }, 'y'],
])('names the industry of %o', (card, text) => {
  expect(cardIndustryText(card)).toBe(text)
})

// Only a resize is taken off, whether written plainly or percent-encoded. Other processing such as
// a format stays, and so does a resize in a signed address.
it.each([
  [`${storage}/a.png?x-oss-process=image/resize,w_90&v=1`, `${storage}/a.png?v=1`],
  [`${storage}/a.png?x-oss-process=image%2Fresize%2Cw_90`, `${storage}/a.png`],
  [`${storage}/a.png?x-oss-process=image/resize,w_90&Signature=b`, `${storage}/a.png?x-oss-process=image/resize,w_90&Signature=b`],
  [`${storage}/a.png?x-oss-process=image/format,jpg`, `${storage}/a.png?x-oss-process=image/format,jpg`],
  [' https://elsewhere.example/a.png ', 'https://elsewhere.example/a.png'],
])('shows the picture %s in full', (icon, url) => {
  expect(cardAvatarUrl({ icon })).toBe(url)
})

describe('handing a card on', () => {
  it('goes by a code or by the key of its owner', () => {
    expect(cardSharePath('a+b')).toBe('/pagesUser/card/myCard?share_code=a%2Bb')
    expect(cardKeySharePath('MQ==')).toBe('/pagesUser/card/myCard?id=MQ%3D%3D&type=share')
    const base = 'https://share.example/#/'
    expect(buildCardShareUrl(base, { shareCode: 'a+b', cardId: 'MQ==' })).toBe(`${base}?type=card&share_code=a%2Bb`)
    expect(buildCardShareUrl(base, { cardId: 'MQ==' })).toBe(`${base}?type=card&id=MQ%3D%3D`)
    expect(() => buildCardShareUrl(base, {})).toThrow('名片信息无效，请重新打开')
  })

  it.each([
    [{ share_code: ' a ' }, 'a'],
    [{ code: 12 }, '12'],
  ])('takes the code from %o', async (data, code) => {
    const post = vi.spyOn(requestClient, 'post').mockImplementation(answerWith(data))
    await expect(createCardShareCode({ card_img_url: 'b', expire_days: 3 } as object)).resolves.toBe(code)
    // The caller's 3 loses, because the body is spread before expire_days: 0 is written.
    expect(post.mock.lastCall?.[1]).toEqual({ card_img_url: 'b', expire_days: 0 })
  })

  // A blank is truthy, so it is picked as the code and turns out empty only after the trim.
  it('fails without a code', async () => {
    vi.spyOn(requestClient, 'post').mockImplementation(answerWith({ share_code: ' ' }))
    await expect(createCardShareCode()).rejects.toThrow('未获取到名片分享码')
  })

  it('shows the first picture that others can load', () => {
    expect(shareCoverUrl('', 'http://tmp/a.png', `${storage}/a.png?version=009`)).toBe(
      `${storage}/a.png?version=009&x-oss-process=image/resize,m_lfit,w_500,h_400`,
    )
    expect(shareCoverUrl(null, undefined)).toBe('')
  })
})

// The code may stand as a JSON field, in a path or inside an encoded address. The escape %2F
// belongs to the code and must not end the match; if it did, the 9 behind it would be left in the
// line.
it.each([
  [{ share_code: 'k1d%2F9', type: 'share' }],
  [{ path: '/pagesUser/card/myCard?share_code=k1d%2F9&type=share' }],
  [{ webUrl: `https://a.example/?url=${encodeURIComponent('/myCard?share_code=k1d9&type=share')}` }],
])('logs no code that shows a hidden number: %o', (data) => {
  const info = vi.spyOn(console, 'info').mockImplementation(() => {})
  logCardShare('page.enter', data)
  const line = info.mock.lastCall!.join(' ')
  expect(line).toContain('[card-share] page.enter')
  expect(line).toMatch(/share_code.*\[redacted\].*share/)
  expect(line).not.toMatch(/k1d|9/)
})
