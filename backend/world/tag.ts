export interface Tag {
  id: number
  /** 1 for demands, 2 for posts, 4 interests, 8 questions of the help centre, 12 industries, 13 articles. */
  type: 1 | 2 | 4 | 8 | 12 | 13
  tag_name: string
  /** 0 for a group, which members never pick themselves. */
  parent_id: number
}
