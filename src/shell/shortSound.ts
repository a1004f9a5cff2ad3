/** Plays a short sound once. A phone that is silent, or that nobody has touched yet, plays none. */
export function playShortSound(path: string): void {
  void new Audio(path).play().catch(() => {})
}
