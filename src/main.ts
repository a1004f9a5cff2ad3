import App from '@/app/App.vue'
import '@/app/global.css'
import { loadPage } from '@/app/pageComponents'
import '@/app/tokens.css'
import { entryRoute, routes, tabs } from '@/services/routes'
import { startPages } from '@/shell/pages/stack'
import { createShellApp, mountShellApp } from '@/shell/renderer'

const started = startPages({ routes, tabs, entry: entryRoute, load: loadPage })
mountShellApp(createShellApp(App))
await started
