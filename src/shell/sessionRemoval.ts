/** Removes the texts whose keys begin so from those that outlive a reload. */
export function removeSessionValues(start: string): void {
  try {
    const keys = Object.keys(sessionStorage).filter((key) => key.startsWith(start))
    keys.forEach((key) => sessionStorage.removeItem(key))
  } catch {
    // Browsers that refuse storage have none.
  }
}
