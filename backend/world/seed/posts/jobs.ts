import { people } from '../people'
import { placeNamed } from '../places'
import { asked, turn } from './parts'
import type { Post } from './post'

/** Whom members look for, and what the work is like. */
const rows: [by: string, role: string, work: string][] = [
  ['wujunjie', '夜班仓管', '会用扫码枪，记得住水果名的货架。'],
  ['xuhuimin', '配方助理', '鼻子灵，坐得住，愿意把同一款面霜试三十遍。'],
  ['guanyaozu', '点心学徒', '不怕早起，三年出师，师傅脾气不好但是心很好。'],
  ['fengjiahao', '运维工程师', '半夜电话响了不会生气，只会先看日志。'],
  ['suzhiqing', '打版师', '看一眼照片就知道省道该收在哪里。'],
  ['zhengyawen', '平面设计师', '能把标志放大，也能解释为什么不放大。'],
  ['linxiaotong', '绿植养护员', '每天走八栋楼，跟两百盆植物打招呼。'],
  ['luoyongjian', '项目经理', '会看图，会算料，会跟楼上楼下的邻居道歉。'],
  ['xiamengqi', '单证员', '细心到能发现一个空格，报关差一个字就是一天。'],
  ['wenxiaolan', '美术老师', '蹲下来跟孩子说话，腰要好。'],
  ['xuzhenhua', '电气调试工程师', '会编程序，也愿意钻到设备底下拧螺丝。'],
  ['jianwenjing', '烘焙师', '凌晨五点的面团，你是第一个跟它说早安的人。'],
  ['liuzhiqiang', '审计助理', '看见数字对上会由衷高兴的那种人。'],
  ['caizexin', '玩具设计师', '自己家里也有一柜子玩具的优先。'],
  ['zhongxueying', '民宿管家', '会修灯泡，会煮粥，会在客人想安静的时候消失。'],
  ['yanjiayi', '软装助理', '搬得动抱枕，也讲得清为什么是这个颜色。'],
  ['zengqinghui', '英文客服', '能用英文安慰一位收到破盘子的老奶奶。'],
  ['chenguodong', '展厅讲解员', '认得一百二十种砖，还能讲出它们的脾气。'],
  ['yaotingting', '修图师', '修掉黑眼圈，留下笑纹。'],
  ['huangsimin', '律师助理', '写字工整，问问题不怕麻烦。'],
  ['daiyongqiang', '模具工', '十年以上经验，耳朵能听出模具合没合紧。'],
  ['duyuqing', '关卡策划', '请附上一个你设计的、能让人骂出来又想再玩一次的关卡。'],
  ['hepeishan', '储备店长', '从传菜做起，半年看你，一年看店。'],
  ['lizhenbang', '安装师傅', '爬得了梯子，哄得了门口的狗。'],
  ['penglijuan', '招聘顾问', '喜欢打电话，喜欢听别人讲故事。'],
  ['mozhenyu', '水洗工艺师', '知道一条裤子穿三年以后是什么样子。'],
  ['songyutong', '花艺师', '不怕冷库，不怕玫瑰刺，周六早上起得来。'],
  ['zhoujianing', '实施工程师', '一半时间在车间，一半时间在去车间的路上。'],
  ['chengsiyuan', '印刷机长', '四色六色都开过，眼睛比色卡准。'],
  ['xiewanyi', '健康顾问', '能让程序员自愿站起来的人。'],
  ['gaotianyu', '产品测试员', '工作内容：下雨天去山上睡觉，回来写报告。'],
  ['tangjiaxin', '活动执行', '流程表第四页改了，你是第一个发现的。'],
  ['yuhuilin', '商标代理人', '一年见过两千个名字，还能为第两千零一个高兴。'],
  ['kezhiming', '木工师傅', '会榫卯最好，不会我们有人教。'],
  ['maxiaofeng', '口味研发员', '吃辣等级中等以上，能说出“差一点点”差在哪里。'],
  ['yuanmeiling', '工程主管', '管三栋楼的水电，和九百个人的“怎么又不凉了”。'],
  ['jianghaoran', '数据标注组长', '眼睛好，耐心更好，带六个人。'],
  ['oujianwen', '研学领队', '会讲故事，会数人头，数两遍。'],
  ['panyaodong', '台面师傅', '手工包边，一天不求多，求直。'],
  ['renzimo', '结构工程师', '能让好看的东西也装得进电池。'],
  ['abudu', '品控专员', '工作餐之外，每天还要吃半斤干果。'],
  ['weishufen', '售后专员', '教老人家用机器，第五遍还像第一遍。'],
  ['qinlang', '前端工程师', '括号对得齐的优先，大爷会检查。'],
  ['fanlihua', '镶嵌师傅', '手稳，眼明，晚上不熬夜。'],
  ['yejingyi', '课程助教', '会摆椅子，也会看出谁想说话又没说。'],
  ['guyun', '检测工程师', '喜欢把东西弄坏，并写清楚是怎么坏的。'],
  ['mengfanchao', '招商专员', '每天两万步，认得每栋楼的保安。'],
  ['lujiamin', '厨房帮手', '吃素最好，不吃素也行，爱笑就可以。'],
  ['dengwenbin', '投资分析师', '会做表格，更会去车间里站一天。'],
  ['fangyaqin', '盘扣师傅', '一颗扣子二十分钟，急不得。'],
]

const openings = [
  (place: string, role: string) => `${place}招${role}一位。`,
  (place: string, role: string) => `想请一位${role}，在${place}上班。`,
  (place: string, role: string) => `团队里缺一位${role}，地点${place}。`,
  (place: string, role: string) => `【招聘】${role}，${place}。`,
  (place: string, role: string) => `有没有朋友想换工作？我们在${place}找${role}。`,
  (place: string, role: string) => `${role}还差一位，${place}，越快越好。`,
  (place: string, role: string) => `公司又坐不下了，还是要招人：${role}，${place}。`,
]

const closings = [
  '试用期全薪，推荐成功请喝早茶。',
  '简历不用长，写一件自己做成过的事。',
  '午饭公司管。',
  '周末双休，真的双休。',
  '直接打电话给我，比投简历快。',
  '上班不打卡，下班不装忙。',
  '薪水面谈，谈完不会压。',
  '没有经验也可以聊聊，我们也是这么过来的。',
  '面试就在工位上，做半小时再谈。',
  '年底有分红，数字写进合同。',
  '老板就是我，脾气可以先打听。',
]

const questions = [
  ['有位朋友很合适，推给您了。', '谢谢，已经约了明天。'],
  ['提供住宿吗？', '有，走路八分钟。'],
  ['可以接受应届生吗？', '可以，有人带。'],
  ['把这句要求写进了我们自己的招聘里，借用一下。'],
  ['我妹妹想试试，周末面试方便吗？', '方便，到了打我电话。'],
  ['请问年龄有限制吗？', '没有，能干就行。'],
  ['已转给人事群。'],
  ['还招吗？', '还差一位。'],
  ['写得我都想投了。', '您来当顾问吧。'],
] as const

const districtOf = (place = '天河路商业中心') => placeNamed(place).region.split(' ')[1]!.slice(0, 2)

const readers = rows.map(([by]) => by)

export const jobs: readonly Post[] = rows.map(([by, role, work], index) => {
  const district = districtOf(people.find(({ handle }) => handle === by)?.place)
  return {
    by,
    text: turn(openings, index)(district, role) + work + turn(closings, index),
    tag: '招聘',
    comments: asked(by, readers, questions, index),
  }
})
