import { ShellError } from './errors'

/** A text file that ships with the app, by its path in it. */
export async function readPackagedText(path: string): Promise<string> {
  const answer = await fetch(import.meta.env.BASE_URL + path)
  if (!answer.ok) throw new ShellError(`readFile:fail no such file ${path}`)
  return answer.text()
}
