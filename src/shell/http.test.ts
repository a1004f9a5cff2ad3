// @vitest-environment node
import { expect, it, vi } from 'vitest'
import { sendRequest, type HttpRequest } from './http'

function serve(answer: () => Promise<Response>) {
  const fetch = vi.fn((_url: string, _init: RequestInit) => answer())
  vi.stubGlobal('fetch', fetch)
  return fetch
}

/** Like a server that never answers. */
const unanswered = (_url: string, { signal }: RequestInit) =>
  new Promise<Response>((_resolve, reject) => {
    signal!.addEventListener('abort', () => reject(signal!.reason))
  })

it.each<[string, HttpRequest, string, unknown]>([
  ['the query of a GET', { url: '/x', data: { a: '1 &2', b: '' } }, '/x?a=1+%262&b=', undefined],
  ['a query after the one in the address', { url: '/x?y=1', data: { a: 2 } }, '/x?y=1&a=2', undefined],
  ['a record', { url: '/x', method: 'POST', data: { a: [1] } }, '/x', '{"a":[1]}'],
  ['a text', { url: '/x', method: 'POST', data: 'a=1' }, '/x', 'a=1'],
  ['no body', { url: '/x', method: 'DELETE' }, '/x', undefined],
])('sends %s', async (_name, request, url, body) => {
  const fetch = serve(async () => new Response('{}'))
  await sendRequest(request)
  expect(fetch).toHaveBeenCalledWith(url, expect.objectContaining({ body }))
})

it('sends a form as it is', async () => {
  const fetch = serve(async () => new Response('{}'))
  const form = new FormData()
  await sendRequest({ url: '/x', method: 'POST', data: form })
  expect(fetch.mock.calls[0]![1].body).toBe(form)
})

it('takes every status as an answer and reads JSON where it is JSON', async () => {
  serve(async () => new Response('{"code":7}', { status: 500, headers: { ETag: 'a' } }))
  const answer = { statusCode: 500, headers: expect.objectContaining({ etag: 'a' }) }
  expect(await sendRequest({ url: '/x' })).toEqual({ ...answer, data: { code: 7 } })
  expect(await sendRequest({ url: '/x', responseType: 'text' })).toEqual({
    ...answer,
    data: '{"code":7}',
  })

  serve(async () => new Response('<html>', { status: 502 }))
  expect(await sendRequest({ url: '/x' })).toMatchObject({ statusCode: 502, data: '<html>' })
})

it.each(['<html>', '{"code":200,"da'])('takes %j for no answer where JSON is due', async (text) => {
  serve(async () => new Response(text))
  await expect(sendRequest({ url: '/x' })).rejects.toMatchObject({ errMsg: 'request:fail no JSON' })
  expect(await sendRequest({ url: '/x', responseType: 'text' })).toMatchObject({ data: text })

  serve(async () => new Response(''))
  expect(await sendRequest({ url: '/x' })).toMatchObject({ data: '' })
})

it('says why no answer came', async () => {
  vi.stubGlobal('fetch', unanswered)
  await expect(sendRequest({ url: '/x', timeout: 1 })).rejects.toMatchObject({
    message: expect.stringContaining('超时'),
    errMsg: 'request:fail timeout',
  })

  const caller = new AbortController()
  const answer = sendRequest({ url: '/x' }, caller.signal)
  caller.abort()
  await expect(answer).rejects.toMatchObject({ errMsg: 'request:fail abort' })
})
