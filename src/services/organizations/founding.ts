import { isRemoteUrl } from '@/services/media/localPaths'
import { currentMemberId } from '@/services/profile/memberId'
import { uploadBranchImage } from '@/services/upload/branchImage'
import { uploadCommerceImage } from '@/services/upload/storageUpload'
import { branchApi, commerceApi, type CommerceApplication } from './api'
import { diagnosed, reportBranchCreateStage } from './diagnostics'

/** What a member writes to found a branch or a chamber. The two pictures can be files of this phone. */
export type FoundingForm = Record<keyof CommerceApplication, string>

/** A picture that has arrived is not sent again when the rest fails. */
export async function submitCommerceApplication(form: FoundingForm): Promise<void> {
  const member = currentMemberId()
  form.user_icon = await uploadCommerceImage(form.user_icon, member)
  form.background_icon = await uploadCommerceImage(form.background_icon, member)
  await commerceApi.create(trimmed(form))
}

export async function submitBranchApplication(form: FoundingForm): Promise<void> {
  form.user_icon = await uploadPicture('user-image', form.user_icon)
  form.background_icon = await uploadPicture('background-image', form.background_icon)
  const { show_desc: _, ...payload } = trimmed(form)
  await diagnosed('application', async () => {
    reportBranchCreateStage('application', { event: 'request', payload })
    const { response, code } = await branchApi.create(payload)
    reportBranchCreateStage('application', { event: 'success', httpStatus: response.statusCode, code })
  })
}

function uploadPicture(stage: 'user-image' | 'background-image', path: string): Promise<string> {
  reportBranchCreateStage(stage, { event: 'start', source: isRemoteUrl(path) ? 'remote' : 'local' })
  return diagnosed(stage, () => uploadBranchImage(path))
}

function trimmed(form: FoundingForm): FoundingForm {
  const texts = Object.entries(form).map(([field, text]) => [field, text.trim()])
  return Object.fromEntries(texts) as FoundingForm
}
