/** Leaves only digits in a field. Numbers are often pasted with blanks, or filled in with the country's code. */
export function keepDigits(event: Event, longest?: number): string {
  const input = event.target as HTMLInputElement
  input.value = input.value.replace(/^\D*\+86|\D/g, '').slice(0, longest)
  return input.value
}
