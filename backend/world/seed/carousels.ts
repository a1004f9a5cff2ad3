/** 3 the banners of the home tab, 5 its daily advertisement. */
type Position = 3 | 5

interface Carousel {
  id: number
  position: Position
  picture: string
  /** 1 a web address, 2 a page of the app. */
  type: 1 | 2
  params: string
}

export const carousels: readonly Carousel[] = [
  { id: 1, position: 3, picture: 'banners/1', type: 2, params: 'pages/connect/index' },
  {
    id: 2,
    position: 3,
    picture: 'banners/2',
    type: 2,
    params: '/pagesContacts/index/nearContacts/nearContactsList',
  },
  { id: 3, position: 3, picture: 'banners/3', type: 1, params: 'https://tavlo.example/events' },
  { id: 4, position: 5, picture: 'banners/4', type: 1, params: 'https://tavlo.example/welcome' },
]
