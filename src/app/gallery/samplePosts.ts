import { toVideo } from '@/services/feed/media'
import type { ContentRecord, VideoRecord } from '@/services/feed/records'
import type { StripVideo } from '@/services/feed/videoStrip'
import { formatServerTime } from '@/services/values/dates'
import { samplePicture } from './samplePicture'

/** Posts of every kind as the server sends them, by what is to be seen in them. */

type Person = NonNullable<ContentRecord['user']>

const pictures = (...names: string[]) => names.map(samplePicture)
const face = (id: number) => samplePicture(`faces/${id}`)
const minutesAgo = (minutes: number) => formatServerTime(new Date(Date.now() - minutes * 60_000))

const lin: Person = {
  id: 3,
  name: '林晓彤',
  icon: face(3),
  is_auth: 1,
  city: '广州市',
  area: '荔湾区',
  company: { job_name: '总经理', company_name: '广州半亩花田园艺有限公司' },
}
const he: Person = {
  id: 8,
  name: '何沛珊',
  icon: face(8),
  city: '佛山市',
  area: '顺德区',
  company: { job_name: '创始人', company_name: '顺意楼餐饮' },
}
const longNamed: Person = {
  id: 2,
  name: '阿布都热合曼·买买提吐尔逊',
  icon: face(2),
  is_auth: 1,
  city: '喀什地区',
  area: '喀什市',
  company: {
    job_name: '华南大区市场拓展与客户关系总监',
    company_name: '新疆喀什天山果语农产品供应链管理服务（广州）集团有限责任公司',
  },
}
const nobody: Person = { id: 64, name: '新会员' }

const riverside = {
  province: '广东省',
  city: '广州市',
  address: '天河区珠江公园东门',
  latitude: 23.1185,
  longitude: 113.3374,
}
const likers = (...names: string[]) => names.map((name, index) => ({ user: { id: index + 20, name } }))

const comments: ContentRecord['comment'] = [
  {
    id: 1,
    content: '郁金香还有吗？下周公司搬家，想订二十盆放在前台和会议室。',
    user: he,
    reply_comment: [{ id: 2, content: '有的，明天发您几个颜色挑。', user: lin }],
  },
  { id: 3, content: '真好看！', user: longNamed },
]

const post = (user: Person, content: string, more: ContentRecord = {}): ContentRecord => ({
  data_type: 'dynamic',
  user,
  content,
  is_my_collect: 0,
  created_at: minutesAgo(35),
  ...more,
})

const video = (name: string, width: number, height: number): VideoRecord => ({
  url: samplePicture(`videos/${name}`).replace('.png', '.mp4'),
  width,
  height,
  is_vertical: height > width ? 1 : 0,
  time: 12,
})

const activity = (status: string, status_str: string, more: ContentRecord = {}): ContentRecord => ({
  data_type: 'activities',
  user: he,
  title: '湾区餐饮老板闭门会：从一家店到十二家店',
  cover: samplePicture('covers/2'),
  created_at: minutesAgo(300),
  locations: { ...riverside, address: '天河区珠江新城花城大道 85 号三楼会议厅' },
  activity: {
    begin_at: '2026-03-14 14:00:00',
    end_at: '2026-03-15 17:30:00',
    apply_end_at: '2026-03-12T18:00:00',
    number: 60,
    price: 198,
  },
  activityApplyUsers: [5, 9, 12, 14, 17, 21].map((id) => ({ id, user: { id, name: '', icon: face(id) } })),
  status,
  status_str,
  ...more,
})

export const samplePosts: Record<string, ContentRecord> = {
  '一张图片，赞与评论': post(lin, '春天的第一车郁金香到店了，花苞紧实，能开十天。\n#开业花礼# 本周订满五盆送花泥。', {
    imgs: pictures('posts/11'),
    locations: riverside,
    like_number: 26,
    is_user_like: 1,
    content_like_data: likers('何沛珊', '吴俊杰', '阿布都热合曼', '郑雅文', '关耀祖'),
    comment_count: 12,
    comment: comments,
  }),
  一张竖图: post(he, '新店的下午茶试菜，大家猜猜哪一道先卖完？', {
    imgs: pictures('posts/2'),
    is_my_collect: 1,
    like_number: 3,
  }),
  四张图片: post(he, '试菜结束，四道都留下了。', {
    imgs: pictures('posts/8', 'posts/2', 'posts/21', 'posts/15'),
    like_number: 108,
    comment_count: 3,
  }),
  十张图片: post(lin, '年前走访的十个园区，每个都有值得学的地方。', {
    imgs: pictures(...[1, 3, 4, 6, 7, 9, 12, 13, 16, 20].map((id) => `posts/${id}`)),
    created_at: '2025-12-20 09:30:00',
  }),
  竖版视频: post(lin, '从楼顶看今晚的中心大道。', { videos: [video('avenue', 720, 1280)] }),
  横版视频: post(he, '清晨五点的码头，第一批货已经上岸。', {
    videos: [video('harbour', 1280, 720)],
    locations: { city: '广州市' },
  }),
  商品: post(lin, '办公室绿植月租，坏了包换。', {
    user_goods: {
      id: 5,
      title: '办公室绿植月租套餐（十盆起订，含每周养护）',
      desc: '绿萝、龟背竹、琴叶榕任选，广州市区免费配送',
      price: '368',
      user_id: 3,
      goods_imgs: pictures('products/7'),
    },
  }),
  '活动：可以报名': activity('wait', '报名'),
  '活动：待支付': activity('wait_pay', '待支付', { currentApply: { id: 7 }, cover: null }),
  '活动：审核中': activity('audit', '审核中', { activityApplyUsers: [] }),
  '活动：已报名': activity('finish', '已报名'),
  '活动：已结束': activity('end', '已结束', { cover: samplePicture('missing') }),
  商机: post(he, '三百平方米中央厨房，日均四千份餐，找稳定的蔬菜直供基地，月结，可以先试一周。', {
    data_type: 'businesses',
    title: '长期采购叶菜，每天两吨',
    tags: ['长期合作', '可月结'],
    imgs: pictures('offices/4', 'offices/8'),
    locations: riverside,
    businesses: { industry: '餐饮供应链', contacts: '何女士', contact_number: '13800200008' },
  }),
  长文字: post(
    he,
    '做餐饮十年，最难的不是研发，是让第十二家店的味道和第一家一样。\n我们把每道菜拆成了三张卡：一张写原料从哪里来，一张写火候和时间，一张写出品前要尝什么。新来的师傅照着做，三天就能上手。\n#创业日常# 想看卡片模板的朋友，在评论里留个言，我整理好发出来。',
    { like_number: 1024, comment_count: 356 },
  ),
  图片无法加载: post(lin, '原图已经被删除。', { imgs: pictures('missing') }),
  九张里有的无法加载: post(lin, '有几张没有传完。', {
    imgs: pictures('posts/3', 'missing', 'posts/9', 'missing-too', 'posts/12'),
  }),
  很长的名字: post(longNamed, '喀什的新杏干到广州了！', {
    locations: { ...riverside, address: '越秀区一德路海味市场二期三层东区 3188 号铺（电梯出来左转到底）' },
    like_number: 300,
    content_like_data: likers(
      ...Array.from({ length: 300 }, (_, index) => ['阿布都热合曼·买买提吐尔逊', '何沛珊', '林晓彤'][index % 3]!),
    ),
    comment: [{ id: 4, user: longNamed, content: '欢迎大家来档口试吃，'.repeat(12) }],
  }),
  什么都没填的会员: post(nobody, '大家好'),
  官方账号: {
    data_type: 'dynamic',
    operate_user: { id: 3, name: 'Tavlo学习', icon: samplePicture('logos/2') },
    content: '本周公开课：怎样写一封让客户愿意回复的邮件。周四晚上八点，直播间见。',
    imgs: pictures('posts/17'),
    created_at: minutesAgo(4),
  },
  喜报: post(he, '祝贺顺意楼第十二家店在北京路开业！', {
    data_type: 'telegram',
    imgs: pictures('posts/10', 'posts/9'),
    like_number: 88,
  }),
  以分会的名义: post(he, '三月走访名单已经排好，想加入的会员请在周五前报名。', {
    branch_info: {
      id: 4,
      title: '广州天河分会',
      background_icon: samplePicture('logos/5'),
      president: [{ job: '会长' }],
      city: '广州市',
      area: '天河区',
    },
  }),
}

export const sampleVideos: StripVideo[] = [
  ['avenue', '从楼顶看今晚的中心大道', '林晓彤', 12800, '00:12'],
  ['conference', '企业家年度峰会开场', '阿布都热合曼·买买提吐尔逊', 936, '00:14'],
  ['tea', '一杯茶的工夫', '何沛珊', 0, '01:05'],
].map(([name, title, author, views, durationText], index) => ({
  ...toVideo(video(String(name), 720, 1280)),
  id: index + 1,
  type: 'dynamic',
  title: String(title),
  author: String(author),
  avatar: face(index + 3),
  views: Number(views),
  durationText: String(durationText),
  time: '03-01 08:05',
}))
