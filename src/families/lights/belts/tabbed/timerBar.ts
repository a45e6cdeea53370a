import type { ScreenNavigation } from '../../../../core/module'
import { hasRoute } from '../../../../core/registry'
import { I18n } from '../../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../../things/detail/DetailBarEntry'
import { getTimerEntries } from '../../../../things/detail/timerEntries'
import type { Thing } from '../../../../things/model/Thing'
import { maySee } from '../../../../things/settings/deviceRows'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'

const wifiPage = 'ChooseBluetoothWIFISettingScreen' // by Bluetooth: the belt is in no network yet

/** The belt runs its timers by the cloud's clock. Only its owner may give it a Wi-Fi. */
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

/** Schedule and countdown, which a belt without Wi-Fi can't run yet. */
export const getBeltTimers = (navigation: ScreenNavigation, thing: Thing): DetailBarEntry[] =>
  getTimerEntries(navigation, thing).map((entry) => ({
    ...entry,
    onPress: () => (thing.params['ssid'] ? entry.onPress() : askForWifi(thing, navigation)),
  }))
