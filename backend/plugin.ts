import { fileURLToPath } from 'node:url'
import { getRequestListener } from '@hono/node-server'
import { runnerImport, type Plugin, type PreviewServer, type ViteDevServer } from 'vite'
import type { BackendSettings } from './settings'

const ownPaths = /^\/(front|storage|map|ws|articles|chat|bot)\//
const backendPath = fileURLToPath(new URL('./index.ts', import.meta.url))

/** Serves the local backend from the app's own address, while developing and in a preview. */
export function backendPlugin(env: Record<string, string>): Plugin {
  const settings: BackendSettings = {
    signingKey: env.VITE_SIGNING_KEY ?? '',
    storageDomain: env.VITE_STORAGE_DOMAIN ?? '',
    storageBucket: env.VITE_STORAGE_BUCKET ?? '',
    storageRegion: env.VITE_STORAGE_REGION ?? '',
  }

  async function mount(server: ViteDevServer | PreviewServer): Promise<void> {
    // The unit tests' own server never answers a page.
    if (process.env.VITEST) return
    // Loaded here and not with the configuration, which builds and unit tests read as well.
    const { module, dependencies } = await runnerImport<typeof import('./index')>(backendPath, {
      resolve: { alias: server.config.resolve.alias },
    })
    // A changed file of the backend restarts `npm run dev`, like a changed configuration.
    server.config.configFileDependencies.push(backendPath, ...dependencies)

    const { app, upgrade } = module.createBackend({ now: Date.now, seed: 1, settings })
    server.httpServer?.on('upgrade', upgrade)
    const listener = getRequestListener(app.fetch, { overrideGlobalObjects: false })
    server.middlewares.use((request, response, next) => {
      if (!ownPaths.test(request.url ?? '')) return next()
      void listener(request, response)
    })
    announce(server, module.signInHelp)
  }

  return { name: 'local-backend', configureServer: mount, configurePreviewServer: mount }
}

/** Tells below the server's addresses how to sign in. */
function announce(server: ViteDevServer | PreviewServer, help: string): void {
  const printUrls = server.printUrls.bind(server)
  server.printUrls = () => {
    printUrls()
    server.config.logger.info(help)
  }
}
