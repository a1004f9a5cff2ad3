/** Pictures that several screens share. */
export const defaultAvatarPath = '/static/images/icon_img.png'
export const emptyListImage = '/static/images/ic_nothing@2x.png'
export const emptyStateImageUrl = '/static/pictures/empty-state.png'
export const verifiedBadgeImageUrl = '/static/pictures/verified-badge.png'
export const failedDialogImage = '/static/pictures/dialog-notice.png'
export const successDialogBackgroundUrl = '/static/pictures/dialog-success.png'
export const permissionDialogIconUrl = '/static/pictures/dialog-permission.png'
