/** Lays up to nine faces into rows; those that are too few for full rows stand in the first one. */
export function avatarGrid<T>(faces: readonly T[]): T[][] {
  const perRow = faces.length > 4 ? 3 : Math.min(faces.length, 2)
  const rows: T[][] = []
  for (let end = faces.length; end > 0; end -= perRow) rows.unshift(faces.slice(Math.max(0, end - perRow), end))
  return rows
}
