import { logFields, redactJson, redactText } from '@/services/maskedLog'
import { buildUploadDiagnostic } from '@/services/upload/diagnostics'
import { fieldsOf } from '@/services/values/fields'

/** Console records that tell support where founding a branch has failed. */

type BranchCreateStage = 'user-image' | 'background-image' | 'application'

export function reportBranchCreateStage(stage: BranchCreateStage, fields: Record<string, unknown>): void {
  const endpoint = stage === 'application' ? '/branch/my/add' : '/upload/file'
  const masked = Object.entries({ stage, endpoint, method: 'POST', ...fields }).map(([name, value]) => [name, mask(value)])
  logFields('branch.create', Object.fromEntries(masked), console.info)
}

function mask(value: unknown): unknown {
  if (typeof value === 'string') return redactText(value)
  return value && typeof value === 'object' ? redactJson(value) : value
}

/** Runs a stage and reports why it fails. */
export async function diagnosed<T>(stage: BranchCreateStage, run: () => Promise<T>): Promise<T> {
  try {
    return await run()
  } catch (error) {
    const { httpStatus, code, requestId, message } = buildUploadDiagnostic(error)
    const { name: errorName = 'Error', data: response } = fieldsOf(error)
    reportBranchCreateStage(stage, {
      event: 'failure',
      errorName,
      message,
      httpStatus,
      code,
      requestId,
      response,
    })
    throw error
  }
}
