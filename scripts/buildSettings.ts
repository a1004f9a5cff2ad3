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

/** How settings have to look. With others the build works, and the app fails on phones. */
const shapes: { names: RegExp; shape: RegExp; description: string }[] = [
  { names: /_ORIGIN$/, shape: /^https:\/\/[^/?#\s]+$/, description: 'an https address without a path or slash at its end' },
  { names: /_BOT_API_BASE$/, shape: /^(https:\/)?\/\S*[^/\s]$/, description: 'an https address without a slash at its end' },
  { names: /_STORAGE_DOMAIN$/, shape: /^[\w.-]+$/, description: 'a domain alone, without "https://"' },
  { names: /_MAP_TILES_SYSTEM$/, shape: /^(wgs84|gcj02)$/, description: '"wgs84" or "gcj02"' },
]

/** Tells which settings of a build for a real server are missing. Fails where one is wrong, or nothing would work. */
export function checkBuildSettings(env: Settings): string[] {
  if (!env.VITE_SERVER_ORIGIN) {
    throw new Error(
      'Set VITE_SERVER_ORIGIN to the https address of the app server, or build with "--mode simulated" for a local build.',
    )
  }
  if (!env.VITE_SIGNING_KEY) throw new Error('Set VITE_SIGNING_KEY: the app server refuses requests without a signature.')
  for (const [name, value] of Object.entries(env)) {
    const wrong = value && shapes.find(({ names, shape }) => names.test(name) && !shape.test(value))
    if (wrong) throw new Error(`${name} is "${value}", but has to be ${wrong.description}.`)
  }
  const missing = Object.keys(failing).filter((name) => !env[name])
  return missing.map((name) => `${name} is not set. Without it fails: ${failing[name]}.`)
}
