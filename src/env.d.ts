/** A setting that isn't listed below is a mistake, not an `any`. */
interface ViteTypeOptions {
  strictImportMetaEnv: true
}

interface ImportMetaEnv {
  readonly VITE_SERVER_ORIGIN?: string
  readonly VITE_CHAT_ORIGIN?: string
  readonly VITE_BOT_API_BASE?: string
  readonly VITE_SIGNING_KEY?: string
  readonly VITE_SHARE_ORIGIN?: string
  readonly VITE_SHARE_IMAGE?: string
  readonly VITE_CERTIFICATION_SHARE_IMAGE?: string
  readonly VITE_CERTIFICATION_TIMELINE_IMAGE?: string
  readonly VITE_SHARE_MINI_PROGRAM?: string
  readonly VITE_MALL_MINI_PROGRAM?: string
  readonly VITE_WECHAT_APP_ID?: string
  readonly VITE_WECHAT_AVATAR_HOSTS?: string
  readonly VITE_ONE_CLICK_CONSOLE?: string
  readonly VITE_STORAGE_DOMAIN?: string
  readonly VITE_MAP_TILES?: string
  readonly VITE_MAP_TILES_SYSTEM?: 'wgs84' | 'gcj02'
  readonly VITE_PLACE_SERVICE_ORIGIN?: string
  readonly VITE_PLACE_SERVICE_KEY?: string
}
