/**
 * For questions whose older answers no longer count. Each call begins a new run and overtakes the one before;
 * the returned test is true as long as no newer one has begun:
 *
 *     const begin = newestOnly()
 *     const isNewest = begin()      // then ask, and look at `isNewest()` when the answer is there
 */
export function newestOnly(): () => () => boolean {
  let newest = {}
  return () => {
    const own = (newest = {})
    return () => own === newest
  }
}
