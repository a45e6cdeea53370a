import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { openQuestions } from '../../../things/help/openContent'
import { QuietButton } from '../../../ui/page/Buttons'

/** A link to online questions and answers on inching. Hidden while the phone is offline. */
export const HelpLink = observer(function HelpLink({ navigation }: { navigation: ScreenNavigation }) {
  if (!netWorkStore.network.isNetConnected) return null
  return <QuietButton name={I18n.t('INCHING_HELP')} onPress={() => void openQuestions(navigation, 'INCHING_HELP')} />
})
