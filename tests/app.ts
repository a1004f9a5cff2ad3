import { randomUUID } from 'node:crypto'
import { expect, test as base } from '@playwright/test'

/** Each test has a world of its own at the backend, and fails when the app throws. */
export const test = base.extend<{ noErrors: void }>({
  context: async ({ context, baseURL }, use) => {
    await context.addCookies([{ name: 'world', value: randomUUID(), url: baseURL! }])
    await use(context)
  },
  noErrors: [
    async ({ page }, use) => {
      const errors: Error[] = []
      page.on('pageerror', (error) => errors.push(error))
      page.on('console', (message) => {
        // What components throw ends in the app's own error hook.
        if (message.text().startsWith('[app.')) errors.push(new Error(message.text()))
      })
      await use()
      expect(errors).toEqual([])
    },
    { auto: true },
  ],
})

export { expect }
