import { requestClient, type QueryParams } from '@/services/request/client'
import { withContentChange } from './contentChange'

export const circleApi = {
  publish: (post: object) =>
    withContentChange(() => requestClient.post('/circle/add', post), {
      type: 'dynamic',
      operation: 'publish',
    }),
  clubList: () => requestClient.get('/circle/club/list'),
  likeUsers: (params: QueryParams) => requestClient.get('/content/like/user', params),
}
