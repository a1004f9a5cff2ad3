import type { HttpAnswer, HttpRequest } from '@/shell/http'

/** What the server says to the calls of a path: fields of the answer's body. */
export type Answers = Record<string, (request: HttpRequest) => unknown>

/**
 * Stands in for the phone's requests; calls that nobody answers succeed with no data:
 *
 *     vi.mocked(sendRequest).mockImplementation(serverWith({ '/v2/user/detail': () => ({ data }) }))
 */
export function serverWith(answers: Answers) {
  return async (request: HttpRequest): Promise<HttpAnswer> => {
    const body = await answers[request.url.replace(/^.*\/front/, '')]?.(request)
    return { statusCode: 200, headers: {}, data: { code: 200, data: null, ...(body as object) } }
  }
}
