/*
 * Builds five small SVG illustrations as plain strings, drawn in a space 750 wide and 380 high.
 * The helpers return markup for labels, buttons, map pins and the like, and each picture joins
 * such pieces in order, so whatever comes later lies on top. The pictures are put together once,
 * when the module loads, and collected in one exported list.
 */
import { circle, gradient, group, line, move, path, rect, text } from '../svg'

/** Parts of the app's own screens, as the help centre explains them. */

const colors = { brand: '#1953A4', pale: '#E8F0FF', text: '#202020', second: '#5C667A', line: '#E6E8EE', page: '#F0F1F5' }

/**
 * The look is spread last, so a caller can replace the size and colour set here.
 */
const label = (words: string, x: number, y: number, look: Partial<Parameters<typeof text>[1]> = {}) =>
  text(words, { x, y, size: 26, color: colors.text, ...look })

const centered = { centered: true }

/** The finger's place. */
const tap = (x: number, y: number) =>
  group(circle(x, y, 44, '#F0713A'), 'opacity=".22"') + circle(x, y, 20, '#F0713A') + circle(x, y, 8, '#FFFFFF')

const onGround = (...parts: string[]) =>
  gradient('ground', ['#DCE8FC', '#F1F5FD']) + rect(0, 0, 750, 380, 'url(#ground)') + parts.join('')

/**
 * The card runs from y 36 to 380, so its lower edge meets the end of the ground.
 */
const screen = (...parts: string[]) => rect(95, 36, 560, 344, '#FFFFFF', 28) + parts.join('')

/**
 * A radius of 32, half the height, makes the ends fully round.
 */
const button = (words: string, x: number, y: number, width: number, isMain = true) =>
  rect(x, y, width, 64, isMain ? colors.brand : colors.pale, 32) +
  label(words, x + width / 2, y + 41, { color: isMain ? '#FFFFFF' : colors.brand, bold: true, ...centered })

const person = (x: number, y: number, color: string) =>
  circle(x, y, 34, color) +
  circle(x, y - 8, 12, '#FFFFFF') +
  path(`M${x - 21} ${y + 20}q21-32 42 0q-21 16-42 0z`, '#FFFFFF')

/**
 * The tail comes first: its flat top at y + 28 disappears under the disc, which reaches down to y
 * + 34.
 */
const pin = (x: number, y: number, color: string, name: string) =>
  path(`M${x - 12} ${y + 28}h24l-12 20z`, color) +
  person(x, y, color) +
  rect(x - 44, y + 54, 88, 32, '#FFFFFF', 16) +
  label(name, x, y + 77, { size: 20, ...centered })

/**
 * The bar of 64 from x 155 centres on 187, the middle of the first tab: 135 plus half of four
 * characters at 26.
 */
const waysToAdd = screen(
  ...['上传名片', '粘贴文字', '表格批量导入'].map((words, index) =>
    label(words, 135 + [0, 150, 300][index]!, 100, { bold: !index, color: index ? colors.second : colors.text }),
  ),
  rect(155, 114, 64, 6, colors.brand, 3),
  rect(135, 146, 480, 130, colors.pale, 20),
  rect(205, 172, 124, 78, '#FFFFFF', 10),
  circle(235, 202, 14, '#9DB9E8'),
  line('M262 196h48M262 214h34M222 234h88', '#9DB9E8', 6),
  label('选择名片图片上传', 355, 220, { color: colors.brand }),
  button('AI识别', 135, 298, 480),
  tap(500, 330),
)

/**
 * The last row starts at 116 + 2 * 82 = 280 and is 68 high, so the finger at y 314 rests on its
 * middle.
 */
const visibility = screen(
  label('是否显示电话号码', 375, 92, { bold: true, ...centered }),
  ...['隐藏', '全部展示', '仅认证用户'].map((words, index) =>
    move(
      0,
      116 + index * 82,
      rect(135, 0, 480, 68, index === 2 ? colors.pale : colors.page, 16) +
        label(words, 375, 43, { color: index === 2 ? colors.brand : colors.second, bold: index === 2, ...centered }),
    ),
  ),
  tap(540, 314),
)

const privateMap = screen(
  rect(95, 36, 560, 344, '#EEF2EA', 28),
  line('M106 150H644M106 290H644M230 47V400M480 47V400', '#FFFFFF', 22),
  path('M95 330q180-60 560 10v40H95z', '#A9D4EC'),
  rect(125, 60, 100, 48, colors.brand, 24),
  label('客户', 175, 93, { size: 24, color: '#FFFFFF', ...centered }),
  rect(239, 60, 120, 48, '#FFFFFF', 24),
  label('供应商', 299, 93, { size: 24, color: colors.second, ...centered }),
  pin(240, 190, '#537EE6', '老陈'),
  pin(420, 150, '#12A579', '林姐'),
  pin(560, 220, '#F0713A', '阿杰'),
)

/**
 * This one brings its own ground and must not be wrapped again below. The line precedes the discs,
 * which cover its ends.
 */
const certification = onGround(
  line('M175 150H575', '#9DB9E8', 6),
  ...['完善资料', '寻找证明人', '完成认证'].map((words, index) =>
    move(
      175 + index * 200,
      150,
      circle(0, 0, 46, index < 2 ? colors.brand : '#12A579') +
        label(index < 2 ? String(index + 1) : '✓', 0, 13, { size: 36, bold: true, color: '#FFFFFF', ...centered }) +
        label(words, 0, 96, { bold: true, ...centered }),
    ),
  ),
  label('没有引荐人时，也可以上传证明资料', 375, 320, { size: 24, color: colors.second, ...centered }),
)

const bubble = (words: string, y: number, isMine: boolean) => {
  // One em of 26 for each character plus 24 of padding on both sides. This fits full-width Chinese
  // text; Latin letters would leave the bubble too wide.
  const width = words.length * 26 + 48
  // Own messages end at x 615 whatever their length: ten characters give a width of 308 and a
  // start at 307.
  const x = isMine ? 615 - width : 135
  return rect(x, y, width, 60, isMine ? colors.brand : colors.page, 16) +
    label(words, x + 24, y + 39, { color: isMine ? '#FFFFFF' : colors.text })
}

const greeting = screen(
  bubble('您好，很高兴认识您！', 70, true),
  bubble('看到您做包装，想聊聊合作', 146, true),
  label('打招呼次数有限，双方确认后可继续聊天', 375, 254, { size: 22, color: colors.second, ...centered }),
  button('确认聊天', 205, 288, 340),
  tap(490, 320),
)

export const guides: string[] = [
  onGround(waysToAdd),
  onGround(visibility),
  onGround(privateMap),
  certification,
  onGround(greeting),
]
