/*
 * Runs `socketUpgrades` on a real HTTP server and connects to it with WebSocket clients. `listen`
 * starts a fresh server for each test; a socket on `/echo` gets back its world, token and text,
 * while `/other` is answered by a second upgrade listener.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, it, onTestFinished } from 'vitest'
import { WebSocket } from 'ws'
import { socketUpgrades } from './sockets'
import type { World } from './world'

async function listen() {
  const server = createServer()
  // Returns the name itself, so that the echo can show which world was asked for.
  const worldNamed = (name?: string) => name as unknown as World
  const echo = socketUpgrades(
    {
      '/echo': (socket, world, query) => ({
        onMessage: (text) => socket.send(`${world} ${query.get('token')} ${text}`),
      }),
    },
    worldNamed,
  )
  server.on('upgrade', echo)
  // What development needs for itself comes over the same server.
  server.on('upgrade', (request, connection) => {
    if (request.url === '/other') connection.end('HTTP/1.1 418 Mine\r\n\r\n')
  })
  // Port 0 lets the system choose a free port, which is known only once the server is listening.
  server.listen(0, '127.0.0.1')
  await once(server, 'listening')
  onTestFinished(() => void server.close())
  return `ws://127.0.0.1:${(server.address() as AddressInfo).port}`
}

it('hands a socket to whoever serves its path, with the world of its phone', async () => {
  const socket = new WebSocket(`${await listen()}/echo?token=t`, { headers: { cookie: 'a=1; world=w7' } })
  await once(socket, 'open')
  socket.send('hello')
  const [answer] = await once(socket, 'message')
  expect(String(answer)).toBe('w7 t hello')
  socket.terminate()
})

it('leaves other sockets of the server alone', async () => {
  const socket = new WebSocket(`${await listen()}/other`)
  // The 418 arrives only if `echo` left the connection open for the other listener.
  const [error] = await once(socket, 'error')
  expect(error.message).toContain('418')
})
