import { useState } from 'react'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { describeSubDevices, SubDeviceList } from '../../../things/kits/hub/SubDeviceList'
import { homepage } from '../../../things/model/homepage'
import type { Thing } from '../../../things/model/Thing'
import { isOwners } from '../../../things/settings/deviceRows'
import { Radio, RefreshCw } from '../../../ui/icons'
import { AMMETER_PROTOTOL } from './protocol'

/**
 * Makes the meter search for others nearby, which then appear in the list. A press starts the search again if the meter
 * never reports its end.
 */
function getScanEntry(thing: Thing, protocol: AMMETER_PROTOTOL): DetailBarEntry {
  const { isScanning } = protocol
  return {
    source: Radio,
    text: I18n.t(isScanning ? 'AMMETER_SCANNING' : 'AMMETER_SCAN'),
    busy: isScanning,
    onPress: () =>
      void commandThing(thing, protocol.getAddSubDevicesParams(), { path: protocol.getAddSubDevicesApi() }),
  }
}

/** Reloads the home, to show meters that were added. */
function useRefreshEntry(): DetailBarEntry {
  const [busy, setBusy] = useState(false)
  const refresh = () => {
    setBusy(true)
    void homepage()
      .catch((error) => HttpErrorCodes.interceptorWithV2(error))
      .finally(() => setBusy(false))
  }
  return { source: RefreshCw, text: I18n.t('AMMETER_REFRESH'), busy, onPress: refresh }
}

/** A meter's page lists the meters that are connected to it. */
export default detailScreen(AMMETER_PROTOTOL, function AmmeterDetail({ thing, protocol }) {
  const refresh = useRefreshEntry()
  const { word, note, isUsed } = describeSubDevices(thing)
  const maySearch = isOwners(thing) // only the owner can add meters
  return (
    <DetailPage
      hero={<DeviceDrawing thing={thing} isOn={isUsed} size={240} iconSize={240} />}
      {...{ word, note }}
      bar={[...(maySearch ? [getScanEntry(thing, protocol)] : []), refresh]}
    >
      <SubDeviceList hasOwnSearch desc={maySearch ? I18n.t('AMMETER_EMPTY_DESC') : undefined} />
    </DetailPage>
  )
})
