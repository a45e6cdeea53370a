import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { Page } from '../../../ui/page/Page'
import { Steps } from '../../../ui/page/Steps'

const sections: readonly (readonly [title: TextKey, ...items: TextKey[]])[] = [
  ['P2P_INDICATOR_MEAN', 'P2P_RED_LIGHT_SLOW', 'P2P_RED_LIGHT_FAST', 'P2P_RED_LIGHT_NORMAL', 'P2P_BLUE_LIGHT_NORMAL'],
  ['P2P_ADD_FAIL_INFO', 'P2P_WIFI_CORRECTION', 'P2P_ROUTE_BRAND_CORRECTION', 'P2P_DEVICE_PHONE_CLOSELY'],
  ['P2P_UN_BIND_INFO', 'P2P_UN_BIND_TIPS'],
  ['P2P_RESET_DEVICE_INFO', 'P2P_RESET_DEVICE_TIPS'],
]

/** What a camera's light says, and what to do when it can't be added. */
export default function P2pHelpInfoScreen({ navigation }: ScreenProps<'P2pHelpInfoScreen'>) {
  return (
    <Page navigation={navigation} title={I18n.t('P2P_VIEW_HELP_INFO')}>
      {sections.map(([title, ...items]) => (
        <Steps key={title} title={I18n.t(title)} steps={items.map((item) => I18n.t(item))} />
      ))}
    </Page>
  )
}
