// What the app's opening is compared with: a page that loads the same libraries and shows one line.
import { Popup, PullRefresh } from 'vant'
import 'vant/es/popup/style'
import 'vant/es/pull-refresh/style'
import { createApp, h } from 'vue'

createApp({ render: () => h('p', 'Empty page') })
  .use(Popup)
  .use(PullRefresh)
  .mount('#app')
