/*
 * Checks that pictures in HTML, element lists and map markers get their resolved address, and that
 * the rest comes back untouched. One HEIC address and its JPG form serve as input and expected
 * output throughout. For HTML the cases also cover odd quoting, addresses that hold quotes, and
 * very long broken markup. For lists and markers the identity of the objects matters as much as
 * their content.
 */
import { describe, expect, it, vi } from 'vitest'
import { resolveIconPaths, resolveRichTextImages } from './contentImages'

// The storage domain is fixed to the one in the address below, which makes that address count as
// object storage.
vi.mock('@/settings', () => ({ settings: { storageDomain: 'storage.example' } }))

const heic = 'https://media.oss-cn-north.storage.example/a.heic'
const resolved = `${heic}?x-oss-process=image/format,jpg`

describe('resolveRichTextImages of HTML', () => {
  // An unquoted source gains double quotes, while others keep theirs. In the encoded query &AMP;
  // is decoded before the address is resolved, and each & is then written back as &amp;.
  it.each([
    ['double quotes', `<p><img alt="a" src="${heic}">`, `<p><img alt="a" src="${resolved}">`],
    ['single quotes', `<IMG DATA-SRC = '${heic}'/>`, `<IMG DATA-SRC = '${resolved}'/>`],
    ['no quotes', `<img src=${heic} width=9>`, `<img src="${resolved}" width=9>`],
    ['no space before it', `<img alt="a"src="${heic}">`, `<img alt="a"src="${resolved}">`],
    [
      'an encoded query',
      `<img original-src="${heic}?a=1&AMP;b=2">`,
      `<img original-src="${heic}?a=1&amp;b=2&amp;x-oss-process=image/format,jpg">`,
    ],
    [
      'an address behind a text that looks like one',
      `<img alt="1 > 0 src=${heic}" src="${heic}">`,
      `<img alt="1 > 0 src=${heic}" src="${resolved}">`,
    ],
  ])('resolves a source with %s', (_, html, expected) => {
    expect(resolveRichTextImages(html)).toBe(expected)
  })

  // A source that needs no change is returned as written, so its bare & isn't encoded. Titles,
  // links and tags that merely begin with "img" are passed over.
  it.each([
    `<img src='/a.png?b&c' title="${heic}">`,
    `<a src="${heic}">src="${heic}"</a>`,
    `<imgs src="${heic}">`,
  ])('leaves %s as it is', (html) => {
    expect(resolveRichTextImages(html)).toBe(html)
  })

  it.each(['"', "'"])('keeps an address from ending its attribute with %s', (quote) => {
    // encodeURIComponent leaves a single quote as it is, so that one is encoded by hand.
    const step = encodeURIComponent(`${quote} onerror=${quote}`).replaceAll("'", '%27')
    const source = `${heic}?x-oss-process=image/${step}`
    const html = resolveRichTextImages(`<img src=${quote}${source}${quote}>`)
    // A real parser decides here: if a quote ended the attribute early, onerror would turn up as a
    // second attribute name.
    const picture = new DOMParser().parseFromString(html, 'text/html').querySelector('img')
    expect(picture?.getAttributeNames()).toEqual(['src'])
    expect(picture?.getAttribute('src')).toContain(`${quote} onerror=`)
  })

  it.each(['<img ', '<img "', 'a'])('is not held up by endless %j', (broken) => {
    // The odd count leaves the last quote of the second case unclosed. A pattern that went back
    // over the text for every start would take time growing with the square of its length.
    const html = `<img ${broken.repeat(100_001)}`
    const start = performance.now()
    expect(resolveRichTextImages(html)).toBe(html)
    expect(performance.now() - start).toBeLessThan(2000)
  })

  it('gives an empty text for absent content', () => {
    expect(resolveRichTextImages(null)).toBe('')
    expect(resolveRichTextImages(undefined)).toBe('')
  })
})

it('resolves the pictures in a list of elements and copies only what changed', () => {
  const still = { name: 'p', children: [{ name: 'img', attrs: { src: '/a.png' } }] }
  const nodes = [still, { name: 'p', children: [{ name: 'img', attrs: { src: heic, alt: heic } }] }]
  const result = resolveRichTextImages(nodes)
  expect(result).toEqual([
    still,
    { name: 'p', children: [{ name: 'img', attrs: { src: resolved, alt: heic } }] },
  ])
  // toBe compares identity: an untouched element stays the same object, and a second pass over
  // resolved content returns the very same list.
  expect(result[0]).toBe(still)
  expect(resolveRichTextImages(result)).toBe(result)
})

it('resolves the icons of markers and copies only what changed', () => {
  const still = { id: 1, iconPath: '/pin.png' }
  // The icon stands both on the marker and in its options, and both must change while the width
  // beside it survives.
  const markers = [still, { id: 2, iconPath: heic, options: { iconPath: heic, width: 9 } }]
  const result = resolveIconPaths(markers)
  expect(result).toEqual([
    still,
    { id: 2, iconPath: resolved, options: { iconPath: resolved, width: 9 } },
  ])
  expect(result[0]).toBe(still)
  expect(resolveIconPaths(result)).toBe(result)
  expect(resolveIconPaths(undefined)).toBeUndefined()
})
