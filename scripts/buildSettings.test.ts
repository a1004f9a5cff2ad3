/*
 * Checks that the build stops with a telling message at a setting that is missing or misshapen,
 * and only warns where a single feature would fail.
 */
import { expect, it } from 'vitest'
import { checkBuildSettings } from './buildSettings'

/**
 * Enough to pass without an error; each case below replaces or adds one setting.
 */
const needed = { VITE_SERVER_ORIGIN: 'https://api.example.com', VITE_SIGNING_KEY: 'key' }

it.each([
  ['no server', { VITE_SERVER_ORIGIN: '' }, 'Set VITE_SERVER_ORIGIN'],
  ['no signing key', { VITE_SIGNING_KEY: '' }, 'Set VITE_SIGNING_KEY'],
  ['a server without https', { VITE_CHAT_ORIGIN: 'http://a.example' }, 'VITE_CHAT_ORIGIN is "http://a.example"'],
  ['a path behind an origin', { VITE_SHARE_ORIGIN: 'https://a.example/' }, 'without a path'],
  ['no address', { VITE_SERVER_ORIGIN: 'api.example' }, 'an https address'],
  ['a slash behind the bot platform', { VITE_BOT_API_BASE: 'https://a.example/' }, 'without a slash'],
  ['an address as the storage', { VITE_STORAGE_DOMAIN: 'https://a.example' }, 'a domain alone'],
  ['unknown coordinates', { VITE_MAP_TILES_SYSTEM: 'WGS84' }, '"wgs84" or "gcj02"'],
])('refuses to build for a real server with %s', (_, settings, message) => {
  // toThrow looks for the text anywhere in the error, so a case needs only a fragment.
  expect(() => checkBuildSettings({ ...needed, ...settings })).toThrow(message)
})

it('names what fails for want of a setting', () => {
  const warnings = checkBuildSettings({ ...needed, VITE_STORAGE_DOMAIN: 'storage.example' })
  expect(warnings).toContain('VITE_BOT_API_BASE is not set. Without it fails: the AI assistant.')
  // Joined, as toContain on a list would only find a whole sentence.
  expect(warnings.join()).not.toContain('VITE_STORAGE_DOMAIN')
})
