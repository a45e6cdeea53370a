import { getThirdPartConfig } from '../../core/config/connectivity'
import type { ScreenNavigation } from '../../core/module'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n } from '../../core/texts/I18n'
import { LanguageManager } from '../../core/texts/LanguageManager'
import { toast } from '../../ui/toasts/ToastUtil'
import { laterView } from '../../ui/later'

const Vote = laterView(async () => (await import('./UselessUsefulComponent')).UselessUsefulComponent)
const articles = { chinese: '/uncategorized/17543.html', others: '/uncategorized/17540.html' }

/** What the user should check when a Matter device is offline: it needs a hub, and that needs the internet. */
export const getMatterMaskDescs = (): string[] => [
  I18n.t('DEVICE_MASK_SCREEN_DESC_1'),
  I18n.t('DEVICE_MASK_SCREEN_DESC_2'),
  I18n.t('MATTER_CENTER_HAS_CONNECT_NET'),
]

/** Opens the article about Matter devices that can't be reached. */
export function openMatterHelp(navigation: ScreenNavigation): void {
  if (!netWorkStore.network.isNetConnected) return toast('NETWORK_DISABLE')
  const isChinese = ['zh-Hans', 'zh-Hant'].includes(LanguageManager.getLanguageTag())
  navigation.navigate('SystemBrowserScreen', {
    webUrl: { uri: getThirdPartConfig().CMS_HOST + articles[isChinese ? 'chinese' : 'others'] },
    title: '',
    absoluteComponents: [<Vote key="vote" />],
  })
}
