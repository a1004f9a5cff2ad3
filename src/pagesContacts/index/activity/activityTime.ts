import { withoutSeconds } from '@/services/values/dates'

/** "2024/05/01 09:30". */
export const activityTime = (time: string): string => withoutSeconds(time).replaceAll('-', '/')
