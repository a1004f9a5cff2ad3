/** Where a word is being composed, as keyboards for Chinese do it of what is typed. */
let field: Node | undefined

document.addEventListener('compositionstart', ({ target }) => (field = target as Node))
document.addEventListener('compositionend', () => (field = undefined))

/** Whoever changes a text while a word of it is composed breaks that off. */
export function whenComposed(): Promise<void> {
  return new Promise((resolve) => {
    if (field?.isConnected) document.addEventListener('compositionend', () => resolve(), { once: true })
    else resolve()
  })
}
