/** Pictures that several screens share. */
export const defaultAvatarPath = '/static/images/icon_img.png'
export const emptyListImage = '/static/images/ic_nothing@2x.png'
export const filterIcon = '/static/icons/filter.png'
export const wechatShareIcon = '/static/images/ico_share_weixin@3x.png'
export const momentsShareIcon = '/static/images/ico_share_pengyouquan@3x.png'
export const emptyStateImageUrl = '/static/pictures/empty-state.png'
export const verifiedBadgeImageUrl = '/static/pictures/verified-badge.png'
/** Good news is written on it, at places of its own. */
export const goodNewsPosterUrl = '/static/pictures/good-news.png'
export const failedDialogImage = '/static/pictures/dialog-notice.png'
export const successDialogBackgroundUrl = '/static/pictures/dialog-success.png'
export const permissionDialogIconUrl = '/static/pictures/dialog-permission.png'
export const privateContactsEmptyImageUrl = '/static/pictures/contacts-empty.png'
export const privateMapDemoImageUrl = '/static/pictures/contacts-demo.png'
export const chatWhiteIcon = '/static/newapp/btn-icon/icon-chat_white.png'
export const defaultBranchImage = '/pagesBranch/static/branchIcon.jpg'
export const certSuccessImage = '/pagesUser/static/img_all_successful@3x.png'
export const certFailedImage = '/pagesUser/static/auth_failed.png'
export const proofExampleImageUrls = [
  '/static/pictures/proof-example-1.png',
  '/static/pictures/proof-example-2.png',
]
