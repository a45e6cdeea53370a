/*
 * Shows a blaster with its remotes, and a single remote with its keys. Both screens are handed a
 * state object as `protocol` and leave requests and sending to it; they keep only what it doesn't
 * hold: whether the night light was switched on, and whether loading the keys has failed. Answers
 * about the online state come back through the stored things, not through a return value. Adding a
 * remote starts here by opening InfraredTypeScreen.
 */
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { NoDevices } from '../../../things/cards/NoDevices'
import { openThing } from '../../../things/cards/openThing'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { useFresh } from '../../../things/changes/useFresh'
import { findSubDevices } from '../../../things/kits/hub/subDevices'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { stateOf } from '../../../things/protocol/stateOf'
import { isOwners } from '../../../things/settings/deviceRows'
import { MoonStar, Plus, Tv } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { InfraredKeyPanel } from './InfraredKeyPanel'
import { appliances } from './keyTable'
import { INFRARED_PROTOCOL } from './protocol'
import { useReconnect } from './useReconnect'

/**
 * Asks the outside service for infrared codes whether the blaster is online: after each load of the home, and every ten
 * seconds while it is offline.
 */
function useOnlineState(thing: Thing, protocol: INFRARED_PROTOCOL): void {
  const { thingsList } = ThingsStore
  // The query doesn't use `thingsList`; it is a dependency so that a new list makes the effect ask
  // again. `void` drops the promise, as an effect may return nothing but a cleanup function.
  useEffect(() => void protocol.queryOnlineState(), [thingsList, protocol])
  // useState calls the outer function once and stores the inner one, so `ask` is the same function
  // on every render.
  const [ask] = useState(() => () => void protocol.queryOnlineState())
  useFresh(thing.online ? undefined : ask)
}

/** The remotes of a blaster, and a button to add one. */
export const BlasterScreen = detailScreen(INFRARED_PROTOCOL, function Blaster({ thing, navigation, protocol }) {
  const [hasNightLight, setNightLight] = useState(false)
  useOnlineState(thing, protocol)
  const remotes = findSubDevices(thing)
  // Decides about both ways to add a remote: the plus in the bar and the button shown when there
  // are no remotes.
  const mayAdd = isOwners(thing)
  const openSearch = () => navigation.push('InfraredTypeScreen', { thing })
  const turnNightLight = () => {
    const isOn = !hasNightLight // the blaster doesn't report it
    // False means that nothing was sent, so the button keeps showing the former state.
    if (protocol.turnNightLight(isOn)) setNightLight(isOn)
  }
  const bar = [
    { source: MoonStar, text: I18n.t('YK_INFRARED_NIGHT_LIGHT'), chosen: hasNightLight, onPress: turnNightLight },
    ...(mayAdd ? [{ source: Plus, text: I18n.t('ADD'), onPress: openSearch }] : []),
  ]
  return (
    <DetailPage bar={bar}>
      {remotes.length ? (
        <View style={{ paddingTop: HorizontalSize(20) }}>
          <Group title={I18n.t('REMOTES_COUNT', { count: remotes.length })}>
            {remotes.map((remote) => {
              // A remote without a state gives `{}`, so `tid` becomes 0. If the table has no image
              // for a `tid`, the row shows the Tv icon.
              const { tid = 0, bname } = stateOf(remote, INFRARED_PROTOCOL) ?? {}
              return (
                <Row
                  key={remote.deviceid}
                  icon={appliances[tid]?.image ?? Tv}
                  name={remote.name}
                  description={bname}
                  onPress={() => openThing(navigation, remote)}
                />
              )
            })}
          </Group>
        </View>
      ) : (
        <NoDevices
          drawing="noDevices"
          title={I18n.t('REMOTE_EMPTY')}
          {...(mayAdd && { desc: I18n.t('YK_INFRARED_EMPTY_DESC'), buttonText: I18n.t('ADD'), onPress: openSearch })}
        />
      )}
    </DetailPage>
  )
})

/** One remote of a blaster, with its keys. */
export const InfraredRemoteScreen = detailScreen(INFRARED_PROTOCOL, function Remote({ thing, navigation, protocol }) {
  const [isMissing, setMissing] = useState(false)
  const loadKeys = () => {
    // Replaces the error by the spinner during a retry.
    setMissing(false)
    // A failed load gives null, so undefined is compared with the text in `protocol.rid`, and the
    // keys count as missing. After a successful load showRemote has set `protocol.rid` to the
    // loaded remote's, so both are equal.
    void protocol.getRemoteControl().then((found) => setMissing(found?.rid !== protocol.rid))
  }
  useEffect(loadKeys, [protocol])
  // Keys that are already there aren't loaded again.
  useReconnect(() => protocol.remoteControl || loadKeys())
  useOnlineState(thing, protocol)
  // Tested before `isMissing` below, so keys that have been loaded stay on the screen even if a
  // later load fails.
  const { remoteControl } = protocol
  return (
    <DetailPage>
      {remoteControl ? (
        <InfraredKeyPanel {...{ thing, navigation }} />
      ) : isMissing ? (
        <ErrorState title={I18n.t('YK_INFRARED_KEYS_MISSING')} onRetry={loadKeys} />
      ) : (
        <Spinner accessibilityLabel={I18n.t('LOADING')} style={{ marginTop: HorizontalSize(40) }} />
      )}
    </DetailPage>
  )
})
