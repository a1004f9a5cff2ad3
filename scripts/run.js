// Runs a TypeScript script with the app's own build tool: `node scripts/run.js bench`.
import { runnerImport } from 'vite'

await runnerImport(`./scripts/${process.argv[2]}.ts`, { resolve: { tsconfigPaths: true } })
