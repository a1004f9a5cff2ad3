import QRCode from 'qrcode'
import { answer, type Backend } from './context'
import { bodyOf, textOf } from './fields'

/** In place of WeChat's codes, which open pages of the app there: whoever scans one comes to the page in a browser. */
export function codesApi(front: Backend): void {
  front.post('/wx/img', async (c) => {
    const page = new URL(`/#${textOf((await bodyOf(c)).path)}`, c.req.url)
    const picture = await QRCode.toBuffer(page.href, { width: 600 })
    return answer(c, picture.toString('base64'))
  })
}
