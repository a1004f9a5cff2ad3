/**
 * The pictures that ship with the app, by the path under which the app shows them.
 * `npm run pictures` draws them into `public`.
 */
export interface Icon {
  /** Style and name in the icon library. */
  icon: `outline/${string}` | `filled/${string}`
  /**
   * Goes unchanged into an SVG attribute, so it has to be a colour that SVG understands. The first
   * part of the icon's name decides which attribute: a filled icon gets it as fill, an outlined
   * one as stroke with its fill set to none. It stands on the group around the shapes, and the
   * paths taken from the library carry nothing but their outline, so they inherit it and the whole
   * icon has one colour. For example, outline/home with #667085 becomes grey lines, and
   * filled/home with #1953A4 a solid blue shape.
   */
  color: string
  /** Side of the picture as shown, in pixels. */
  size: number
  /** Free space around the icon, in pixels. */
  padding?: number
  /** Width of an outlined icon's lines as shown, in pixels; 1.6 when left out. */
  line?: number
  /**
   * A rectangle behind the icon that covers the full size, whatever the padding; when left out,
   * the space around the icon stays transparent. The radius is in pixels as shown, and half the
   * size makes a disc. A ground doesn't shrink the icon, so an entry that wants a margin has to
   * set padding as well. The close button of a modal shows how they combine: size 20 with radius
   * 10 is a full circle, and padding 4 leaves 12 pixels for the icon, which is a scale of 12 / 24
   * = 0.5.
   */
  ground?: { color: string; radius: number }
}

/**
 * A picture drawn by hand, told apart from an Icon by the mere presence of the drawing key, so an
 * Icon must never gain a field of that name. Colours and size live in the SVG file and can't be
 * set from here. The scale matters only for a PNG: a drawing 100 pixels wide becomes 300 wide by
 * default, 200 with scale 2 and 100 with scale 1, while as SVG its text is passed on untouched.
 * One file can serve several paths, as wechat.svg does for login, sharing and payment, so an edit
 * to it shows in all those places.
 */
export interface Drawing {
  /** File in `art/drawings`; its width and height are those of the picture as shown. */
  drawing: string
  /** Pixels of the file for each pixel shown; 3 when left out. */
  scale?: number
}

/**
 * The colours that entries and helpers share. A change here reaches only the pictures that refer
 * to the name; the same value written out elsewhere stays behind, as #E5484D does in the goods
 * shortcut although it equals danger. The pale grounds, such as #E8F0FF beside brand, are written
 * out in the entries too, so a new brand colour needs them looked at by hand. Beware of the
 * helpers with a parameter that is also called color: inside plain and shortcut the name means
 * that one string, not this palette. The pictures have to be drawn again before a change shows.
 */
const color = {
  brand: '#1953A4',
  accent: '#537EE6',
  text: '#202020',
  second: '#667085',
  disabled: '#989898',
  danger: '#E5484D',
  white: '#FFFFFF',
  wechat: '#07C160',
}

/**
 * The base of the four helpers below and of many single entries. It sets no padding, line or
 * ground, so the icon fills its square, outlined lines are shown 1.6 pixels wide and the
 * background stays transparent. That makes the line equally thick at every size: at 16 the scale
 * is 16 / 24 = 0.667, the stroke is written as 1.6 / 0.667 = 2.4, and it is shown as 1.6. An entry
 * that needs another line or a margin has to be written as an object, as the scan icon is with its
 * line of 2. White icons made here need a dark surface behind them.
 */
const plain = (icon: Icon['icon'], color: string, size: number): Icon => ({ icon, color, size })
/**
 * A tab at rest. At 24 pixels the icon is as large as the library's grid, so the scale is 1, the
 * stroke stays 1.6 as written and the PNG is 72 pixels wide. The size has to stay equal to that of
 * activeTab, because the two pictures of a tab take each other's place and a difference would make
 * the icon jump. The entries pass outlined icons here; the helper doesn't enforce it, since the
 * style comes from the icon's name alone.
 */
const tab = (icon: Icon['icon']) => plain(icon, color.second, 24)
/**
 * The chosen tab: the size of tab, but in the brand colour. The entries give it the filled form of
 * the icon, so a chosen tab differs in shape as well as in colour; an outlined name would be
 * accepted too and would give blue lines. The library must hold the name in the filled style as
 * well, or reading its file fails while drawing. One tab, the connections one, uses a drawing for
 * its active state instead, so a new size or colour here doesn't reach it and that SVG has to be
 * changed along with it.
 */
const activeTab = (icon: Icon['icon']) => plain(icon, color.brand, 24)
/**
 * A small icon in the brand colour, used for buttons such as call, share or delete. At 20 pixels
 * the scale is 0.833 and the PNG is 60 pixels wide. Outlined and filled names both occur:
 * outline/phone is drawn in lines, while filled/phone is a solid shape on which the line width has
 * no effect. Many entries across several page folders go through this helper, so a change of size
 * or colour alters them all at once; for a single exception, call plain in that entry, as the edit
 * icons of 16 pixels do.
 */
const action = (icon: Icon['icon']) => plain(icon, color.brand, 20)
/**
 * The same size as action, but in the dark text colour, for the buttons that zoom, locate and
 * resize the map. Plus and minus, and maximize and minimize, belong together in pairs, and one
 * helper keeps their size and line alike. Not everything in the connect folder goes through it:
 * the back arrow is 22 pixels and the search icon 18 in the brand colour, both made with plain, so
 * they don't follow a change made here.
 */
const mapTool = (icon: Icon['icon']) => plain(icon, color.text, 20)

/** A white icon on a coloured disc, as in the rows of a share sheet. */
const disc = (icon: Icon['icon'], ground: string, size = 48): Icon => ({
  icon,
  color: color.white,
  size,
  padding: size / 4,
  line: 2,
  ground: { color: ground, radius: size / 2 },
})

/** What stands in a column beside a video. */
const videoAction = (icon: Icon['icon'], paint = color.white): Icon => ({ icon, color: paint, size: 32, line: 2.2 })

/** A coloured icon on a pale ground of its own colour, as in a row of shortcuts. */
const shortcut = (icon: Icon['icon'], color: string, ground: string, size = 48): Icon => ({
  icon,
  color,
  size,
  padding: size / 4,
  ground: { color: ground, radius: (size * 3) / 8 },
})

/** The same, smaller, as in the rows of a menu. */
const entry = (icon: Icon['icon'], color: string, ground: string) => shortcut(icon, color, ground, 32)

/** An icon on a grey tile, as in the menu beside a text. */
const tile = (icon: Icon['icon']): Icon => ({
  icon,
  color: color.text,
  size: 56,
  padding: 14,
  ground: { color: '#F0F1F5', radius: 14 },
})

/**
 * The part of a path before static: nothing for the pictures of the app as a whole, or the folder
 * of a group of pages. The slash belongs to the folder, because the key type puts static right
 * behind it: an empty owner gives /static/more.png, and pagesHome/ gives
 * /pagesHome/static/more.png. With the slash in the key type instead, the empty owner would demand
 * a double slash. A key that fits neither form, such as /statics/more.png, is refused by the type
 * check. The test's pattern for names in the sources follows the same two forms, so a new form has
 * to be added there too.
 */
type Owner = '' | `pages${string}/`

export const pictures: Record<`/${Owner}static/${string}`, Icon | Drawing> = {
  '/static/newapp/tabbar/tabbar-home.png': tab('outline/home'),
  '/static/newapp/tabbar/tabbar-home-active.png': activeTab('filled/home'),
  '/static/newapp/tabbar/tabbar-connect1.png': tab('outline/users'),
  '/static/newapp/tabbar/tabbar-connect-active.png': { drawing: 'connections-active.svg' },
  '/static/newapp/tabbar/tabbar-platform.png': tab('outline/category'),
  '/static/newapp/tabbar/tabbar-platform-active.png': activeTab('filled/category'),
  '/static/newapp/tabbar/tabbar-msg.png': tab('outline/message-dots'),
  '/static/newapp/tabbar/tabbar-msg-active.png': activeTab('filled/message-dots'),
  '/static/newapp/tabbar/tabbar-my.png': tab('outline/user'),
  '/static/newapp/tabbar/tabbar-my-active.png': activeTab('filled/user'),

  '/static/new_images/new-icon.png': { drawing: 'logo.svg' },
  '/static/images/icon_img.png': { drawing: 'avatar.svg' },
  '/static/images/image-placeholder.png': { drawing: 'image-placeholder.svg' },
  '/static/images/ic_nothing@2x.png': { drawing: 'empty-list.svg' },
  '/static/pictures/empty-state.png': { drawing: 'empty-state.svg' },
  '/static/pictures/contacts-empty.png': { drawing: 'contacts-empty.svg' },
  '/static/pictures/contacts-demo.png': { drawing: 'contacts-demo.svg', scale: 2 },
  '/static/pictures/import-card.png': { drawing: 'import-card.svg' },
  '/static/pictures/import-text.png': { drawing: 'import-text.svg' },
  '/static/pictures/import-photo.png': action('outline/photo-scan'),
  '/static/pictures/import-desktop.png': plain('outline/device-desktop', color.second, 16),
  '/static/pictures/good-news.png': { drawing: 'good-news.svg' },
  '/static/pictures/good-news-choose.png': plain('outline/user-search', '#B3201B', 20),
  '/static/pictures/add-photo.png': plain('outline/camera', color.second, 24),
  '/static/pictures/verified-badge.png': {
    icon: 'outline/check',
    color: color.white,
    size: 30,
    padding: 5,
    line: 2.6,
    ground: { color: color.accent, radius: 15 },
  },

  '/static/icons/app.svg': { drawing: 'logo.svg' },
  '/static/icons/app-update.svg': { drawing: 'app-update.svg' },
  '/static/pictures/dialog-notice.png': { drawing: 'dialog-notice.svg' },
  '/static/pictures/dialog-success.png': { drawing: 'dialog-success.svg' },
  '/static/pictures/dialog-permission.png': { drawing: 'dialog-permission.svg' },

  '/static/auth/guest-tip-bell.png': action('outline/bell'),
  '/static/auth/guest-tip-arrow.png': plain('outline/chevron-right', color.brand, 16),
  '/static/auth/guest-tip-close.png': plain('outline/x', color.second, 16),
  '/static/new_images/login-wx.png': { drawing: 'wechat.svg' },
  '/static/new_images/login-ios.png': disc('filled/brand-apple', color.text, 44),

  '/static/new_images/share-tavlo.png': disc('filled/affiliate', color.brand),
  '/static/new_images/share-wx-circle.png': disc('filled/user', color.accent),
  '/static/new_images/share-wx.png': { drawing: 'wechat.svg' },
  '/static/new_images/share-tavlo-user.png': disc('filled/aperture', color.wechat),
  '/static/images/ico_share_weixin@3x.png': { drawing: 'wechat.svg' },
  '/static/images/ico_share_pengyouquan@3x.png': disc('filled/aperture', color.wechat),
  '/static/newapp/btn-icon/icon_img.png': disc('filled/photo', color.accent),
  '/static/icons/share-link.svg': disc('filled/link', color.second),

  '/static/new_images/icon_user_map.png': action('outline/map-2'),
  '/static/new_images/alli-info.png': action('outline/id-badge-2'),
  '/static/new_images/link.png': action('outline/message-dots'),
  '/static/new_images/alli-location2.png': action('outline/navigation'),
  '/static/new_images/alli-join.png': action('outline/user-plus'),
  '/static/new_images/join-per.png': action('outline/clipboard-list'),

  '/static/newapp/sousuo@2x.png': plain('outline/search', color.disabled, 18),
  '/static/images/ic_search@3x.png': plain('outline/search', color.disabled, 18),
  '/static/arrow-right.png': plain('outline/chevron-right', color.disabled, 16),
  '/static/ic_more_arrow@2x.png': plain('outline/chevron-right', color.disabled, 16),
  '/static/icons/dropdown-arrow.svg': plain('outline/chevron-down', color.disabled, 16),
  '/static/images/closeModal.png': {
    icon: 'outline/x',
    color: color.white,
    size: 20,
    padding: 4,
    ground: { color: color.second, radius: 10 },
  },
  '/static/icons/play-right-rounded.svg': plain('filled/player-play', color.white, 24),
  '/static/registered/tag.png': plain('outline/circle', '#C5CBD6', 22),
  '/static/registered/tag-selected.png': plain('filled/circle-check', color.brand, 22),

  '/static/loc-bg.png': { drawing: 'loc-bg.svg' },
  '/static/newapp/btn-icon/weizhi@2x.png': { drawing: 'location-pin.svg' },
  '/static/newapp/btn-icon/loc.png': action('outline/current-location'),
  '/static/newapp/btn-icon/icon-around.png': action('outline/map-search'),
  '/static/newapp/btn-icon/icon-hi@2x_1.png': action('outline/message-dots'),
  '/static/newapp/btn-icon/icon-my-connect@2x_1.png': action('outline/user-plus'),
  '/static/newapp/btn-icon/icon-my-connect_add.png': action('outline/user-check'),
  '/static/newapp/btn-icon/icon-call.png': action('outline/phone'),
  '/static/newapp/btn-icon/icon-open-loc.png': action('outline/navigation'),
  '/static/newapp/btn-icon/icon-shaare@2x_1.png': action('outline/share-3'),
  '/static/newapp/btn-icon/icon-del.png': action('outline/trash'),
  '/static/newapp/btn-icon/icon-card_1.png': action('outline/id'),
  '/static/newapp/btn-icon/icon-apply@2x_.png': action('outline/calendar-plus'),

  '/static/icons/feed-heart.svg': plain('outline/heart', color.second, 22),
  '/static/icons/feed-heart-filled.svg': plain('filled/heart', color.danger, 22),
  '/static/icons/feed-heart-muted.svg': plain('outline/heart', color.disabled, 22),
  '/static/icons/feed-heart.png': plain('outline/heart', color.second, 22),
  '/static/icons/feed-heart-filled.png': plain('filled/heart', color.danger, 22),
  '/static/icons/triangle-right-gray.svg': plain('filled/caret-right', color.disabled, 16),
  '/static/icons/report-warning.svg': plain('outline/alert-triangle', color.second, 18),
  '/static/icons/views.svg': plain('outline/eye', color.second, 18),
  '/static/icons/delete.svg': plain('outline/trash', color.second, 18),
  '/static/newapp/msg-sys.png': disc('filled/bell', color.accent),
  '/static/newapp/msg-tavlo.png': disc('filled/affiliate', color.brand),
  '/static/newapp/msg-friend.png': disc('filled/user', '#12A579'),
  '/static/newapp/plain-msg@2x.png': plain('outline/message-circle', color.second, 22),
  '/static/newapp/plain-share@2x.png': plain('outline/share-3', color.second, 22),
  '/static/newapp/btn-icon/goods-edit.png': plain('outline/edit', color.second, 18),
  '/static/newapp/btn-icon/goods-ask.png': plain('outline/message-question', color.second, 18),
  '/static/newapp/btn-icon/goods-ask-white.png': plain('outline/message-question', color.white, 18),
  '/static/newapp/up-add.png': plain('outline/plus', color.white, 24),
  '/static/newapp/up-add-cam.png': plain('outline/plus', color.white, 24),

  '/static/newapp/icon-underline@2x.png': shortcut('filled/map-pin', '#2F6FDB', '#E6F0FF'),
  '/static/newapp/icon-activity@2x.png': shortcut('filled/calendar-event', '#F0713A', '#FFEFE6'),
  '/static/newapp/icon-store@2x.png': shortcut('filled/basket', '#12A579', '#E2F7F0'),
  '/static/newapp/icon-goodsNew@2x.png': shortcut('filled/award', '#E5484D', '#FFEBEC'),
  '/static/newapp/icon-reward@2x.png': shortcut('filled/gift', '#E09A0B', '#FFF4DA'),
  '/static/newapp/icon-ai@2x.png': plain('filled/sparkles', color.accent, 20),
  '/static/newapp/code-icon1.png': plain('outline/qrcode', color.text, 20),
  '/static/newapp/tuAuthTips.png': plain('filled/rosette-discount-check', color.white, 20),

  '/static/icons/filter.png': plain('outline/filter', color.second, 20),
  '/static/icons/edit.png': plain('outline/pencil', color.brand, 16),
  '/static/icons/place.png': plain('outline/map-pin', color.disabled, 20),
  '/static/icons/place-here.png': plain('filled/map-pin', color.brand, 20),
  '/static/icons/chosen.png': plain('outline/check', color.brand, 20),
  '/static/icons/scan.png': { icon: 'outline/scan', color: '#000000', size: 20, line: 2 },
  '/static/icons/close-white.png': plain('outline/x', color.white, 22),

  '/static/ver7/view-card@2x.png': entry('filled/id', color.brand, '#E8F0FF'),
  '/static/ver7/tavlo-mall@2x.png': entry('filled/basket', '#12A579', '#E2F7F0'),
  '/static/ver7/my-referral@2x.png': entry('filled/thumb-up', '#F0713A', '#FFEFE6'),
  '/static/ver7/identity-cert@2x.png': entry('filled/rosette-discount-check', '#2F6FDB', '#E6F0FF'),
  '/static/ver7/my-medal@2x.png': entry('filled/award', '#E09A0B', '#FFF4DA'),
  '/static/ver7/connect-chain@2x.png': entry('filled/affiliate', color.accent, '#ECF1FE'),
  '/static/ver7/contacts-circle@2x.png': entry('filled/aperture', '#12A579', '#E2F7F0'),
  '/static/ver7/business@2x.png': entry('filled/briefcase', '#F0713A', '#FFEFE6'),
  '/static/ver7/new-friend@2x.png': entry('filled/user', '#2F6FDB', '#E6F0FF'),
  '/static/ver7/settings@2x.png': entry('filled/settings', color.second, '#F0F1F5'),
  '/static/ver7/feedback@2x.png': entry('filled/message-dots', color.second, '#F0F1F5'),

  '/static/newapp/connect/add.png': mapTool('outline/plus'),
  '/static/newapp/connect/sub.png': mapTool('outline/minus'),
  '/static/newapp/connect/map-location@2x.png': mapTool('outline/current-location'),
  '/static/newapp/connect/map-big@2x.png': mapTool('outline/arrows-maximize'),
  '/static/newapp/connect/map-small.png': mapTool('outline/arrows-minimize'),
  '/static/newapp/connect/map-back.png': plain('outline/chevron-left', color.text, 22),
  '/static/newapp/connect/search.png': plain('outline/search', color.brand, 18),
  '/static/newapp/connect/icon-more@2x.png': {
    icon: 'outline/address-book',
    color: color.text,
    size: 32,
    padding: 7,
    ground: { color: color.white, radius: 16 },
  },
  '/static/newapp/connect/computer.png': { drawing: 'contacts-computer.svg' },
  '/static/newapp/connect/spreadsheet.png': shortcut('outline/table-import', '#12A579', '#E2F7F0'),
  '/static/newapp/connect/sorting.png': shortcut('outline/adjustments-horizontal', color.brand, '#E8F0FF'),
  '/static/newapp/connect/map-tool-shadow.png': { drawing: 'map-tool-shadow.svg' },
  '/static/newapp/connect/map-search-shadow.png': { drawing: 'map-search-shadow.svg' },
  '/static/newapp/connect/map-top-gradient.png': { drawing: 'map-top-gradient.svg', scale: 1 },
  '/static/newapp/panel-top-cap-v2.png': { drawing: 'panel-top-cap.svg' },

  '/static/chatImg/yuyin.png': plain('outline/microphone', color.text, 28),
  '/static/chatImg/jianpan.png': plain('outline/keyboard', color.text, 28),
  '/static/chatImg/biaoqing.png': plain('outline/mood-smile', color.text, 28),
  '/static/chatImg/add.png': plain('outline/circle-plus', color.text, 28),
  '/static/chatImg/shanchu.png': plain('outline/backspace', color.text, 28),
  '/static/chatImg/tupian.png': tile('outline/photo'),
  '/static/chatImg/paishe.png': tile('outline/camera'),
  '/static/chatImg/wenjian.png': tile('outline/folder'),
  '/static/chatImg/weizhi.png': tile('outline/map-pin'),
  '/static/chatImg/block-user.png': plain('outline/user-cancel', color.second, 24),
  '/static/chatImg/del-user.png': plain('outline/trash', color.second, 24),

  '/static/app/video-feed/video-back.png': { icon: 'outline/chevron-left', color: color.white, size: 28, line: 2.4 },
  '/static/app/video-feed/video-play.png': plain('filled/player-play', color.white, 50),
  '/static/app/video-feed/video-sound.png': plain('outline/volume-off', color.white, 20),
  '/static/app/video-feed/video-like-after.png': videoAction('filled/heart', color.danger),
  '/static/app/video-feed/video-like-before.png': videoAction('filled/heart'),
  '/static/app/video-feed/video-com.png': videoAction('filled/message-circle'),
  '/static/app/video-feed/video-share.png': videoAction('filled/share-3'),
  '/static/app/video-feed/video-msg.png': videoAction('filled/message-dots'),
  '/static/app/video-feed/video-add-friend.png': videoAction('outline/user-plus'),
  '/static/app/video-feed/video-del.png': videoAction('filled/trash'),
  '/static/app/video-feed/video-more.png': videoAction('filled/video-plus'),
  '/static/app/video-feed/avatar.png': { drawing: 'avatar.svg' },
  '/pagesContacts/static/video/video-like-after.png': videoAction('filled/heart', color.danger),
  '/pagesContacts/static/video/video-com.png': videoAction('filled/message-circle'),
  '/pagesContacts/static/video/video-msg.png': videoAction('filled/message-dots'),
  '/pagesContacts/static/video/video-share.png': videoAction('filled/share-3'),
  '/pagesContacts/static/video/video-del.png': videoAction('filled/trash'),
  '/pagesContacts/static/activity/places.png': plain('outline/users', color.second, 16),
  '/pagesContacts/static/activity/time.png': plain('outline/clock', color.second, 16),
  '/pagesContacts/static/activity/deadline.png': plain('outline/hourglass', color.second, 16),
  '/pagesContacts/static/activity/address.png': plain('outline/map-pin', color.second, 16),
  '/static/newapp/btn-icon/icon-chat_white.png': plain('filled/message-dots', color.white, 18),
  '/pagesHome/static/images/contacts_null.png': { drawing: 'empty-list.svg' },
  '/static/newapp/btn-icon/icon-my-connect_white.png': plain('outline/user-plus', color.white, 18),
  '/pagesHome/static/circle-head.svg': { drawing: 'circle-head.svg' },
  '/pagesHome/static/hi-white_1.png': plain('filled/mood-smile', color.white, 18),
  '/pagesHome/static/my-setting.png': plain('outline/settings', color.white, 18),
  '/pagesHome/static/pingbi.png': plain('outline/user-cancel', color.text, 20),
  '/pagesHome/static/user_edit.png': plain('outline/edit', color.white, 20),
  '/pagesHome/static/link-preview-arrow.png': plain('outline/chevron-right', color.brand, 14),
  '/pagesGoods/static/images/add-goods.png': disc('outline/plus', color.brand, 44),
  '/pagesHome/static/my-add-goods.png': { ...disc('outline/plus', color.brand, 28), padding: 6 },
  '/pagesGoods/static/images/ask-com.png': plain('outline/message-question', color.second, 22),
  '/pagesGoods/static/images/share-com.png': plain('outline/share-3', color.second, 22),
  '/pagesHome/static/medal-stage.png': { drawing: 'medal-stage.svg', scale: 2 },
  '/pagesHome/static/medal-base.png': { drawing: 'medal-base.svg' },
  '/pagesHome/static/medal-hall.png': { drawing: 'medal-hall.svg', scale: 2 },
  '/pagesHome/static/photo-upload.png': plain('outline/camera-plus', color.second, 32),
  '/pagesAi/static/ai/ai-avatar.png': { drawing: 'ai-avatar.svg' },
  '/pagesAi/static/ai/ai-robot.png': { drawing: 'ai-robot.svg' },

  '/static/newapp/ic_pay_1.png': { drawing: 'wechat.svg' },
  '/static/newapp/ic_pay_2.png': disc('outline/brand-alipay', '#1677FF'),
  '/static/newapp/ic_pay_3.png': disc('filled/credit-card', color.accent),
  '/static/newapp/ic_pay_logo.png': shortcut('outline/building-bank', color.brand, color.white, 40),

  '/static/newapp/more.png': plain('outline/dots', color.second, 20),
  '/static/newapp/blue-del.png': action('outline/trash'),
  '/static/newapp/more-btn.png': plain('outline/chevron-down', color.second, 16),
  '/static/newapp/self-add-btn.png': disc('outline/user-plus', color.brand, 56),
  '/static/newapp/user-card-background-v2.png': { drawing: 'person-card.svg', scale: 2 },
  '/static/pictures/lottery-guest.png': shortcut('filled/user', color.brand, '#E8F0FF', 80),
  '/static/pictures/share-default.png': { drawing: 'share-default.svg', scale: 2 },

  '/static/pictures/certification-share.png': { drawing: 'certification-share.svg', scale: 2 },
  '/static/pictures/proof-example-1.png': { drawing: 'proof-example-1.svg' },
  '/static/pictures/proof-example-2.png': { drawing: 'proof-example-2.svg' },
  '/pagesUser/static/auth_submit.png': { drawing: 'certification-submitted.svg' },
  '/pagesUser/static/auth_done.png': { drawing: 'certification-processed.svg' },
  '/pagesUser/static/auth_failed.png': { drawing: 'certification-withdrawn.svg' },
  '/pagesUser/static/cert-success.png': { drawing: 'certification-approved.svg' },
  '/pagesUser/static/img_all_successful@3x.png': { drawing: 'certification-approved.svg' },
  '/pagesContacts/static/activity-signed.png': { drawing: 'activity-signed.svg' },
  '/pagesUser/static/ver7/guide-icon.png': { drawing: 'certification-referrer.svg' },
  '/pagesUser/static/ver7/tab-card.png': tab('outline/id'),
  '/pagesUser/static/ver7/tab-card-active.png': activeTab('filled/id'),
  '/pagesUser/static/ver7/tab-shop.png': tab('outline/basket'),
  '/pagesUser/static/ver7/tab-shop-active.png': activeTab('filled/basket'),
  '/pagesUser/static/ver7/tab-dynamic.png': tab('outline/article'),
  '/pagesUser/static/ver7/tab-dynamic-active.png': activeTab('filled/article'),
  '/pagesUser/static/ver7/tab-clue.png': tab('outline/bulb'),
  '/pagesUser/static/ver7/tab-clue-active.png': activeTab('filled/bulb'),
  '/pagesUser/static/prove/search.png': plain('outline/search', color.disabled, 18),
  '/pagesUser/static/prove/location.png': plain('filled/map-pin', color.disabled, 14),
  '/pagesUser/static/prove/arrow.png': plain('outline/chevron-right', color.disabled, 16),
  '/pagesInvite/static/code-icon.png': plain('outline/qrcode', color.brand, 20),
  '/pagesUser/static/ver7/col-location.png': action('filled/map-pin'),
  '/pagesUser/static/ver7/icon-sparkle-white.png': plain('filled/sparkles', color.white, 18),
  '/pagesUser/static/ver7/card-phone.png': plain('filled/phone', color.white, 15),
  '/pagesUser/static/ver7/card-address.png': plain('filled/map-pin', color.white, 15),
  '/pagesUser/static/ver7/call.png': action('filled/phone'),
  '/pagesUser/static/ver7/visit.png': action('filled/navigation'),
  '/pagesUser/static/ver7/nearby.png': action('filled/map-pins'),
  '/pagesUser/static/ver7/private-map.png': shortcut('outline/map-search', color.brand, '#E8F0FF'),
  '/pagesUser/static/ver7/edit.png': plain('outline/edit', color.brand, 16),
  '/pagesUser/static/ver7/my-connect.png': action('outline/users'),
  '/pagesUser/static/ver7/send-card.png': plain('filled/send', color.white, 18),
  '/pagesUser/static/ver7/send-card-plain.png': plain('filled/send', color.brand, 18),
  '/pagesUser/static/ver7/generate-card.png': plain('outline/id', color.white, 20),
  '/pagesUser/static/ver7/add-goods.png': plain('filled/basket', color.white, 21),
  '/pagesUser/static/ver7/banner-shop.png': { drawing: 'shop-banner.svg', scale: 2 },
  '/pagesUser/static/card-v2/publish.png': plain('outline/edit', color.brand, 24),
  '/pagesUser/static/card-v2/icon-show-dy.png': plain('outline/eye', color.brand, 20),
  '/pagesUser/static/card-v2/icon-hide-dy.png': plain('outline/eye-off', color.second, 20),
  '/pagesUser/static/card-v2/visit-notice.png': shortcut('filled/bell', color.brand, '#E8F0FF'),
  '/pagesUser/static/rank_bg.png': { drawing: 'ranking-hero.svg', scale: 1 },
  '/pagesUser/static/crown_1.png': plain('filled/crown', color.white, 24),
  '/pagesUser/static/crown_2.png': { drawing: 'level-crown.svg', scale: 2 },
  '/pagesUser/static/rank-first.png': { drawing: 'crown.svg' },
  '/pagesUser/static/my_rank_bg@2x.png': { drawing: 'ranking-own.svg', scale: 2 },
  '/pagesUser/static/rank-award-btn.png': plain('outline/list-details', color.white, 16),
  '/pagesUser/static/award-btn.png': plain('filled/gift', '#8A4B00', 16),
  '/pagesUser/static/rank-empty.png': plain('outline/calendar-event', color.disabled, 48),
  '/pagesUser/static/cert-profile.png': { drawing: 'certification-profile.svg' },
  '/pagesUser/static/Clip.png': { drawing: 'name-badge.svg' },
  '/pagesUser/static/cert-waiting.png': plain('filled/info-circle', color.brand, 18),
  '/pagesUser/static/cert-refused.png': plain('filled/info-circle', color.danger, 18),
  '/pagesUser/static/cer-user.png': plain('outline/user-square', color.accent, 44),
  '/pagesUser/static/cer-card.png': plain('outline/id', color.accent, 44),
  '/pagesUser/static/cer-proc.png': plain('outline/certificate', color.accent, 44),
  '/pagesUser/static/icon_home_message_list.png': entry('outline/category', color.brand, '#E8F0FF'),
  '/pagesUser/static/icon_home_message_service@2x.png': entry('outline/headset', '#0E8F6E', '#E1F5EF'),
  '/pagesBlock/static/loc-block.png': plain('outline/map-pin', color.second, 14),
  '/pagesUser/static/phone-gray.png': plain('filled/phone', color.second, 18),
  '/pagesUser/static/weizhi_gray.png': plain('filled/map-pin', color.second, 18),
  '/pagesUser/static/weixin-3.png': { drawing: 'wechat.svg' },
  '/pagesUser/static/pengyouquan.png': disc('filled/aperture', color.wechat, 44),
  '/pagesUser/static/tavlo-icon.png': shortcut('filled/star', '#E09A0B', '#FFF4DA', 40),

  // A PNG too, whatever its name says: browsers go by what a picture holds.
  '/pagesBranch/static/branchIcon.jpg': { drawing: 'branch.svg' },
  '/pagesBranch/static/myBrabch_1.png': shortcut('outline/qrcode', color.brand, '#E8F0FF'),
  '/pagesBranch/static/myBrabch_2.png': shortcut('outline/clipboard-check', '#F0713A', '#FFEFE6'),
  '/pagesBranch/static/myBrabch_3.png': shortcut('outline/license', '#12A579', '#E2F7F0'),
  '/pagesBranch/static/myBrabch_4.png': shortcut('outline/map-2', '#2F6FDB', '#E6F0FF'),
  '/pagesBranch/static/myBrabch_5.png': shortcut('outline/building-community', '#E09A0B', '#FFF4DA'),
  '/pagesBranch/static/myBrabch_6.png': shortcut('outline/user-star', color.accent, '#ECF1FE'),
  '/pagesBranch/static/myBrabch_7.png': shortcut('outline/users-group', color.brand, '#E8F0FF'),
  '/pagesBranch/static/branchIntroduce.png': action('outline/id-badge-2'),
  '/pagesBranch/static/chat_yellow.png': action('outline/message-dots'),
  '/pagesBranch/static/branchMap.png': action('outline/map-2'),
  '/pagesBranch/static/location.png': action('outline/navigation'),
  '/pagesBranch/static/branchAddress.png': plain('filled/map-pin', color.second, 18),
  '/pagesBranch/static/map_icon.png': plain('filled/map-pin', color.white, 18),
  '/pagesBranch/static/presidentRules.png': { drawing: 'president-rules.svg', scale: 2 },
}
