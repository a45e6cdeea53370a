/*
 * Lists the doorbell's accessories and lets owners open their settings or search for new ones.
 * `usePairing` keeps one `Pairing` as long as the page lives. The search has to start before its
 * sheet opens, and it ends when the sheet closes or the page goes away.
 */
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import type { Thing } from '../../../things/model/Thing'
import { isOwners } from '../../../things/settings/deviceRows'
import { BellRing, Plus, Siren } from '../../../ui/icons'
import { chooseInSheet, openSheet } from '../../../ui/lists/openSheet'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { toast } from '../../../ui/toasts/ToastUtil'
import { maxAccessories, DoorbellUtils } from './DoorbellUtils'
import { Pairing } from './Pairing'
import { PairingSheet } from './PairingSheet'
import { type Accessory, WIFI_DOORBELL_PROTOCOL } from './protocol'

/** Lets the user open one of an accessory's settings. */
async function openAccessorySetting(
  navigation: ScreenNavigation,
  thing: Thing,
  data: Accessory,
  title: string,
): Promise<void> {
  // The ids are route names, so the answer can be pushed as it is. Both routes take the same
  // `thing` and `data`.
  const route = await chooseInSheet({
    title,
    choices: [
      { id: 'DoorbellHostMachineScreen', name: I18n.t('HOST_SETTING') },
      { id: 'EditAttachmentNameScreen', name: I18n.t('CHANGE_NAME') },
    ],
  })
  if (route) navigation.push(route, { thing, data })
}

/** Lets the page search for new accessories and show them in a sheet. Closing the page ends the search. */
function usePairing(thing: Thing) {
  // Created once in state, since a new `Pairing` at each render would lose track of the running
  // search.
  const [pairing] = useState(() => new Pairing(thing))
  // Holds the close function of the latest sheet for the cleanup below, and does nothing until a
  // sheet has been shown.
  const closeSheet = useRef(() => {})
  useEffect(
    () => () => {
      // The sheet isn't part of what this page renders, so it has to be closed explicitly. The
      // search is closed as well, because it may have started without a sheet having opened yet.
      closeSheet.current()
      pairing.close()
    },
    [pairing],
  )
  const startSearch = async () => {
    if (!(await pairing.start())) return
    openSheet({ title: I18n.t('ADDING_SUB_DEVICE'), onClosed: () => pairing.close() }, (close) => {
      // `close` is handed over only when the sheet's content is rendered, so it is stored at that
      // point.
      closeSheet.current = close
      return <PairingSheet {...{ pairing, close }} />
    })
  }
  return { open: startSearch, isStarting: pairing.isStarting }
}

/** The page of a doorbell: lists the buttons and sensors that make it ring. */
export default detailScreen(WIFI_DOORBELL_PROTOCOL, function DoorbellDetail({ thing, navigation, protocol }) {
  const subDevData = DoorbellUtils.getSortSubDevMap(protocol.subDevMap)
  const pairing = usePairing(thing)
  /** Guests can only see the accessories. */
  const isOwn = isOwners(thing)
  const searchIfRoom = () => {
    // With 16 accessories a press only shows the message; with 15 the search still starts.
    if (subDevData.length >= maxAccessories) toast('ADD_SUB_DEVICE_LIMIT')
    else void pairing.open()
  }
  // For guests the bar is empty and the rows get no `onPress`, so this page offers them neither
  // the search nor the settings.
  return (
    <DetailPage
      bar={isOwn ? [{ source: Plus, text: I18n.t('ADD'), busy: pairing.isStarting, onPress: searchIfRoom }] : []}
    >
      <View style={{ flexGrow: 1, gap: HorizontalSize(36), paddingTop: HorizontalSize(30) }}>
        {subDevData.length ? (
          <Group title={DoorbellUtils.getListItemDes(protocol.subDevMap)}>
            {subDevData.map((data, place) => {
              // `place` counts all accessories, not those of one kind: an unnamed sensor in the
              // third row is number 3 even if it is the only sensor. The number changes when an
              // accessory before it is removed.
              const name = DoorbellUtils.getName(thing, data, place)
              return (
                <Row
                  key={data.key}
                  icon={data.type === 1 ? Siren : BellRing}
                  name={name}
                  description={thing.tags.subDevNames?.[data.key] && DoorbellUtils.getKind(data)}
                  {...(isOwn && { onPress: () => void openAccessorySetting(navigation, thing, data, name) })}
                />
              )
            })}
          </Group>
        ) : (
          <EmptyState
            drawing="noDevices"
            title={I18n.t('DOORBELL_EMPTY')}
            {...(isOwn && { desc: I18n.t('DOORBELL_EMPTY_DESC') })}
          />
        )}
      </View>
    </DetailPage>
  )
})
