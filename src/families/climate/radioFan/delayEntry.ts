import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import type { Thing } from '../../../things/model/Thing'
import { Timer } from '../../../ui/icons'

const screen = 'BleSettingDelayOperateScreen'

/** The button that opens the countdowns of a fan. `onOpen` sends the command that some fans need for it. */
export const getDelayEntry = (navigation: ScreenNavigation, thing: Thing, onOpen?: () => void): DetailBarEntry[] =>
  hasRoute(screen)
    ? [
        {
          source: Timer,
          text: I18n.t('DEVICE_DETAIL_TIMER_DELAY'),
          onPress() {
            navigation.push(screen, { thing })
            onOpen?.()
          },
        },
      ]
    : []
