import { expect, it, vi } from 'vitest'
import { navigation } from '@/services/navigation'
import { encodeShareId } from '@/services/share/shareIds'
import { showToast } from '@/shell/toast'
import { openQrAction } from './openQrAction'

vi.mock('@/shell/toast')

const friend = '{"version":2,"operate_type":"add_friend","data":{"friend_user_id":"7"}}'
const code = (operate_type: string, data?: unknown) => JSON.stringify({ operate_type, data })

const [addFriend, signIn, join] = [
  '/pagesContacts/index/myFriend/add',
  '/pagesContacts/index/activity/sign',
  '/pagesBranch/index/joinBranch',
]
const wrongCode = ['请扫正确的二维码', 'invalid']

/** What was opened, what was said, and how it ended when that wasn't well. */
async function scanned(text: string, push = async () => {}): Promise<unknown[]> {
  const opened = vi.spyOn(navigation, 'push').mockImplementation(push)
  vi.mocked(showToast).mockClear()
  const failure = await openQrAction(text).then(
    () => [],
    ({ message }) => [message],
  )
  return [...opened.mock.calls.flat(), ...vi.mocked(showToast).mock.calls.map(([toast]) => toast.text), ...failure]
}

it.each<[string, unknown[]]>([
  [friend, [addFriend, { friend_user_id: '7' }]],
  [` ${friend}\n`, [addFriend, { friend_user_id: '7' }]],
  [encodeShareId(friend), [addFriend, { friend_user_id: '7' }]],
  [code('add_friend', { accid: 'tavlo_7' }), [addFriend, { accid: 'tavlo_7' }]],
  [code('add_friend', { id: '0' }), ['缺少用户信息，请刷新后重试']],
  [code('add_friend', { friend_user_id: 0 }), wrongCode],
  [encodeShareId(code('activity_sign', { id: 3, title: '茶会' })), [signIn, { id: 3, title: '茶会' }]],
  [code('activity_sign', { title: '茶会' }), wrongCode],
  [code('add_branch', { branch_id: 5 }), [join, { branch_id: 5 }]],
  [code('add_branch', { id: 5 }), wrongCode],
  [code('add_branch'), wrongCode],
  [code('pay', { id: 5 }), wrongCode],
  ...['', 'https://tavlo.example/?id=7', 'null', '7', `[${friend}]`, encodeShareId('7')].map(
    (text): [string, string[]] => [text, wrongCode],
  ),
])('%s', async (text, outcome) => {
  expect(await scanned(text)).toEqual(outcome)
})

it('tells why the page of a friend does not open, and leaves others to whoever opens pages', async () => {
  const push = () => Promise.reject(new Error('页面打开失败'))
  expect((await scanned(friend, push)).slice(2)).toEqual(['页面打开失败'])
  await expect(openQrAction(code('add_branch', { branch_id: 5 }))).rejects.toThrow('页面打开失败')
})
