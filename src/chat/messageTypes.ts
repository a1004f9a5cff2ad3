/**
 * Remembers which message types do their work unseen; a type never registered counts as readable.
 */
const silentTypes = new Set<string>()

export function registerMessageType(type: string, { isReadable }: { isReadable: boolean }): void {
  if (isReadable) silentTypes.delete(type)
  else silentTypes.add(type)
}

export const isReadable = ({ type }: { type: string }): boolean => !silentTypes.has(type)
