import { timeText } from '@/services/feed/detailParts'

/** "2024/05/01 09:30". */
export const activityTime = (time: string): string => timeText(time).replaceAll('-', '/')
