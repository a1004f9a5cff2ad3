import { banner } from './scenes/banners'
import { glassTowers, riverside } from './scenes/city'
import { conference, opening, tradeFair } from './scenes/events'
import { moods } from './scenes/moods'
import { golfGreen, lake, summit, teaHills } from './scenes/nature'
import { interiors, meetingRoom, openOffice, reception, teaRoom } from './scenes/rooms'
import { afternoonTea, banquet, coffeeAndLaptop, contract, tables } from './scenes/tables'
import { factory, harbour, train, warehouse } from './scenes/work'

const { dusk, night, dawn, noon, spring } = moods
const { oak, slate, sage, evening } = interiors
const { walnut, birch, marble } = tables

/** Every photo is 800 wide and 600 high. */
export const places = [
  riverside(dusk, 1),
  glassTowers(noon, 2),
  lake(spring, 3),
  riverside(noon, 4),
  harbour(dawn, 5),
  teaHills(spring, 6),
  riverside(night, 7),
  train(noon, 8),
  glassTowers(dusk, 9),
  summit(dawn, 10),
  golfGreen(noon, 11),
  riverside(dawn, 12),
]

export const offices = [
  meetingRoom(oak),
  openOffice(slate),
  reception(oak),
  factory(noon, 1),
  meetingRoom(evening),
  teaRoom(slate),
  openOffice(sage),
  warehouse(dawn, 2),
  reception(evening),
  meetingRoom(slate),
  openOffice(oak),
  reception(sage),
]

export const posts = [
  riverside(dusk, 21),
  afternoonTea(walnut, 22),
  tradeFair(slate, 23),
  summit(spring, 24),
  coffeeAndLaptop(birch, 25),
  conference(slate, 26),
  harbour(dusk, 27),
  banquet(walnut, 28),
  contract(birch),
  opening(oak, 30),
  teaHills(spring, 31),
  factory(dawn, 32),
  train(dusk, 33),
  golfGreen(spring, 34),
  teaRoom(sage),
  lake(dusk, 36),
  meetingRoom(sage),
  coffeeAndLaptop(walnut, 38),
  tradeFair(oak, 39),
  riverside(night, 40),
  afternoonTea(marble, 41),
  warehouse(noon, 42),
  summit(dusk, 43),
  conference(evening, 44),
]

export const covers = [
  glassTowers(dawn, 61),
  conference(oak, 62),
  riverside(noon, 63),
  tradeFair(sage, 64),
  summit(noon, 65),
  meetingRoom(oak),
  harbour(noon, 67),
  teaHills(spring, 68),
  riverside(dusk, 69),
  train(dawn, 70),
  lake(dawn, 71),
  reception(slate),
]

export const banners = [
  banner(riverside(dusk, 90), {
    title: '汇聚人脉 共创未来',
    note: '与湾区企业家同行',
    color: '#1B3F86',
  }),
  banner(tradeFair(slate, 82), {
    title: '秋季商品交易会',
    note: '会员专属观展通道',
    color: '#1953A4',
  }),
  banner(teaHills(spring, 83), {
    title: '明前春茶上市',
    note: '产地直供 新鲜到家',
    color: '#2C6A4F',
  }),
  banner(conference(slate, 84), {
    title: '商会年度盛典',
    note: '荣耀时刻 一起见证',
    color: '#141F45',
  }),
  banner(summit(dusk, 85), {
    title: '企业家徒步日',
    note: '走出办公室 遇见新朋友',
    color: '#4A3C78',
  }),
  banner(factory(noon, 86), { title: '走进标杆工厂', note: '看得见的智能制造', color: '#2B4C7A' }),
  banner(banquet(walnut, 87), {
    title: '同乡联谊晚宴',
    note: '一桌好菜 一席乡音',
    color: '#7A1B1E',
  }),
  banner(harbour(dawn, 88), {
    title: '出海服务专场',
    note: '报关 物流 一站对接',
    color: '#3D5F8C',
  }),
  banner(openOffice(oak), {
    title: '好办公 好生意',
    note: '联合办公空间开放参观',
    color: '#4C6C96',
  }),
  banner(golfGreen(noon, 90), { title: '会员友谊赛', note: '周末球场见', color: '#2F6B4A' }),
  banner(opening(slate, 91), { title: '好店开张', note: '为身边的新店点赞', color: '#B03A37' }),
  banner(afternoonTea(walnut, 92), {
    title: '以茶会友',
    note: '每周四下午 静候光临',
    color: '#4B342A',
  }),
]
