/*
 * Binds scene functions to fixed arguments and groups them into albums of functions that take no
 * arguments and return a drawing. Loading the module draws nothing; a scene runs when its function
 * is called. The keys of `photos` and `tallPhotos` become kinds of pictures themselves, while the
 * plain lists are each one kind that mixes scenes. Within a kind the position counts from 1, so
 * "harbour/2" is the second take of harbour, and a new take belongs at the end if existing names
 * are to keep their pictures. The frame and its size are added by the caller.
 */
import { advertisement } from './scenes/advertisement'
import { banner } from './scenes/banners'
import { glassTowers, riverside } from './scenes/city'
import { accounts, blueprint, calligraphy, swatches } from './scenes/desks'
import { childDrawing } from './scenes/drawings'
import { conference, opening, tradeFair } from './scenes/events'
import { choppingBoard, dimSum, lunchBoxes, noodles, soups } from './scenes/food'
import { award, bouquet } from './scenes/gifts'
import {
  cafe,
  guestRoom,
  livingRoom,
  paintingClass,
  photoStudio,
  renovation,
  workshop,
} from './scenes/homes'
import { dryingPeel, kitchen, roastWindow, stall } from './scenes/kitchens'
import { bottlingLine, cells, laboratory } from './scenes/laboratory'
import { circuit, controlPanel, serverRoom, tools } from './scenes/machines'
import { boards, boxes, parcels, slabs, timberYard } from './scenes/materials'
import { moods } from './scenes/moods'
import { golfGreen, lake, summit, teaHills } from './scenes/nature'
import {
  campsite,
  forestPath,
  groupPhoto,
  orchard,
  riverRun,
  sharedLunch,
  sportsHall,
} from './scenes/outdoors'
import { atTheSign, businessLicence, visitingCard } from './scenes/papers'
import { phone } from './scenes/phone'
import { interiors, meetingRoom, openOffice, reception, teaRoom } from './scenes/rooms'
import { arcades, buildingSite, lorry, parade, rainyStreet, shopFront } from './scenes/streets'
import { afternoonTea, banquet, coffeeAndLaptop, contract, tables } from './scenes/tables'
import { clothesRail, fabricRolls, sewingHall, tailoring } from './scenes/textiles'
import { factory, harbour, train, warehouse } from './scenes/work'

/**
 * Moods go to the scenes with a view outdoors, such as riverside or harbour, and guestRoom takes
 * one after its interior. They are values from the moods module, not names: the 'night' that
 * childDrawing gets is a plain string and has nothing to do with the mood `night`.
 */
const { dusk, night, dawn, noon, spring } = moods
/**
 * Interiors are the first argument of the indoor scenes. `evening` belongs here and not to the
 * moods, so it fits meetingRoom but not riverside. The 'oak' that atTheSign gets is again a
 * string, not this value. meetingRoom takes nothing else, so "meeting/1", "offices/1" and
 * "covers/6" all come from the same call, meetingRoom(oak).
 */
const { oak, slate, sage, evening } = interiors
/**
 * Tables are what close-up scenes such as contract, noodles or afternoonTea are given to lie on.
 * Most of those take the table first, but paint more from further arguments, so two takes on
 * walnut can still differ, as the calligraphy with '守正' and with '静' does.
 */
const { walnut, birch, marble } = tables

/** One picture of a scene for each list of its arguments, drawn when it is asked for. */
const of = <Args extends unknown[]>(scene: (...args: Args) => string, ...takes: Args[]) =>
  takes.map((args) => () => scene(...args))

/** Photos of 800 by 600, by what they show. */
export const photos = {
  accounts: of(accounts, [birch, 1], [marble, 2]),
  award: of(award, [walnut, '年度创新企业'], [marble, '优秀会员单位'], [walnut, '最佳雇主']),
  banquet: of(banquet, [walnut, 28], [birch, 29]),
  blueprint: of(blueprint, [birch], [walnut, '#2B4C5A']),
  boards: of(
    boards,
    [['#D9A869', '#C9935A', '#E2B57A'], 1],
    [['#A5703F', '#8C5A34', '#B98148'], 2],
  ),
  bottling: of(bottlingLine, ['cream'], ['juice'], ['sauce']),
  boxes: of(boxes, [1], [2], [3]),
  cafe: of(cafe, [sage, 1], [oak, 2], [evening, 3]),
  calligraphy: of(
    calligraphy,
    [walnut, '守正'],
    [birch, '和气生财'],
    [marble, '厚德载物'],
    [walnut, '静'],
  ),
  camp: of(campsite, [1]),
  cells: of(cells, ['#E9A7C4', 1], ['#A7D3E9', 2]),
  chopping: of(choppingBoard, [birch, 1], [walnut, 2]),
  circuit: of(circuit, ['green', 1], ['blue', 2], ['black', 3]),
  clothes: of(
    clothesRail,
    [oak, 'soft', 1],
    [slate, 'denim', 2],
    [sage, 'bright', 3],
    [evening, 'soft', 4],
  ),
  conference: of(conference, [slate, 26], [evening, 44], [oak, 62]),
  contract: of(contract, [birch], [walnut], [marble]),
  dimSum: of(dimSum, [walnut], [birch, true], [marble, true]),
  drawing: of(childDrawing, [birch, 'family'], [walnut, 'night'], [marble, 'office']),
  factory: of(factory, [dawn, 32], [noon, 1], [dusk, 3]),
  fair: of(tradeFair, [slate, 23], [oak, 39], [sage, 65]),
  fabric: of(fabricRolls, [1], [2]),
  golf: of(golfGreen, [spring, 34], [noon, 11]),
  group: of(
    groupPhoto,
    ['越秀分会走进企业', '#1953A4', 1],
    ['年度员工大会', '#B3261E', 2],
    ['新店开业大吉', '#C2562B', 3],
    ['徒步部落第一百站', '#2F6B55', 4],
    ['智能制造参访团', '#34496B', 5],
    ['毕业快乐', '#7C4B93', 6],
  ),
  harbour: of(harbour, [dusk, 27], [dawn, 5], [noon, 67]),
  kitchen: of(kitchen, [1], [2]),
  lab: of(laboratory, [1], [2]),
  lake: of(lake, [dusk, 36], [spring, 3], [dawn, 71]),
  laptop: of(coffeeAndLaptop, [birch, 25], [walnut, 38], [marble, 39]),
  living: of(livingRoom, [oak], [sage], [slate], [evening]),
  lorry: of(
    lorry,
    [dawn, '#D9483B', 2],
    [dusk, '#2F6FD0', 6],
    [noon, '#2F8F6B', 4],
    [night, '#E8862E', 5],
  ),
  lunch: of(sharedLunch, [1]),
  lunchBoxes: of(lunchBoxes, [1]),
  meeting: of(meetingRoom, [oak], [sage], [slate], [evening]),
  noodles: of(noodles, [walnut, soups.clear, 3], [marble, soups.dark, 4], [birch, soups.red, 5]),
  office: of(openOffice, [slate], [sage], [oak], [evening]),
  opening: of(opening, [oak, 30], [slate, 91], [sage, 33]),
  orchard: of(orchard, ['orange', 1], ['tomato', 2], ['pear', 3]),
  painting: of(paintingClass, [sage, 1], [oak, 2]),
  parade: of(parade, [noon, 1], [dusk, 2]),
  panel: of(controlPanel, ['装箱线 一号', 1], ['注塑机 七号', 2], ['恒温恒湿', 3]),
  parcels: of(parcels, [1], [2]),
  peel: of(dryingPeel, [1], [2]),
  phone: of(phone, [walnut, 'live', 1], [birch, 'orders', 2], [marble, 'map', 3]),
  rain: of(rainyStreet, [1], [4]),
  reception: of(reception, [oak], [evening], [sage]),
  renovation: of(renovation, [oak, 1], [sage, 2], [slate, 3]),
  riverside: of(riverside, [dusk, 21], [night, 40], [noon, 4], [dawn, 12]),
  room: of(guestRoom, [oak, dawn], [sage, spring], [slate, dusk]),
  run: of(riverRun, [dawn, 1], [dusk, 2]),
  servers: of(serverRoom, [1], [2]),
  sewing: of(sewingHall, [1], [2]),
  shop: of(
    shopFront,
    [{ sign: '德政北咖啡', color: '#2F6B55' }, ['#6B4B33', '#F4EFE6', '#C9963F'], 1],
    [{ sign: '岭南茶庄', color: '#B3261E' }, ['#2F6B55', '#C9AE87', '#8E2A22'], 2],
    [{ sign: '半亩花田', color: '#C75B7A' }, ['#E07BA5', '#5E9A74', '#F6D98A'], 3],
    [{ sign: '立群文具', color: '#1953A4' }, ['#3E77B6', '#F2B33D', '#E5484D'], 4],
    [{ sign: '饮和食德', color: '#C2562B' }, ['#F4EFE6', '#C4604A', '#8C5A34'], 5],
    [{ sign: '六榕素食', color: '#4E8A5A' }, ['#7DB14B', '#F1F3DF', '#E8A13A'], 6],
  ),
  site: of(buildingSite, [noon, 1], [dusk, 2], [dawn, 3]),
  slabs: of(slabs, [oak, 1], [slate, 2]),
  sport: of(sportsHall, ['#3F9B74', 1], ['#3E77B6', 2]),
  stall: of(stall, ['fruit', 1], ['dried', 2], ['green', 3]),
  studio: of(
    photoStudio,
    ['#F8D9CF', 'skinCare'],
    ['#CFE0F4', 'handbag'],
    ['#E2EBDF', 'armchair'],
    ['#F6E3C3', 'sauces'],
    ['#DDE3F4', 'ring'],
    ['#FBE7C9', 'figurines'],
    ['#E4E8EE', 'jeans'],
    ['#EADBC8', 'coffeeBag'],
  ),
  summit: of(summit, [spring, 24], [dusk, 43], [dawn, 10]),
  swatches: of(
    swatches,
    [marble, ['#E8862E', '#F6D98A', '#C8463C', '#2F6B55', '#F4EFE6', '#34496B']],
    [birch, ['#E07BA5', '#F8D9CF', '#C75B7A', '#7C4B93', '#F4F1EA', '#2F6B8F']],
    [walnut, ['#2F6B55', '#E9D6B5', '#A8C686', '#C9963F', '#F4EFE6', '#8C5A34']],
  ),
  tailoring: of(
    tailoring,
    ['#34496B', ['#E5484D', '#F6C453', '#4E9A86', '#F4F1EA']],
    ['#8E2A22', ['#E9C063', '#2B2730', '#F4F1EA', '#C46A54']],
  ),
  tea: of(afternoonTea, [walnut, 22], [marble, 41], [birch, 42]),
  teaHills: of(teaHills, [spring, 31], [dawn, 32]),
  teaRoom: of(teaRoom, [sage], [slate], [oak]),
  timber: of(timberYard, [1], [2]),
  tools: of(tools, [1], [2]),
  towers: of(glassTowers, [noon, 2], [dusk, 9], [dawn, 61]),
  train: of(train, [dusk, 33], [noon, 8]),
  warehouse: of(warehouse, [noon, 42], [dawn, 2]),
  workshop: of(workshop, [slate, 1], [oak, 2], [sage, 3]),
}

/** Photos of 600 by 800. */
export const tallPhotos = {
  arcades: of(arcades, [noon, 1], [dusk, 4], [dawn, 2]),
  bouquet: of(
    bouquet,
    [['#F6E3DD', '#E9C7BE'], ['#E07BA5', '#F2B8C6', '#FFF3E6', '#C8463C'], 1],
    [['#E6EEF5', '#C9D8E8'], ['#6F8FD0', '#F4F6FA', '#B9C8EC', '#E9D98A'], 2],
    [['#F4EBD9', '#E3D0AE'], ['#F2A23A', '#F6D98A', '#E5722F', '#FFF3E6'], 3],
  ),
  forest: of(forestPath, [spring, 1], [noon, 2]),
  roast: of(roastWindow, [1], [2]),
}

/**
 * `of` binds one scene at a time, so a list that mixes scenes spreads several results of one take
 * each. The number passed to each scene here equals its position, but naming goes by position
 * alone: "places/5" reads index 4 and calls harbour(dawn, 5). Moving that line would change its
 * name and not its drawing. Some takes also occur in `photos`, where the same harbour call is
 * "harbour/2", so a change to the scene shows under both names.
 */
export const places = [
  ...of(riverside, [dusk, 1]),
  ...of(glassTowers, [noon, 2]),
  ...of(lake, [spring, 3]),
  ...of(riverside, [noon, 4]),
  ...of(harbour, [dawn, 5]),
  ...of(teaHills, [spring, 6]),
  ...of(riverside, [night, 7]),
  ...of(train, [noon, 8]),
  ...of(glassTowers, [dusk, 9]),
  ...of(summit, [dawn, 10]),
  ...of(golfGreen, [noon, 11]),
  ...of(riverside, [dawn, 12]),
]

/** Proof that members send with their certification: a licence, a sign and a card. */
export const proof = [
  ...of(businessLicence, [walnut]),
  ...of(atTheSign, ['oak']),
  ...of(visitingCard, [birch, '#1953A4']),
]

/**
 * Unlike in `places`, the numbers passed here do not follow the position: "offices/4" is
 * factory(noon, 1) and "offices/8" is warehouse(dawn, 2). The scenes alternate, so neighbouring
 * numbers show different kinds of rooms, and the scenes that return do so with another interior,
 * as meetingRoom does with oak, evening and slate at 1, 5 and 10. These share the 800 by 600 frame
 * of `photos`.
 */
export const offices = [
  ...of(meetingRoom, [oak]),
  ...of(openOffice, [slate]),
  ...of(reception, [oak]),
  ...of(factory, [noon, 1]),
  ...of(meetingRoom, [evening]),
  ...of(teaRoom, [slate]),
  ...of(openOffice, [sage]),
  ...of(warehouse, [dawn, 2]),
  ...of(reception, [evening]),
  ...of(meetingRoom, [slate]),
  ...of(openOffice, [oak]),
  ...of(reception, [sage]),
]

/**
 * The scenes are drawn for 800 by 600, but a cover shows only the part from 84 to 532 of the
 * height, 448 units, at the full width. Scaled by 750 / 800 that gives exactly 750 by 420 without
 * distortion. Whatever a scene has in its top 84 or bottom 68 units is therefore lost, which
 * matters when choosing a new one. Where a number is passed, it is the position plus 60, as in
 * riverside(noon, 63) for "covers/3"; the two rooms take none.
 */
export const covers = [
  ...of(glassTowers, [dawn, 61]),
  ...of(conference, [oak, 62]),
  ...of(riverside, [noon, 63]),
  ...of(tradeFair, [sage, 64]),
  ...of(summit, [noon, 65]),
  ...of(meetingRoom, [oak]),
  ...of(harbour, [noon, 67]),
  ...of(teaHills, [spring, 68]),
  ...of(riverside, [dusk, 69]),
  ...of(train, [dawn, 70]),
  ...of(lake, [dawn, 71]),
  ...of(reception, [slate]),
]

/** What the banners of the home tab say, over a photo. */
export const banners = [
  () =>
    banner(riverside(dusk, 90), {
      title: '汇聚人脉 共创未来',
      note: '与湾区企业家同行',
      color: '#1B3F86',
    }),
  () =>
    banner(tradeFair(slate, 82), {
      title: '会员展销周',
      note: '会员专属观展通道',
      color: '#1953A4',
    }),
  () =>
    banner(teaHills(spring, 83), {
      title: '高山新茶上市',
      note: '产地直供 新鲜到家',
      color: '#2C6A4F',
    }),
  () =>
    banner(conference(slate, 84), {
      title: '商会年度盛典',
      note: '荣耀时刻 一起见证',
      color: '#141F45',
    }),
  () =>
    banner(summit(dusk, 85), {
      title: '企业家徒步日',
      note: '走出办公室 遇见新朋友',
      color: '#4A3C78',
    }),
  () =>
    banner(factory(noon, 86), {
      title: '走进标杆工厂',
      note: '看得见的智能制造',
      color: '#2B4C7A',
    }),
  () =>
    banner(banquet(walnut, 87), {
      title: '同乡联谊晚宴',
      note: '一桌好菜 一席乡音',
      color: '#7A1B1E',
    }),
  () =>
    banner(harbour(dawn, 88), {
      title: '出海服务专场',
      note: '报关 物流 一站对接',
      color: '#3D5F8C',
    }),
  () =>
    banner(openOffice(oak), {
      title: '好办公 好生意',
      note: '联合办公空间开放参观',
      color: '#4C6C96',
    }),
  () => banner(golfGreen(noon, 90), { title: '会员友谊赛', note: '周末球场见', color: '#2F6B4A' }),
  () =>
    banner(opening(slate, 91), { title: '好店开张', note: '为身边的新店点赞', color: '#B03A37' }),
  () =>
    banner(afternoonTea(walnut, 92), {
      title: '以茶会友',
      note: '每周四下午 静候光临',
      color: '#4B342A',
    }),
]

/**
 * These are written as functions by hand because `of` would need the finished photo as an
 * argument, and dimSum or harbour would then be drawn while the module loads. Here the photo is
 * drawn first, on each call, and its SVG text is passed on to be combined with the words. The
 * photos are the same calls as "dimSum/1" and "harbour/2", made for a wide frame, while the result
 * is shown at 600 by 800.
 */
export const advertisements = [
  () =>
    advertisement(dimSum(walnut), {
      title: '周四下午茶',
      note: '三十个席位 · 三十位新朋友',
      action: '留一个座位',
      color: '#1953A4',
    }),
  () =>
    advertisement(harbour(dawn, 5), {
      title: '走进南沙港',
      note: '看一只集装箱怎样出海',
      action: '一起去看看',
      color: '#2F5F85',
    }),
]
