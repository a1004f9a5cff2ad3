import { publishers } from '@/store/modules/publish'
import { publishActivity } from './activities'
import { publishGoods } from './goods'
import { publishPost } from './posts'

Object.assign(publishers, { publishActivity, publishGoods, publishPost })
