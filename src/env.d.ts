interface ImportMetaEnv {
  readonly VITE_SERVER_ORIGIN?: string
  readonly VITE_SIGNING_KEY?: string
  readonly VITE_SHARE_ORIGIN?: string
  readonly VITE_STORAGE_DOMAIN?: string
}
