import { feedback } from '@/services/feedback/feedback'
import { navigation } from '@/services/navigation'
import { openCertification } from '@/services/profile/certification'
import { markHome } from './markHome'

/** Where the header leads; guests sign in first, except for the search. */
export function useHeaderActions(gate: (action: () => unknown) => unknown) {
  return {
    async openSearch(): Promise<void> {
      markHome('toSearch', '首页去搜索(找人脉)')
      await navigation
        .push('/pagesHome/index/search')
        .catch((error) => feedback.failure(error, '打开搜索页失败'))
    },
    openCertification: () => gate(openCertification),
    openAi(): unknown {
      markHome('toSearch', '首页去AI页面')
      return gate(() => navigation.push('/pagesAi/index/index'))
    },
    openMyCode(): unknown {
      markHome('toMyCode', '首页去我的二维码')
      return gate(() => navigation.push('/pagesUser/code/myCode'))
    },
  }
}
