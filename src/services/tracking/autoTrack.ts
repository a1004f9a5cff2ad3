export interface Interaction {
  type: string
  /** The component's source path; the record names the page on top instead. */
  source: string
  handler: string
  ordinal: number
  label: string
  description: string
}

export async function autoTrack(_interaction: Interaction): Promise<void> {}
