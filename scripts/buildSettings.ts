type Settings = Readonly<Record<string, string | undefined>>

/** What fails in a build for a real server where a setting is missing. */
const failing: Record<string, string> = {
  VITE_BOT_API_BASE: 'the AI assistant',
  VITE_STORAGE_DOMAIN: 'large videos',
  VITE_SHARE_ORIGIN: 'the addresses of shared links and codes',
  VITE_SHARE_IMAGE: 'the picture of what is shared without one',
  VITE_CERTIFICATION_SHARE_IMAGE: 'the picture of a request to vouch',
  VITE_CERTIFICATION_TIMELINE_IMAGE: 'the same request among moments',
  VITE_SHARE_MINI_PROGRAM: 'cards shared to a WeChat chat',
  VITE_MALL_MINI_PROGRAM: 'the shop',
  VITE_WECHAT_APP_ID: 'signing in with WeChat',
  VITE_MAP_TILES: "the map's ground",
  VITE_PLACE_SERVICE_ORIGIN: 'names and search of places',
  VITE_PLACE_SERVICE_KEY: 'names and search of places',
}

/** Tells which settings of a build for a real server are missing. Fails where nothing would work. */
export function checkBuildSettings(env: Settings): string[] {
  if (!/^https:/.test(env.VITE_SERVER_ORIGIN ?? '')) {
    throw new Error(
      'Set VITE_SERVER_ORIGIN to the https address of the app server, or build with "--mode simulated" for a local build.',
    )
  }
  if (!env.VITE_SIGNING_KEY) throw new Error('Set VITE_SIGNING_KEY: the app server refuses requests without a signature.')
  for (const [name, value] of Object.entries(env)) {
    if (!/^VITE_\w+_ORIGIN$/.test(name) || !value) continue
    const origin = URL.canParse(value) ? new URL(value).origin : 'https://…'
    if (value !== origin) throw new Error(`${name} is "${value}", but has to be an origin alone: "${origin}".`)
  }
  const missing = Object.keys(failing).filter((name) => !env[name])
  return missing.map((name) => `${name} is not set. Without it fails: ${failing[name]}.`)
}
