/*
 * Checks the manifest in two directions: each of its paths needs a file under public, and each
 * picture path found in the text of the app's sources needs an entry.
 */
import { existsSync } from 'node:fs'
import { expect, it } from 'vitest'
import { pictures } from './manifest'

const paths = Object.keys(pictures)

it('has a drawn file for every picture', () => {
  expect(paths.filter((path) => !existsSync(`public${path}`))).toEqual([])
})

it('holds every picture that the app names', () => {
  const sources = import.meta.glob<string>(['../src/**/*.{ts,vue,css}', '!../src/**/*.test.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  })
  // A source without pictures gives null, which must become an empty list.
  const named = Object.values(sources).flatMap(
    (source) => source.match(/(\/pages\w+)?\/static\/[^'"`\s]+\.(png|svg|jpg)/g) ?? [],
  )
  // Without this, a glob that finds nothing would let the next check pass on an empty list.
  expect(named.length).toBeGreaterThan(0)
  expect(named.filter((name) => !paths.some((path) => fits(path, name)))).toEqual([])
})

/** A name can hold a placeholder, as in `/static/tab-${name}.png`. */
function fits(path: string, name: string): boolean {
  // The greedy pattern cuts from the first placeholder's start to the last closing brace, so
  // /static/tab-${name}.png leaves "/static/tab-" and ".png". A name without a placeholder leaves
  // no end and must match exactly.
  const [start = '', end] = name.split(/\$\{.*\}/)
  return end === undefined ? path === name : path.startsWith(start) && path.endsWith(end)
}
