import { feedback } from '@/services/feedback/feedback'
import { bootstrapApp } from '@/services/lifecycle'
import { navigation } from '@/services/navigation'
import { replaceTags } from '@/services/values/texts'
import { topPage } from '@/shell/pages/stack'
import { store } from '@/store'
import { checkAppUpdate, type UpdateCheckResult } from './check'
import { defaultNotes, isForcedUpdate, updateTitle, versionText } from './version'

/** Kept for the app's run, so that the member is asked once. */
let prompt: Promise<boolean> | undefined

/**
 * Offers a newer version of the app, if there is one. True when the member took it or has no choice. What
 * failed is tried again by the next call.
 */
export function promptAppUpdate(): Promise<boolean> {
  prompt ??= offerUpdate().catch(() => {
    forgetPrompt()
    return false
  })
  return prompt
}

function forgetPrompt(): void {
  prompt = undefined
}

async function offerUpdate(): Promise<boolean> {
  await bootstrapApp()
  const result = await checkAppUpdate()
  const { data: info, available } = result
  if (!info || !available) return false
  if (isForcedUpdate(info)) {
    await openForcedUpdate(result)
    // A tapped push can lead away from that page: the next call opens it again.
    forgetPrompt()
    return true
  }
  // Loaded before the question: after a yes, the network could be gone.
  const { beginAppUpdate } = await import('./install')
  if (!(await askMember(result))) return false
  const hasBegun = await beginAppUpdate(info, { onFailure: forgetPrompt })
  if (!hasBegun) forgetPrompt()
  return hasBegun
}

const forcedUpdateRoute = 'pages/popup/popup'

async function openForcedUpdate(result: UpdateCheckResult): Promise<void> {
  if (topPage()?.route === forcedUpdateRoute) return
  store.commit('popup/SET_POPUP_STATE', { state: 'updateInfo', data: result })
  store.commit('popup/SET_GRADE_STATE', { state: 'grade_state', data: 2 })
  await navigation.push(`/${forcedUpdateRoute}`)
}

function askMember({ data, currentVersion }: UpdateCheckResult): Promise<boolean> {
  return feedback.confirm({
    global: true,
    dialogType: 'update',
    contentAlign: 'left',
    title: updateTitle(data),
    versions: versionText(data, currentVersion),
    content: plainNotes(data?.content) || defaultNotes,
    confirmText: '立即更新',
    cancelText: '暂不更新',
  })
}

/** Release notes as the lines of a dialog. */
function plainNotes(html: string | null | undefined): string {
  return replaceTags(html ?? '', '\n').replace(/\s*\n\s*/g, '\n').trim()
}
