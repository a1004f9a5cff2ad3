import { helpTexts } from '../../texts/help'
import type { Tag } from '../tag'
import type { Table } from '../table'

type Groups = Record<string, string[]>

const industries: Groups = {
  信息技术: ['软件开发', '人工智能', '云计算与数据', '电子商务', '动漫游戏'],
  生产制造: ['智能制造', '服装皮具', '家居建材', '电子元器件', '食品加工', '日化美妆', '包装印刷'],
  商贸物流: ['跨境贸易', '批发零售', '物流仓储', '会展服务'],
  专业服务: ['法律服务', '财税咨询', '人力资源', '知识产权', '广告传媒', '品牌设计'],
  金融投资: ['股权投资', '保险经纪', '供应链金融'],
  文旅餐饮: ['餐饮连锁', '酒店民宿', '茶叶茶具', '旅行服务'],
  健康教育: ['医疗器械', '健康管理', '职业培训', '素质教育'],
  建筑地产: ['建筑设计', '装饰工程', '物业服务', '商业地产'],
  生态农业: ['农产品供应链', '花卉园艺'],
}

const interests: Groups = {
  运动: ['徒步', '羽毛球', '高尔夫', '跑步', '骑行', '游泳', '篮球', '瑜伽'],
  文艺: ['摄影', '书法', '阅读', '音乐', '粤剧'],
  生活: ['茶道', '美食', '咖啡', '旅行', '园艺', '垂钓', '自驾'],
  商务: ['创业沙龙', '投资理财', '公益'],
}

const postTags: Groups = {
  动态: ['资源对接', '行业观察', '招商合作', '创业日常', '活动分享', '求助', '招聘'],
}

const demandTags: Groups = {
  商机: ['找货源', '找合作', '找服务', '找人才', '找场地', '转让出租', '求助'],
}

const articleTags: Groups = {
  资讯: ['活动预告', '行业资讯', '政策解读', '会员故事'],
}

const groupsOfType = [
  [2, postTags],
  [4, interests],
  [12, industries],
  [13, articleTags],
  [1, demandTags],
] as const

export function seedTags(tags: Table<Tag>): void {
  for (const [type, groups] of groupsOfType) {
    for (const [groupName, names] of Object.entries(groups)) {
      const group = tags.add({ type, tag_name: groupName, parent_id: 0 })
      for (const tag_name of names) tags.add({ type, tag_name, parent_id: group.id })
    }
  }
  for (const tag_name of Object.keys(helpTexts)) tags.add({ type: 8, tag_name, parent_id: 0 })
}
