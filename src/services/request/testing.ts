import type { HttpAnswer, HttpRequest } from '@/shell/http'

/** What the server says to the calls of a path: fields of the answer's body, and its HTTP status if it isn't 200. */
export type Answers = Record<string, (request: HttpRequest) => unknown>

/**
 * Stands in for the phone's requests; calls that nobody answers succeed with no data:
 *
 *     vi.mocked(sendRequest).mockImplementation(serverWith({ '/v2/user/detail': () => ({ data }) }))
 */
export function serverWith(answers: Answers) {
  return async (request: HttpRequest): Promise<HttpAnswer> => {
    const answer = await answers[request.url.replace(/^.*\/front/, '')]?.(request)
    const { statusCode = 200, ...body } = { ...(answer as { statusCode?: number }) }
    return { statusCode, headers: {}, data: { code: 200, data: null, ...body } }
  }
}

/** The call may have done its work, but its answer never came. */
export const answerLost = () => ({ statusCode: 502, code: 502 })
