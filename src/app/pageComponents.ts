import type { Component } from 'vue'

const files = import.meta.glob<{ default: Component }>(
  '../pages*/**/*.vue',
)

/** A page's file path is its route; routes without a file say that they aren't built yet. */
export async function loadPage(route: string): Promise<Component> {
  const file = files[`../${route}.vue`]
  return (await (file ? file() : import('./UnbuiltPage.vue'))).default
}
