import { createHash } from 'node:crypto'
import type { World } from './world'

/** The newest version of the app, as the app is told about it. */
export interface Release {
  version: number | string
  version_name: string
  [field: string]: unknown
}

const packageSize = 3 * 1024 * 1024

/** Newer than any version that a local build is installed as; fields that are given replace its own. */
export function releaseWith(world: World, given: Record<string, unknown>): Release {
  const release = {
    version: 9000,
    version_name: 'V9.0.0',
    content: '<p>1. 优化首页与内容详情体验</p><p>2. 修复已知问题，提升使用稳定性</p>',
    update_type: 0,
    link: `${world.storageOrigin}/packages/tavlo.wgt`,
    ...given,
  }
  return { digest: createHash('sha256').update(packageOf(release)).digest('hex'), ...release }
}

/** Begins with a line that tells the simulated phone what it installs. */
export function packageOf({ version, version_name }: Release): Buffer<ArrayBuffer> {
  const description = { versionCode: version, version: version_name.replace(/^v/i, '') }
  const contents = Buffer.alloc(packageSize)
  contents.write(`${JSON.stringify(description)}\n`)
  return contents
}
