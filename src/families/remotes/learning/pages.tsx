/*
 * Holds the smaller pages around remotes: renaming one, choosing a channel, and listing or adding
 * remotes that are devices of their own. The channel page leads to the learned remotes of one
 * channel. The list of remote devices leads to the adding page, which opens a timed window on the
 * device, counts what joins and asks at the end whether to go on. That page alone talks to the
 * device here; renaming is left to the callback it is given.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { openThing } from '../../../things/cards/openThing'
import { AddWindow, addWindowLength } from '../../../things/kits/hub/AddWindow'
import { toast } from '../../../ui/toasts/ToastUtil'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { describeSilence } from '../../../things/model/stateAge'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { RemotePicture } from '../../../things/templates/pictures'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { AddButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { CountdownRing } from '../shared/CountdownRing'
import { findRemotes } from './names'
import { findRemoteSubDevices, maxRemoteSubDevices } from './subDevices'

const maxNameLength = 30

/** Edits the name of a learned remote. */
export function RenameRemoteScreen({ navigation, route }: ScreenProps<'RenameRemoteScreen'>) {
  const { defaultName, _saveCallback } = route.params
  const [name, setName] = useState(defaultName)
  // Spaces around the name are dropped, so " Den " is saved as "Den". A name of spaces alone
  // brings up the message and never reaches the callback.
  const save = () => (name.trim() ? _saveCallback(name.trim()) : toast('CONTENT_CANT_EMPTY'))
  return (
    <Page navigation={navigation} title={I18n.t('REMOTE_NAME')} save={save} isChanged={name !== defaultName}>
      <Group>
        <QXTextInput
          autoFocus
          accessibilityLabel={I18n.t('REMOTE_NAME')}
          maxLength={maxNameLength}
          value={name}
          onChangeText={setName}
        />
      </Group>
    </Page>
  )
}

/** Lists the channels of a device, as each has remotes of its own. */
export const RemoteChannelScreen = observer(function RemoteChannelScreen(props: ScreenProps<'RemoteChannelScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  return (
    <Page navigation={navigation} title={I18n.t('REMOTE_CONTROLS')}>
      <Group>
        {DeviceHelper.getOutlets(thing).map((outlet) => (
          <Row
            key={outlet}
            name={DeviceHelper.getDeviceChannelName(thing, outlet)}
            value={findRemotes(thing, outlet).length}
            onPress={() => navigation.push('RemoteControlScreen', { thing, outlet })}
          />
        ))}
      </Group>
    </Page>
  )
})

/** Lists the remotes that joined a device as devices of their own. */
export const RemoteSubDeviceScreen = observer(function RemoteSubDeviceScreen(
  props: ScreenProps<'RemoteSubDeviceScreen'>,
) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const remotes = findRemoteSubDevices(thing)
  const openAddPage = () => {
    // The limit is checked here, before the adding page opens; that page doesn't check it again.
    if (remotes.length < maxRemoteSubDevices) navigation.push('RemoteSubDeviceAddScreen', { thing })
    else DialogUtil.createNormalDialog({ desc: I18n.t('REMOTE_REACH_THE_LIMIT') })
  }
  return (
    <Page
      navigation={navigation}
      title={route.params.name}
      bottom={<AddButton name={I18n.t('REMOTE_ADD')} onPress={openAddPage} />}
    >
      {remotes.length ? (
        <Group>
          {remotes.map((remote) => (
            <Row
              key={remote.deviceid}
              icon={RemotePicture}
              name={remote.name}
              onPress={() => openThing(navigation, remote)}
            />
          ))}
        </Group>
      ) : (
        <EmptyState
          drawing="noDevices"
          title={I18n.t('REMOTE_EMPTY')}
          desc={I18n.t('REMOTE_SUB_DEVICE_ADD_DURING_DESC')}
        />
      )}
    </Page>
  )
})

/** The minute in which a device accepts new remotes. */
class RemoteWindow extends AddWindow {
  protected toParams(isOpen: boolean): Params {
    // The device gets the same length that the countdown ring shows, so both run out together.
    // "off" carries no length.
    const state = isOpen ? { addSubDevState: 'on', addTimeOut: addWindowLength } : { addSubDevState: 'off' }
    // a Zigbee hub would search for Zigbee devices otherwise
    return { ...state, ...(this.device.template.device.isZigbee && { addType: 'ble' }) }
  }
}

/** Adds remotes: for a minute, the device accepts every remote that is pressed near it. */
export const RemoteSubDeviceAddScreen = observer(function RemoteSubDeviceAddScreen(
  props: ScreenProps<'RemoteSubDeviceAddScreen'>,
) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  // Created once, so that renders during the countdown keep the same window.
  const [window] = useState(() => new RemoteWindow(route.params.thing))
  // Frozen when the page opens, as the starting point for counting new remotes. It isn't reset
  // when the user goes on for another minute.
  const [countBefore] = useState(() => findRemoteSubDevices(thing).length)
  const [isRefused, setRefused] = useState(false)
  // `useState` calls the outer function and keeps the inner one. `start` thus stays the same
  // function across renders, and the effects that depend on it don't run again. It serves the
  // first opening, the retry and the dialog's "go on".
  const [start] = useState(() => () => {
    setRefused(false)
    // Resolves to whether the window was opened; if not, the error state with its retry takes the
    // place of the ring.
    void window.start().then((isOpen) => setRefused(!isOpen))
  })
  // Opens the window with the page and closes it on leaving, so the device doesn't go on accepting
  // remotes unseen.
  useEffect(() => {
    start()
    return () => window.close()
  }, [window, start])

  // Only exactly 0 means that the time has run out. A negative value is a window that isn't
  // counting yet, and must not bring up the dialog.
  const isOver = window.pairing === 0
  // Depends on `isOver` instead of the seconds left, so the dialog is created once per round and
  // not at each tick.
  useEffect(() => {
    if (!isOver) return undefined
    const dialog = DialogUtil.createNormalDialog({
      desc: I18n.t('REMOTE_ADD_OVER'),
      cancelText: I18n.t('FINISH'),
      cancelCallBack: () => closePage(navigation),
      confirmText: I18n.t('REMOTE_ADD_GO_ON'),
      confirmCallBack: start,
    })
    // Runs when a new round begins or the page is left, so the dialog doesn't outlive the state it
    // asks about.
    return () => dialog.close()
  }, [isOver, navigation, start])

  // With 2 remotes at the opening and 4 now, this is 2. It can fall below zero if remotes are
  // removed meanwhile, which is why the title tests for more than zero.
  const found = findRemoteSubDevices(thing).length - countBefore
  const silence = describeSilence(thing)
  // A silent device takes precedence over a refusal in the error's title, as it explains more.
  // Until the countdown begins, the ring is drawn full instead of with a negative rest.
  return (
    <Page navigation={navigation} title={I18n.t('REMOTE_ADD')}>
      {isRefused || silence ? (
        <ErrorState title={silence || I18n.t('REMOTE_ADD_REFUSED')} onRetry={start} />
      ) : (
        <View style={{ flexGrow: 1, justifyContent: 'center' }}>
          <CountdownRing
            length={addWindowLength}
            left={window.pairing < 0 ? addWindowLength : window.pairing}
            title={found > 0 ? I18n.t('REMOTE_ADDED_COUNT', { count: found }) : I18n.t('REMOTE_ADD_WAITING')}
            desc={I18n.t('REMOTE_SUB_DEVICE_ADD_DURING_DESC')}
          />
        </View>
      )}
    </Page>
  )
})
