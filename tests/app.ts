import { expect, test as base } from '@playwright/test'

/** Each test has a world of its own at the backend, and fails when the app throws. */
export const test = base.extend<{ noErrors: void }>({
  context: async ({ context, baseURL }, use, info) => {
    const value = `${info.testId}-${info.retry}-${info.repeatEachIndex}`
    await context.addCookies([{ name: 'world', value, url: baseURL! }])
    await use(context)
  },
  noErrors: [
    async ({ page }, use) => {
      const errors: Error[] = []
      page.on('pageerror', (error) => errors.push(error))
      await use()
      expect(errors).toEqual([])
    },
    { auto: true },
  ],
})

export { expect }
