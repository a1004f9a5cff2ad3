/** A local branch of the platform or a chamber of commerce, in whose name its members may post. */
export interface Organization {
  id: number
  kind: 'branch' | 'commerce'
  title: string
  background_icon: string
  president: { job: string }[]
  city: string
  area: string
  address: string
}
