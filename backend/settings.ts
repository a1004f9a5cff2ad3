export interface BackendSettings {
  signingKey: string
  storageDomain: string
  storageBucket: string
  storageRegion: string
}

export interface BackendOptions {
  now: () => number
  /** The same seed gives the same people, contacts and likes. */
  seed: number
  settings: BackendSettings
}
