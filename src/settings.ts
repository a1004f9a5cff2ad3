/**
 * Settings of the build. A local build (mode "simulated") takes them from `.env.simulated`;
 * a build for a real server gets them from its environment. Each is named in full: otherwise the bundler would put the
 * whole environment into the app's files.
 */
export const settings = {
  /** Origin of the app server; empty means the address that the app was opened from. */
  serverOrigin: import.meta.env.VITE_SERVER_ORIGIN ?? '',
  /** Origin of the chat's cloud; empty means that of the app server. */
  chatOrigin: import.meta.env.VITE_CHAT_ORIGIN || import.meta.env.VITE_SERVER_ORIGIN || '',
  /** Address of the platform whose bot is the AI assistant, without a slash at its end. */
  botApiBase: import.meta.env.VITE_BOT_API_BASE ?? '',
  /** Key that signs every request to the app server. */
  signingKey: import.meta.env.VITE_SIGNING_KEY ?? '',
  /** Origin of the public web pages that shared links open. */
  shareOrigin: import.meta.env.VITE_SHARE_ORIGIN ?? '',
  /** Picture of what is shared without one of its own. */
  shareImage: import.meta.env.VITE_SHARE_IMAGE ?? '',
  /** Picture of the card by which members ask others to vouch for them. */
  certificationShareImage: import.meta.env.VITE_CERTIFICATION_SHARE_IMAGE ?? '',
  /** The same for a link among the member's moments. */
  certificationTimelineImage: import.meta.env.VITE_CERTIFICATION_TIMELINE_IMAGE ?? '',
  /** Original id of the WeChat mini-program that shared cards open. */
  shareMiniProgram: import.meta.env.VITE_SHARE_MINI_PROGRAM ?? '',
  /** Original id of the WeChat mini-program that is the shop. */
  mallMiniProgram: import.meta.env.VITE_MALL_MINI_PROGRAM ?? '',
  /** Id of this app on WeChat's platform for apps that sign in with it. */
  wechatAppId: import.meta.env.VITE_WECHAT_APP_ID ?? '',
  /** Name of the console where the carriers' one-click sign-in knows this app. */
  oneClickConsole: import.meta.env.VITE_ONE_CLICK_CONSOLE ?? '',
  /** Public domain of the object storage, without a bucket or region. */
  storageDomain: import.meta.env.VITE_STORAGE_DOMAIN ?? '',
  /** Address of the map's tiles with {z}, {x} and {y}; empty leaves the map's ground plain. */
  mapTiles: import.meta.env.VITE_MAP_TILES ?? '',
  /** The tiles' coordinate system: "wgs84", or "gcj02" like the points of all records. */
  mapTilesSystem: import.meta.env.VITE_MAP_TILES_SYSTEM ?? 'gcj02',
  /** Origin of the service that knows the places on the map. */
  placeServiceOrigin: import.meta.env.VITE_PLACE_SERVICE_ORIGIN ?? '',
  placeServiceKey: import.meta.env.VITE_PLACE_SERVICE_KEY ?? '',
  /** Hosts from which WeChat serves avatars, joined by commas. */
  wechatAvatarHosts: import.meta.env.VITE_WECHAT_AVATAR_HOSTS ?? '',
} as const

/** True in local builds only; what stands behind it never reaches a build for a real server. */
export const isLocalBuild: boolean = import.meta.env.MODE === 'simulated'

/** What the app is installed as. */
export const appSettings = {
  id: 'tavlo',
  name: 'Tavlo人脉',
  version: '6.4.8',
  versionCode: 475,
} as const
