import { expect, it } from 'vitest'
import { checkBuildSettings } from './buildSettings'

const needed = { VITE_SERVER_ORIGIN: 'https://api.example.com', VITE_SIGNING_KEY: 'key' }

it.each([
  ['a server without https', { VITE_SERVER_ORIGIN: 'http://api.example.com' }, 'Set VITE_SERVER_ORIGIN'],
  ['no signing key', { VITE_SIGNING_KEY: '' }, 'Set VITE_SIGNING_KEY'],
  ['a path behind an origin', { VITE_SHARE_ORIGIN: 'https://a.example/' }, '"https://a.example"'],
  ['no address', { VITE_CHAT_ORIGIN: 'chat.example' }, 'VITE_CHAT_ORIGIN is "chat.example"'],
])('refuses to build for a real server with %s', (_, settings, message) => {
  expect(() => checkBuildSettings({ ...needed, ...settings })).toThrow(message)
})

it('names what fails for want of a setting', () => {
  const warnings = checkBuildSettings({ ...needed, VITE_STORAGE_DOMAIN: 'storage.example' })
  expect(warnings).toContain('VITE_BOT_API_BASE is not set. Without it fails: the AI assistant.')
  expect(warnings.join()).not.toContain('VITE_STORAGE_DOMAIN')
})
