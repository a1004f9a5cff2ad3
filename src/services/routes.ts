import type { PageStyle, TabItem } from '@/shell/pages/types'

export interface RouteStyle extends PageStyle {
  /** False where the page shows no queued dialogs: it comes with a package, or is a native view. */
  feedback?: false
}

/** Every page of the app. A page's file is its route: "pages/index/index" is `src/pages/index/index.vue`. */
const table = {
  'pages/index/index': { title: 'Tavlo人脉', customBar: true },
  'pages/video/index': { customBar: true, noScroll: true, noBounce: true, background: '#000' },
  'pages/location/choose': { customBar: true, noScroll: true },
  'pages/connect/index': { title: '人脉', customBar: true },
  'pages/connect/modalOverlay': {
    customBar: true,
    noBounce: true,
    background: 'transparent',
    opening: 'fade',
  },
  'pages/platform/index': { title: '平台', customBar: true },
  'pages/message/index': { title: '消息', customBar: true },
  'pages/message/notice': { title: '通知消息' },
  'pages/mine/index': { title: '我的', customBar: true },
  'pages/connect/connectWx': { title: '附近人脉', customBar: true },
  'pages/connect/nearby': { title: '附近人脉', customBar: true },
  'pages/index/communicate': { title: '消息' },
  'pages/index/my': { customBar: true },
  'pages/index/businessAssociation': { title: '商协会', customBar: true },
  'pages/connect/connectSetting': { title: '人脉设置' },
  'pages/connect/shareUserApp': { customBar: true, background: 'transparent', opening: 'fade' },
  'pages/index/openUrl': {},
  'pages/content/detail': { title: '动态详情', pullDownRefresh: true },
  'pages/popup/popup': { customBar: true },

  'pagesNative/videoFeed': { customBar: true, background: '#000', feedback: false },
  'pagesNative/videoSurface': { feedback: false },

  'pagesChat/chat/chat': { title: '聊天', noBounce: true, menuButton: true },

  'pagesPackages/im/conversations': { title: '消息', feedback: false },
  'pagesPackages/im/chat': { title: '聊天', noBounce: true, menuButton: true, feedback: false },
  'pagesPackages/im/records': { title: '聊天记录', feedback: false },
  'pagesPackages/im/chatSettings': { title: '聊天设置', feedback: false },
  'pagesPackages/im/remark': { title: '设置备注' },
  'pagesPackages/im/createGroup': { title: '创建群聊', feedback: false },
  'pagesPackages/im/contacts': { title: '联系人', feedback: false },
  'pagesPackages/im/groups': { title: '群聊', feedback: false },
  'pagesPackages/im/addFriend': { title: '添加好友', feedback: false },
  'pagesPackages/im/notifications': { title: '通知', feedback: false },
  'pagesPackages/im/users': { title: '用户列表', feedback: false },
  'pagesPackages/im/groupSettings': { title: '群聊设置' },
  'pagesPackages/im/groupMembers': { title: '群成员' },
  'pagesPackages/im/editGroupNotice': { title: '编辑群公告' },
  'pagesPackages/im/groupNotices': { title: '群公告', feedback: false },
  'pagesPackages/im/groupCode': { title: '群二维码', feedback: false },
  'pagesPackages/im/forward': { title: '转发消息', feedback: false },
  'pagesPackages/im/video': {
    customBar: true,
    noBounce: true,
    background: '#000',
    opening: 'slowFade',
    feedback: false,
  },
  'pagesPackages/im/code': { title: '代码', feedback: false },

  'pagesPackages/account/profile': { title: '资料' },
  'pagesPackages/account/bindMobile': { title: '资料' },
  'pagesPackages/account/cropImage': { title: '资料' },
  'pagesPackages/account/webView': {},
  'pagesPackages/account/changePassword': { title: '设置' },
  'pagesPackages/account/setPassword': { title: '设置' },
  'pagesPackages/account/deactivate': { title: '设置' },
  'pagesPackages/account/verifyName': { title: '身份认证' },

  'pagesContacts/index/myFriend/friendList': { title: '好友列表' },
  'pagesContacts/index/myFriend/newFriend': { title: '新好友', pullDownRefresh: true },
  'pagesContacts/index/myFriend/applyDetail': { title: '好友申请' },
  'pagesContacts/index/myFriend/add': { title: '申请添加好友' },
  'pagesContacts/index/nearContacts/nearContactsList': { title: '附近人脉列表', pullDownRefresh: true },
  'pagesContacts/index/nearContacts/usersSearch': { title: '用户搜索' },
  'pagesContacts/index/activity/index': { title: '活动列表', pullDownRefresh: true },
  'pagesContacts/index/activity/activityDetail': { title: '活动详情', pullDownRefresh: true },
  'pagesContacts/index/demand/demand': { title: '商机', pullDownRefresh: true },
  'pagesContacts/index/demand/myDemand': { title: '我的商机', pullDownRefresh: true },
  'pagesContacts/index/demand/detail': { title: '商机详情' },
  'pagesContacts/index/demand/add': { title: '发布商机' },
  'pagesContacts/index/userActivity/addActivityDefault': { title: '发布活动' },
  'pagesContacts/index/tribal/videoDetail': { title: 'Tavlo视频详情', customBar: true, background: '#000' },
  'pagesContacts/index/tribal/videoDetailCopy': { title: 'Tavlo视频详情', customBar: true, background: '#000' },
  'pagesContacts/index/activity/pay': { title: '支付' },
  'pagesContacts/index/activity/myActivity': { title: '我的活动', pullDownRefresh: true },
  'pagesContacts/index/activity/apply': { title: '活动报名' },
  'pagesContacts/index/activity/participant': { title: '参与人员' },
  'pagesContacts/index/activity/sign': { title: '签到' },

  'pagesSelfConnect/selfSearch/selfSearch': { title: '私域人脉搜索' },
  'pagesSelfConnect/selfAdd/selfAdd': { title: '添加人脉' },
  'pagesSelfConnect/desktop/index': { title: '电脑端访问', barColor: '#e0e9f5' },
  'pagesSelfConnect/selfDetail/selfDetail': { title: '人脉详情' },
  'pagesSelfConnect/aroundMap/aroundMap': { title: '周边人脉', customBar: true },
  'pagesSelfConnect/aroundMap/native': { title: '周边人脉', customBar: true },
  'pagesSelfConnect/nearAroundMap/index': { title: '周边人脉', customBar: true },
  'pagesSelfConnect/nearAroundMap/native': { title: '周边人脉', customBar: true },

  'pagesAi/index/index': {
    title: 'TavloAI',
    customBar: true,
    noScroll: true,
    noBounce: true,
    waitsForViewer: true,
  },

  'pagesBlock/index/blockSetting': { title: '屏蔽设置', customBar: true, pullDownRefresh: true },

  'pagesRegistered/bindIos': { title: '绑定手机号码', customBar: true, noBounce: true },
  'pagesRegistered/hobby': { title: '兴趣爱好' },
  'pagesRegistered/region': { title: '地区信息' },

  'pagesCommerce/index/commerceDetail': { title: '商会协会介绍' },
  'pagesCommerce/index/presidentDetail': { title: '会长介绍' },
  'pagesCommerce/index/joinCommerce': { title: '加入商会' },
  'pagesCommerce/index/joinCommerceCondition': { title: '入会条件' },
  'pagesCommerce/index/creationCommerce': { title: '创建商会' },

  'pagesBranch/index/branchUserList': {
    title: '会员地图',
    customBar: true,
    noScroll: true,
    noBounce: true,
  },
  'pagesBranch/index/myBranch': { title: '我的分会' },
  'pagesBranch/index/appBranchUserList': { title: '会员地图' },
  'pagesBranch/index/branchDetail': { title: '分会联盟介绍' },
  'pagesBranch/index/presidentDetail': { title: '会长介绍' },
  'pagesBranch/index/branchCode': { title: '邀请入会' },
  'pagesBranch/index/creationBranch': { title: '创建分会' },
  'pagesBranch/index/presidentRules': { title: '会长守则' },
  'pagesBranch/index/branchAudit': { title: '入会审核' },
  'pagesBranch/index/joinBranch': { title: '申请加入分会' },
  'pagesBranch/index/memberManagement': { title: '成员管理' },

  'pagesDownload/downLoadAppTips': { title: '下载App', customBar: true },

  'pagesHome/index/myFocus': { title: '关注', pullDownRefresh: true },
  'pagesHome/index/myFans': { title: '粉丝', pullDownRefresh: true },
  'pagesHome/index/information': { title: '活动资讯', pullDownRefresh: true },
  'pagesHome/index/my': { title: '人脉圈', customBar: true, pullDownRefresh: true },
  'pagesHome/index/search': { title: '搜索', customBar: true, pullDownRefresh: true },
  'pagesHome/index/topic': { title: '话题', pullDownRefresh: true },
  'pagesHome/index/shareGoodsToCircle': { title: '分享到Tavlo人脉圈' },
  'pagesHome/index/addDynamic': { title: '发布动态' },
  'pagesHome/index/tagList': { title: '点赞用户', pullDownRefresh: true },
  'pagesHome/index/tavlo': { title: 'Tavlo资讯', pullDownRefresh: true },
  'pagesHome/honor/honor': { title: '我的勋章' },
  'pagesHome/honor/gongDetail': { title: '勋章详情', background: 'var(--page)' },
  'pagesHome/honor/gongDetailSwiper': { title: '勋章详情', background: 'var(--page)' },
  'pagesHome/honor/awards': { title: '已获奖品', pullDownRefresh: true },

  'pagesUser/assert/wxAssert': { title: '维护公告', customBar: true },
  'pagesUser/assert/assert': { customBar: true, opening: 'fade' },
  'pagesUser/tribal/addTribal': { title: '加入部落申请' },
  'pagesUser/tribal/createTribal': { title: '创建部落申请' },
  'pagesUser/upgrade/upgrade': { title: '升级服务' },
  'pagesUser/referrer/referrerRanking': { title: '引荐人榜单', customBar: true },
  'pagesUser/referrer/referrerTotalRanking': { title: '引荐人累计榜单' },
  'pagesUser/prove/prove': { title: '我的引荐', customBar: true, pullDownRefresh: true },
  'pagesUser/sponsor/sponsor': { title: '我要赞助奖品' },
  'pagesUser/about/about': { title: '关于我们' },
  'pagesUser/policy/policy': { title: '隐私政策' },
  'pagesUser/agreement/agreement': { title: '用户许可协议' },
  'pagesUser/richDesc/index': { title: '私脉地图说明', barColor: '#F0F1F5' },
  'pagesUser/certification/certification': { title: '身份认证' },
  'pagesUser/certification/certStatus': { title: '认证状态' },
  'pagesUser/certification/forCertification': { title: '为他人证明' },
  'pagesUser/certification/referrerConfirm': { title: '引荐人确认' },
  'pagesUser/certification/share': { title: '认证分享' },
  'pagesUser/complaints/complaints': { title: '投诉' },
  'pagesUser/code/myCode': { title: '我的邀请码' },
  'pagesUser/card/myCard': { title: '我的名片', pullDownRefresh: true },
  'pagesUser/card/userDetail': { title: '用户详情' },
  'pagesUser/set/index': { title: '设置' },
  'pagesUser/setting/userInfoPageOnlyOne': { title: '资料' },
  'pagesUser/setting/bindWechat': { title: '绑定微信' },
  'pagesUser/help/helpCenter': { title: '帮助中心' },
  'pagesUser/help/category': { title: '问题分类' },
  'pagesUser/help/questionList': { title: '问题列表' },
  'pagesUser/help/questionDetail': { title: '问题详情' },
  'pagesUser/educate/edit': { title: '编辑教育经历' },
  'pagesUser/educate/schoolList': { title: '选择学校' },
  'pagesUser/educate/add': { title: '新增学校' },
  'pagesUser/feedback/feedback': { title: '意见反馈' },
  'pagesUser/wallet/myWallet': { title: 'Tavlo值记录', customBar: true, pullDownRefresh: true },
  'pagesUser/wallet/myTavlocoin': { title: '我的Tavlo币', customBar: true, pullDownRefresh: true },
  'pagesUser/wallet/trench': { title: 'Tavlo值获取渠道' },
  'pagesUser/wallet/reward': { title: '奖励方案' },
  'pagesUser/wallet/yearRanking': { title: 'Tavlo值年度排行榜' },
  'pagesUser/wallet/aggregateRanking': { title: 'Tavlo值累计排行榜' },

  'pagesGoods/goodsDetail': { title: '商品详情' },
  'pagesGoods/addGoods': { title: '编辑商品' },
  'pagesGoods/sortGoods': { title: '商品排序', noScroll: true },
  'pagesGoods/myShop': { title: '我的橱窗', pullDownRefresh: true },
  'pagesGoods/selectFriend': { title: '选择好友' },
  'pagesGoods/webview': {},

  'pagesConnectSub/shareUserApp': { customBar: true, background: 'transparent', opening: 'fade' },
  'pagesConnectSub/connectSetting': { title: '人脉设置' },

  'pagesLottery/signIn/index': { title: '活动签到' },

  'pagesGoodNews/index/addGoodNews': { title: '发布喜报', customBar: true },
  'pagesGoodNews/index/chooseUser': { title: '选择用户' },
  'pagesGoodNews/index/goodNewList': { title: '喜报列表', pullDownRefresh: true },

  'pagesInvite/myInvite/index': { title: '我的邀请', customBar: true, pullDownRefresh: true },

  'pagesLink/index/index': { title: '人脉链路' },
} satisfies Record<string, RouteStyle>

export type RoutePath = keyof typeof table

/** How pages are named to be opened: a typo fails the build. */
export type PagePath = `/${RoutePath}` | `/${RoutePath}?${string}`

/** For addresses that come from elsewhere, such as links and notices: where no page is, none opens. */
export const givenPath = (url: string): PagePath => url as PagePath

export const routes: Readonly<Record<RoutePath, RouteStyle>> = table

/** Routes that show the page of another one. */
export const sharedPages: Partial<Record<string, RoutePath>> = {
  'pagesPackages/account/profile': 'pagesUser/setting/userInfoPageOnlyOne',
  'pagesPackages/account/bindMobile': 'pagesUser/setting/userInfoPageOnlyOne',
  'pagesPackages/account/cropImage': 'pagesUser/setting/userInfoPageOnlyOne',
  'pagesPackages/account/webView': 'pages/index/openUrl',
  'pagesGoods/webview': 'pages/index/openUrl',
  // Members sign in by codes and have no passwords.
  'pagesPackages/account/changePassword': 'pagesUser/set/index',
  'pagesPackages/account/setPassword': 'pagesUser/set/index',
  'pagesPackages/account/deactivate': 'pagesUser/set/index',
  'pagesPackages/account/verifyName': 'pagesUser/certification/certification',
  'pagesPackages/im/conversations': 'pages/message/index',
  'pagesPackages/im/chat': 'pagesChat/chat/chat',
  'pagesPackages/im/contacts': 'pagesContacts/index/myFriend/friendList',
  'pagesPackages/im/addFriend': 'pagesContacts/index/nearContacts/usersSearch',
  'pagesPackages/im/users': 'pagesContacts/index/nearContacts/usersSearch',
  'pagesPackages/im/notifications': 'pages/message/notice',
  // No scanner reads a group's code: people come in by invitation.
  'pagesPackages/im/groupCode': 'pagesPackages/im/createGroup',
  'pagesSelfConnect/aroundMap/native': 'pagesSelfConnect/aroundMap/aroundMap',
  'pagesSelfConnect/nearAroundMap/native': 'pagesSelfConnect/nearAroundMap/index',
} satisfies Partial<Record<RoutePath, RoutePath>>

export const entryRoute: RoutePath = 'pages/index/index'

function tab(route: RoutePath, text: string, icon: string, selectedIcon = icon): TabItem {
  const file = (name: string) => `/static/newapp/tabbar/tabbar-${name}.png`
  return { route, text, icon: file(icon), selectedIcon: file(`${selectedIcon}-active`) }
}

export const tabs = [
  tab('pages/index/index', '首页', 'home'),
  tab('pages/connect/index', '人脉', 'connect1', 'connect'),
  tab('pages/platform/index', '平台', 'platform'),
  tab('pages/message/index', '消息', 'msg'),
  tab('pages/mine/index', '我的', 'my'),
]
