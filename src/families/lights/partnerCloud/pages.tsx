/*
 * Shows the pages of lights that are controlled through a partner's cloud. Each page starts
 * `usePartnerState` for its platform and draws the shared `LightBody` from the protocol object,
 * which supplies the tabs, the shown kind and whether the light is on. The Yeelight page also
 * shows a note about Wi-Fi, once for each pair of light and user.
 */
import { useEffect } from 'react'
import { PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { I18n } from '../../../core/texts/I18n'
import { detailScreen } from '../../../things/detail/detailScreen'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import { usePartnerState } from '../../../things/kits/usePartnerState'
import type { Thing } from '../../../things/model/Thing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { LightBody } from '../shared/LightBody'
import { SMART_THINGS_BULB_PROTOCOL } from './SMART_THINGS_BULB_PROTOCOL'
import { getWifiNoteKey } from './wifiNote'
import { YEELIGHT_PROTOCOL } from './YEELIGHT_PROTOCOL'

/** Tells the user once that the light's Wi-Fi is changed in the maker's app. */
function useWifiNote({ deviceid, groupThing }: Thing): void {
  useEffect(() => {
    // A group isn't one lamp with a Wi-Fi network of its own, so it gets no note.
    if (groupThing) return
    let dialog: { close(): void } | undefined
    // The storage may answer after the page is closed. Without this flag the dialog would then
    // open with no cleanup left to close it.
    let isLeft = false
    const key = getWifiNoteKey(deviceid, currentUserStore.apikey)
    void DataStorageUtils.get(key).then((isShown) => {
      if (isShown || isLeft) return
      // Saved before the dialog opens, so the note counts as seen even if the page is closed at
      // once.
      void DataStorageUtils.save(key, true)
      dialog = DialogUtil.createNormalDialog({ title: I18n.t('PARTNER_WIFI_TITLE'), desc: I18n.t('PARTNER_WIFI_NOTE') })
    })
    return () => {
      isLeft = true
      dialog?.close()
    }
  }, [deviceid, groupThing])
}

export const YeelightPage = detailScreen(YEELIGHT_PROTOCOL, function YeelightPage({ thing, protocol: light }) {
  usePartnerState(PLATFORM_TYPE.YEE_LIGHT, thing)
  useWifiNote(thing)
  return <LightBody isOn={light.isOn()} {...light.getTabs()} shownKind={light.shownKind} pace={onlyLast} bar={[]} />
})

export const SmartThingsPage = detailScreen(
  SMART_THINGS_BULB_PROTOCOL,
  function SmartThingsPage({ thing, protocol: bulb }) {
    usePartnerState(PLATFORM_TYPE.SMART_THINGS, thing)
    return <LightBody isOn={bulb.isOn()} {...bulb.getTabs()} shownKind={bulb.shownKind} pace={onlyLast} bar={[]} />
  },
)
