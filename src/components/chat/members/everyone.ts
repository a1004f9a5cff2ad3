import type { ImUser, ImUserId } from '@/chat'

/** Stands for all members of a group in a mention. */
export const everyone: ImUser = { _id: '__ALL' as ImUserId, nickname: '所有人', avatar_file: null }
