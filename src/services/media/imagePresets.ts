/**
 * Describes how a picture is to be resized and keeps a table of named sizes for the places that
 * show pictures. A caller passes a name rather than numbers: medal sharing uses shareSquare, which
 * ends up in the address as m_fill,w_250,h_250 with quality Q_80. The table is checked against the
 * options' type but keeps its literal names, so a misspelt mode fails to compile.
 */
export interface ResizeOptions {
  width?: number
  /**
   * Presets that crop give both sides; those with a width alone all use "lfit", which leaves the
   * height to the picture's proportions.
   */
  height?: number
  /** "fill" crops to the box, "lfit" fits inside it. */
  mode?: 'fill' | 'lfit'
  /**
   * The presets stay between 80 and 90, and feedSingle and feedGrid set none.
   */
  quality?: number
  format?: string
  /** Also asks hosts other than the object storage. */
  allowRemote?: boolean
}

/** The sizes that pictures are shown at. */
export const imagePresets = {
  feedSingle: { width: 600, mode: 'lfit' },
  feedGrid: { width: 400, mode: 'lfit' },
  feedActivity: { width: 680, height: 286, mode: 'fill', quality: 80 },
  feedGoods: { width: 160, height: 160, mode: 'fill', quality: 80 },
  avatar90: { width: 180, height: 180, mode: 'fill', quality: 90 },
  avatar120: { width: 256, height: 256, mode: 'fill', quality: 90 },
  banner: { width: 750, height: 300, mode: 'fill', quality: 80 },
  contact: { width: 200, mode: 'lfit', quality: 80 },
  organization: { width: 400, mode: 'lfit', quality: 80 },
  videoCard: { width: 400, height: 400, mode: 'fill', quality: 80 },
  formMedia: { width: 200, height: 200, mode: 'fill', quality: 80 },
  profileAvatar: { width: 192, height: 192, mode: 'fill', quality: 90 },
  educationLogo: { width: 88, height: 88, mode: 'fill', quality: 80 },
  detailMedia: { width: 750, height: 556, mode: 'lfit', quality: 80 },
  detailGoods: { width: 160, height: 160, mode: 'fill', quality: 80 },
  activityBanner: { width: 750, height: 423, mode: 'lfit', quality: 80 },
  commerceHero: { width: 750, height: 420, mode: 'fill', quality: 80 },
  commerceMember: { width: 87, height: 87, mode: 'fill', quality: 80 },
  commerceNews: { width: 124, height: 124, mode: 'fill', quality: 80 },
  presidentAvatar: { width: 266, height: 266, mode: 'fill', quality: 80 },
  branchHero: { width: 750, height: 420, mode: 'fill', quality: 80 },
  branchMember: { width: 87, height: 87, mode: 'fill', quality: 80 },
  branchNews: { width: 124, height: 124, mode: 'fill', quality: 80 },
  branchList: { width: 240, height: 180, mode: 'fill', quality: 80 },
  branchMapAvatar: { width: 100, height: 100, mode: 'fill', quality: 80 },
  shareSquare: { width: 250, height: 250, mode: 'fill', quality: 80 },
  shareRect: { width: 400, height: 200, mode: 'fill', quality: 80 },
} as const satisfies Record<string, ResizeOptions>

/**
 * Derived from the table, so a new row is accepted at once, and removing or renaming one makes
 * callers that still use the old name fail to compile.
 */
export type ImagePreset = keyof typeof imagePresets
