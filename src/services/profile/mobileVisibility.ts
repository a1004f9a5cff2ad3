/** Who may see the member's mobile number: nobody, everybody, or certified members only. */
type MobileVisibility = 0 | 1 | 2

export const mobileVisibilityOptions: readonly { value: MobileVisibility; label: string }[] =
  Object.freeze([
    { value: 0, label: '隐藏' },
    { value: 1, label: '全部展示' },
    { value: 2, label: '仅认证用户' },
  ])

/** Hidden where the record says nothing that makes sense. */
export function normalizeMobileVisibility(value: unknown): MobileVisibility {
  const wanted = typeof value === 'object' ? NaN : Number(value)
  return mobileVisibilityOptions.find((option) => option.value === wanted)?.value ?? 0
}
