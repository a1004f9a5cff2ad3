import { replaceTags } from '@/services/values/texts'

const startOfSection = /^1\.3\.?集成第三方SDK说明$/
const startOfNext = /^2\.?您个人信息使用的规则$/

/**
 * The privacy policy with what the Android app adds about the services of others, which comes as a page of its own.
 * It takes the place of the policy's section about them; a policy without that section has it in front.
 */
export function mergeAndroidSdkDisclosure(policyHtml: unknown, disclosurePage: string): string {
  const policy = typeof policyHtml === 'string' ? policyHtml : ''
  const body = /<body(?:\s[^>]*)?>([\s\S]*?)<\/body\s*>/i.exec(disclosurePage)?.[1]?.trim()
  if (!body || policy.includes('id="android-sdk-disclosure"')) return policy

  const headings = headingsOf(policy)
  const start = headings.findIndex(({ text }) => startOfSection.test(text))
  const end = headings.find(({ text }, index) => index > start && startOfNext.test(text))
  if (start < 0 || !end) return body + policy
  return policy.slice(0, headings[start]!.index) + body + policy.slice(end.index)
}

function headingsOf(html: string): { index: number; text: string }[] {
  return [...html.matchAll(/<h[1-6](?:\s[^>]*)?>([\s\S]*?)<\/h[1-6]\s*>/gi)].map(
    ({ 1: content = '', index }) => ({ index, text: replaceTags(content, '').replace(/&nbsp;|\s/gi, '') }),
  )
}
