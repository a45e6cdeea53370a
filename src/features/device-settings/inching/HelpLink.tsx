import { observer } from 'mobx-react-lite'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { QuietButton } from '../../../ui/page/Buttons'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'

async function openHelp(navigation: ScreenNavigation): Promise<void> {
  const reading = CMSManager.getData({ type: 'FAQ' }, { waitingForRequest: true })
  if (!(await LoadingUtil.during(reading)) || !navigation.isFocused()) return
  const faqCMS = await reading
  if (faqCMS?.qa) navigation.push('UserCenterFAQScreen', { faqCMS, title: I18n.t('INCHING_HELP') })
  else navigation.push('DefaultCMSEmptyScreen')
}

/** A link to online questions and answers on inching. Hidden while the phone is offline. */
export const HelpLink = observer(function HelpLink({ navigation }: { navigation: ScreenNavigation }) {
  if (!netWorkStore.network.isNetConnected) return null
  return <QuietButton name={I18n.t('INCHING_HELP')} onPress={() => void openHelp(navigation)} />
})
