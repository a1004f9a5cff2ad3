/** 3 the banners of the home tab, 5 its daily advertisement. */
type Position = 3 | 5

interface Carousel {
  id: number
  position: Position
  picture: string
  /** 1 an article by its title, 2 a page of the app. */
  type: 1 | 2
  /**
   * Read according to type: the whole title for 1, so it has to match the article's, and a path
   * for 2, which may carry a query.
   */
  params: string
}

/**
 * The order matters, as ids are counted from it across both positions: the five banners get 1 to
 * 5, the advertisements 6 and 7. A row put in between moves the ids of those after it.
 */
const rows: Omit<Carousel, 'id'>[] = [
  { position: 3, picture: 'banners/1', type: 2, params: 'pages/connect/index' },
  { position: 3, picture: 'banners/12', type: 2, params: '/pagesContacts/index/activity/index' },
  { position: 3, picture: 'banners/8', type: 2, params: '/pagesContacts/index/demand/demand' },
  {
    position: 3,
    picture: 'banners/4',
    type: 2,
    params: '/pagesUser/referrer/referrerRanking?type=tavlo',
  },
  { position: 3, picture: 'banners/2', type: 1, params: '会员展销周：四十个展位，一条会员专属通道' },
  {
    position: 5,
    picture: 'advertisements/1',
    type: 1,
    params: '越秀区企业家下午茶报名开始：老客户怎么做出新生意',
  },
  { position: 5, picture: 'advertisements/2', type: 1, params: '走进南沙港：看一只集装箱怎样出海' },
]

export const carousels: readonly Carousel[] = rows.map((row, index) => ({ id: index + 1, ...row }))
