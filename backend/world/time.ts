export const second = 1000
export const minute = 60 * second
export const hour = 60 * minute
export const day = 24 * hour

const beijing = 8 * hour

/** "2025-03-01 10:00:00" in Beijing, as the server writes every date, wherever it runs. */
export const timeText = (time: number): string =>
  new Date(time + beijing).toISOString().slice(0, 19).replace('T', ' ')

/** When the day of a time began, in Beijing. */
export const startOfDay = (time: number): number => time - ((time + beijing) % day)
