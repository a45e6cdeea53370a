/*
 * Shows the learned remotes of a device or channel, and lets the user learn, rename or delete
 * them. One `Learning` lives as long as the page; when it reports a new address, the page opens
 * the rename screen with a suggested name. Deleting goes to the device first and to the stored
 * names second. Names and remotes are kept apart, so a remote without a name gets a numbered
 * title.
 */
import { awaitChange } from '../../../things/changes/awaitChange'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { isNetConnected } from '../../../ui/toasts/isNetConnected'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { tellFailure } from '../../../things/command/tellFailure'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent, toCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { Trash2 } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { Learning } from './Learning'
import {
  deleteRemoteName,
  findRemotes,
  getDefaultRemoteName,
  getRemoteName,
  type Remote,
  saveRemoteName,
} from './names'

/** Makes the device forget a remote, and deletes the name of the remote. */
async function deleteRemote(thing: Thing, { address, outlet }: Remote, ofChannel?: number): Promise<void> {
  if (!isNetConnected()) return
  if (thing.protocol.advertising) return toast('OFFLINE_NO_DELETE')
  // The order matters: the name is deleted only once the device has confirmed that it forgot the
  // remote. After a refusal the remote is still there and keeps its name.
  const deleteFromDevice = async () => {
    // `??` instead of `||`, because channel 0 is a valid channel.
    const result = await OperatorUtils.handle(thing, thing.protocol.deleteRemote!(address, ofChannel ?? outlet))
    if (result.error) tellFailure(thing, result)
    // Both steps have to succeed before the result is true and the success message appears.
    // `toCurrent` is called after the wait, as the device may have been updated meanwhile.
    return result.error === 0 && deleteRemoteName(toCurrent(thing), address, outlet)
  }
  if (await awaitChange(deleteFromDevice())) toast('SUCCED')
}

/** The learned remotes of a device, or of one of its channels, and a button to learn another. */
export default observer(function RemoteControlScreen({ navigation, route }: ScreenProps<'RemoteControlScreen'>) {
  const { outlet } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const editName = (address: string, defaultName: string) => {
    const _saveCallback = async (next: string) => {
      if (!isNetConnected()) return false
      return awaitChange(saveRemoteName(toCurrent(thing), address, next, outlet))
    }
    navigation.push('RenameRemoteScreen', { defaultName, _saveCallback })
  }
  const latest = useRef(editName)
  // Without a list of dependencies, this runs after every render. The `Learning` below is created
  // once and would otherwise keep calling the `editName` of the first render, with its old
  // `thing`.
  useEffect(() => void (latest.current = editName))
  // The initializer runs once, so renders during the countdown don't replace the running
  // `Learning`. The suggested name is worked out when a remote arrives, and the new remote is
  // already counted then: as the third one without names, it becomes "Remote 3".
  const [learning] = useState(
    () =>
      new Learning(route.params.thing, outlet, (address) =>
        latest.current(address, getDefaultRemoteName(findCurrent(route.params.thing) ?? route.params.thing)),
      ),
  )
  // Ends the learning when the page is left, so that a late remote doesn't open the rename screen
  // over another page.
  useEffect(() => () => learning.close(), [learning])

  const { studying } = learning
  const remotes = findRemotes(thing, outlet)
  const askToDeleteRemote = async (remote: Remote, name: string) => {
    if (await askToDelete({ title: I18n.t('REMOTE_DELETE_ASK', { name }) })) await deleteRemote(thing, remote, outlet)
  }
  const button = (
    <MainButton
      name={I18n.t(studying ? 'REMOTE_LEARING' : 'PRESS_TO_LEARN')}
      isIdle={studying}
      onPress={() => void learning.learn()}
    />
  )
  // Learning comes first among the three states, so the instructions replace the list even if
  // there are remotes already.
  return (
    <Page navigation={navigation} title={I18n.t('REMOTE_CONTROLS')} bottom={button}>
      {studying ? (
        <EmptyState drawing="noDevices" title={I18n.t('REMOTE_LEARING')} desc={I18n.t('REMOTE_LEARNING_HELP')} />
      ) : remotes.length ? (
        <Group>
          {remotes.map((remote, place) => {
            const { address } = remote
            // The address alone would give two rows the same key when the page shows all channels.
            const key = `${remote.outlet} ${address}` // one remote may switch several channels
            // The fallback number is the place in the list, so it can shift when an earlier remote
            // is deleted. A stored name doesn't.
            const title = getRemoteName(thing, remote) ?? I18n.t('REMOTE_NUMBER', { number: place + 1 })
            const aside = (
              <QXTouchableOpacity
                accessibilityLabel={I18n.t('CAMERA_DELETE_RECORDING', { name: title })}
                hitSlop={12}
                onPress={() => askToDeleteRemote(remote, title)}
              >
                <QXImage source={Trash2} style={{ width: HorizontalSize(40), height: HorizontalSize(40) }} />
              </QXTouchableOpacity>
            )
            return (
              <View key={key}>
                <Row
                  name={title}
                  description={address}
                  aside={aside}
                  arrow={false}
                  onPress={() => editName(address, title)}
                />
              </View>
            )
          })}
        </Group>
      ) : (
        <EmptyState drawing="noDevices" title={I18n.t('REMOTE_EMPTY')} desc={I18n.t('REMOTE_LEARNING_HELP')} />
      )}
    </Page>
  )
})
