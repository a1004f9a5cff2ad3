import { ApiError } from '@/services/request/errors'

/** Whether the server refused because the member who was asked for keeps the viewer out. */
export const isBlocking = (error: unknown): boolean =>
  error instanceof ApiError && error.code === 400 && error.message.includes('被该用户屏蔽')
