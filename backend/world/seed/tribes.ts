import { memberCalled } from '../member'
import type { TribeApplication } from '../tribe'
import { day, timeText } from '../time'
import type { World } from '../world'

type Row = [
  wants: TribeApplication['wants'],
  status: TribeApplication['status'],
  name: string,
  picture: number,
  desc: string,
  audit_desc?: string,
]

const rows: Row[] = [
  ['join', 1, '凤凰山徒步部落', 7, '周末常走火炉山，想和大家走远一点。'],
  ['join', 2, '岭南古琴部落', 12, '想学琴，零基础，但是有耐心。', '本部落面向有三年以上琴龄的会员，欢迎先参加公开雅集。'],
  ['join', 0, '潮汕工夫茶部落', 8, '自带茶席和单丛，可以负责每月一次的冲茶。'],
  ['join', 2, '', 0, '喜欢夜跑，配速六分半。', '该部落已解散。'],
  ['create', 1, '设备联网互助部落', 5, '工厂里的老设备怎么联网，一起踩坑，一起填坑。'],
  ['create', 2, '周嘉宁客户群', 3, '方便通知产品升级。', '部落应以共同的兴趣或家乡为主题，不能用于单一公司的客户服务。'],
  ['create', 0, '汕头胶己人创业部落', 9, '在广州创业的汕头人，每月一次食茶，互相介绍客户，也介绍对象。'],
]

/** 周嘉宁 has applied to tribes, and for tribes of his own, with every result. */
export function seedTribes(world: World): void {
  const { id } = memberCalled(world, 'zhoujianing')
  rows.forEach(([wants, status, name, picture, desc, audit_desc = ''], index) =>
    world.tribeApplications.add({
      user_id: id,
      wants,
      tribe: name ? { name, logo: world.pictureUrl(`covers/${picture}`) } : undefined,
      tags: wants === 'create' ? ['创业', '同城'].slice(index % 2) : [],
      desc,
      status,
      audit_desc,
      updated_at: timeText(world.now() - (rows.length - index) * 6 * day),
    }),
  )
}
