import { withTimeout } from '@/services/timeLimit'
import { drawPicture, fillBox, loadPicture, pageFonts } from '@/shell/canvas'

/** Invites people to a branch: its picture over the code by which they ask to join. All lengths are pixels. */
const poster = { width: 694, height: 910 }
const heroBox = { x: 47, y: 38, width: 600, height: 300 }
const codeBox = { x: 147, y: 372, width: 400, height: 400 }
const caption = { x: 347, y: 826 }
const longestWait = 15_000

export const invitationText = '扫码申请加入分会'

/** Answers the path of a JPEG. Fails when a picture can't be read: without its code a poster leads nowhere. */
export function drawInvitation(hero: string, code: string): Promise<string> {
  return withTimeout(() => draw(hero, code), '海报生成超时，请重试', longestWait)
}

async function draw(hero: string, code: string): Promise<string> {
  const [heroPicture, codePicture] = await Promise.all([loadPicture(hero), loadPicture(code)])
  return drawPicture(
    poster.width,
    poster.height,
    (context) => {
      context.fillStyle = '#f4f4f4'
      context.fillRect(0, 0, poster.width, poster.height)
      fillBox(context, heroPicture, heroBox)
      fillBox(context, codePicture, codeBox)
      Object.assign(context, { fillStyle: '#3d3d3d', font: `26px ${pageFonts()}`, textAlign: 'center' })
      context.fillText(invitationText, caption.x, caption.y)
    },
    'jpeg',
  )
}
