import type { ScreenNavigation } from '../../../../core/module'
import { hasRoute } from '../../../../core/registry'
import { I18n } from '../../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../../things/detail/DetailBarEntry'
import { getTimerEntries } from '../../../../things/detail/timerEntries'
import type { Thing } from '../../../../things/model/Thing'
import { maySee } from '../../../../things/settings/deviceRows'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'

const wifiPage = 'ChooseBluetoothWIFISettingScreen' // by Bluetooth: the LED strip is in no network yet

/** Tells the user that the LED strip's timers need Wi-Fi. The owner can connect it now. */
function askForWifi(thing: Thing, navigation: ScreenNavigation): void {
  const title = I18n.t('NO_WIFI_CONNECTED')
  if (!hasRoute(wifiPage) || !maySee('SWITCH_WIFI', thing)) return void DialogUtil.createWarnDialog({ title })
  DialogUtil.createWarnDialog({
    title,
    cancelText: I18n.t('cancel'),
    confirmText: I18n.t('CONNET_PRIPLE'),
    confirmCallBack: () => navigation.navigate(wifiPage, { thing }),
  })
}

/** The entries for schedule and countdown. If the LED strip has no Wi-Fi, a press says so. */
export const getBeltTimers = (navigation: ScreenNavigation, thing: Thing): DetailBarEntry[] =>
  getTimerEntries(navigation, thing).map((entry) => ({
    ...entry,
    onPress: () => (thing.params['ssid'] ? entry.onPress() : askForWifi(thing, navigation)),
  }))
