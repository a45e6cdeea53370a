/*
 * Shows the thing's timer entries as tiles and lets a press through only if the thing's params
 * have an `ssid`. Without one, a warning appears instead of the entry's page. A badge of 0 is left
 * out rather than shown as a number.
 */
import { observer } from 'mobx-react-lite'
import { hasRoute } from '../../../../core/registry'
import { I18n } from '../../../../core/texts/I18n'
import { useDetail } from '../../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../../things/detail/timerEntries'
import { ValueTiles } from '../../../../things/kits/appliance/ValueTiles'
import type { Thing } from '../../../../things/model/Thing'
import type { ScreenNavigation } from '../../../../core/module'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'

const wifiPage = 'ChooseBluetoothWIFISettingScreen' // by Bluetooth: the belt is in no network yet

/** The belt runs its timers by the cloud's clock. */
function askForWifi(thing: Thing, navigation: ScreenNavigation): void {
  const title = I18n.t('NO_WIFI_CONNECTED')
  // Without that route in the app, the dialog is only a notice, since a confirm button would have
  // no page to open.
  if (!hasRoute(wifiPage)) return void DialogUtil.createWarnDialog({ title })
  DialogUtil.createWarnDialog({
    title,
    cancelText: I18n.t('cancel'),
    confirmText: I18n.t('CONNET_PRIPLE'),
    confirmCallBack: () => navigation.navigate(wifiPage, { thing }),
  })
}

/** Schedule and countdown, with how many of them are running. */
export const TimerRows = observer(function TimerRows() {
  const { thing, navigation } = useDetail()
  // Tested at the press and not while drawing, so the tiles look the same with or without a
  // network.
  const open = (onPress: () => void) => (thing.params['ssid'] ? onPress() : askForWifi(thing, navigation))
  return (
    <ValueTiles
      tiles={getTimerEntries(navigation, thing).map(({ text, source, badge, onPress }) => ({
        name: text,
        icon: source,
        value: badge ? String(badge) : undefined,
        onPress: () => open(onPress),
      }))}
    />
  )
})
