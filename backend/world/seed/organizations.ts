import { memberCalled } from '../member'
import type { Organization } from '../organization'
import type { World } from '../world'
import { placeNamed } from './places'

type Row = [title: string, place: string, picture: number, president: string, number: number, desc: string]

const branches: Row[] = [
  ['越秀分会', '嘉业大厦', 1, 'zhoujianing', 186, '老城区的老板们，隔着两条街做了十年生意却没见过面。每月第二个周四下午茶，先喝茶，再谈事。'],
  ['南沙分会', '南沙自贸区大厦', 7, 'xiamengqi', 64, '港口、货代、报关和跨境卖家在一张桌上，把一个柜子从工厂到海外仓的每一步都聊明白。'],
  ['天河分会', '珠江新城国际大厦', 3, 'huangsimin', 342, '以专业服务和科技企业为主，律师、投资人和创业者各占三分之一。每季度一次闭门案例会，只讲失败。'],
  ['佛山分会', '季华陶瓷大厦', 12, 'chenguodong', 97, '陶瓷、家具、五金，佛山制造的半壁江山。会员工厂互相开放参观，看完留下一条建议。'],
  ['顺德分会', '乐从家具城', 2, 'kezhiming', 73, '白天看厂，晚上吃饭。顺德的生意一半在车间谈，一半在饭桌上谈，分会两边都管。'],
  ['南山分会', '科技园高新南', 5, 'zhaomingyuan', 215, '硬件创业者的互助小组：芯片选型、打样、认证、小批量试产，哪一步卡住了，群里总有人走过。'],
  ['福田分会', '福田中心区', 6, 'dingjunxi', 158, '做供应链金融和企业服务的会员最多，账期、授信和风控的问题，可以先来这里问一句。'],
  ['蛇口分会', '蛇口网谷', 10, 'renzimo', 41, '设计师和品牌主理人的小分会，会员不多，作品不少。每月最后一个周五看海、看样品。'],
  ['静安分会', '南京西路商务楼', 4, 'shenruoxi', 132, '在上海做品牌的广东老板和在上海做广东生意的上海老板，终于坐到了一起。'],
  ['浦东分会', '张江科学城', 8, 'hemingzhu', 88, '生物医药和医疗器械的会员互相开放实验室预约，也一起找临床资源。'],
  ['锦江分会', '春熙路商圈', 9, 'maxiaofeng', 109, '川味出川，粤菜入川。餐饮和食品企业的会员最多，开会从来不订盒饭。'],
  ['武侯分会', '天府大道软件园', 11, 'qinlang', 120, '软件外包、游戏和企业服务，需要人手的时候，先在分会里借。'],
]

const chambers: Row[] = [
  ['广府餐饮商会', '沿江中路商会大厦', 9, 'guanyaozu', 268, '从茶楼到大排档，一百多家老字号和新品牌。统一采购海鲜和米面粮油，共享后厨师傅的培训。'],
  ['岭南茶业协会', '芳村茶叶市场', 8, 'liangweihao', 154, '芳村茶商发起，办斗茶会，定仓储标准，帮会员把陈皮普洱卖到北方。'],
  ['智能制造商会', '开源大道智造园', 4, 'xuzhenhua', 203, '设备商、集成商和工厂的对接平台，每年组织二十场进厂诊断，诊断报告会员之间公开。'],
  ['狮岭皮具商会', '狮岭皮革城', 2, 'panyaodong', 317, '皮料、五金、设计、打版到出货，方圆五公里就能做好一只包。'],
  ['新塘牛仔服装协会', '新塘牛仔城', 6, 'mozhenyu', 141, '推动洗水工艺节水改造，统一对接跨境平台的验厂要求。'],
  ['番禺珠宝厂商会', '市桥珠宝城', 5, 'fanlihua', 96, '镶嵌、打磨、鉴定一条龙，会员之间可以调货，当天到柜。'],
  ['花都汽车零部件商会', '花都汽车产业基地', 7, 'daiyongqiang', 82, '围绕整车厂的一二级供应商，模具和检测设备共享使用。'],
  ['跨境电商协会', '琶洲数字经济大厦', 10, 'zengqinghui', 426, '选品、合规、物流和回款，每周三晚上线上答疑，新会员可以先旁听一个月。'],
  ['广州美妆行业协会', '机场路美妆城', 3, 'xuhuimin', 175, '配方、备案和代工资源的对接，帮小品牌找到愿意做小单的工厂。'],
  ['岭南花卉商会', '岭南花卉市场', 11, 'linxiaotong', 58, '花农和花店的直接对接，年宵花统一配送。'],
  ['乐从家具商会', '乐从家具城', 12, 'kezhiming', 289, '全国最长的家具街，会员展厅互相导客，成交按约定分成。'],
]

/** The first ones are those in whose name members post. */
export function seedOrganizations(world: World): void {
  const rows = { branch: branches, commerce: chambers }
  for (const kind of ['branch', 'commerce'] as const) {
    for (const row of rows[kind]) world.organizations.add(organizationOf(world, kind, row))
  }
}

function organizationOf(
  world: World,
  kind: Organization['kind'],
  [title, placeName, picture, president, number, desc]: Row,
): Omit<Organization, 'id'> {
  const { region, address, latitude, longitude } = placeNamed(placeName)
  const [city = '', area = ''] = region.split(' ')
  return {
    kind,
    title,
    desc,
    background_icon: world.pictureUrl(`covers/${picture}`),
    president: [{ id: memberCalled(world, president).id, job: '会长' }],
    number,
    city,
    area,
    address,
    latitude,
    longitude,
  }
}
