/*
 * Moves a device to the Wi-Fi that the phone is on. The name comes from `useOwnNetwork`, so
 * another network is chosen in the phone's settings, not here; the user adds the password. The
 * same conditions decide the note below the network and whether saving is allowed, so a refused
 * save can show that note as its reason. An allowed save passes `checkNetwork` first, then
 * `moveAndTell`, which reports the result.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { WsJudge } from '../../../connectivity/operator/cloudTransport'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Lock, Wifi } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, usePageHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { spoken } from '../../../ui/text/spoken'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { Ring } from '../../../ui/touch/marks'
import { BrandHelp } from './BrandHelp'
import { checkNetwork, chooseNetwork, isOfDevice } from './checkNetwork'
import { moveAndTell } from './moveAndTell'
import { getNetwork } from './moveToWifi'
import { useOwnNetwork } from './useOwnNetwork'

/** Whether the device can be reached over a network; those that only Bluetooth reaches have another page. */
const isInReach = (thing: Thing): boolean => thing.mdns || WsJudge(thing)

/** The line below the network: what will happen, or why it can't. */
function getNote(thing: Thing, ssid: string, isMoving: boolean): string {
  const names = { name: thing.name, ssid }
  // The order matters, as the first match wins. A running move comes first, so the note doesn't
  // change to "out of reach" if the device drops its connection while it switches.
  if (isMoving) return I18n.t('WIFI_MOVING', names)
  if (!isInReach(thing)) return I18n.t('WIFI_OUT_OF_REACH', names)
  // An empty name has to be caught before the comparison at the end: the device's network is also
  // empty if it hasn't reported one, and the two would pass for the same.
  if (!ssid) return I18n.t('WIFI_NOT_KNOWN', names)
  if (isOfDevice(ssid)) return I18n.t('PAIR_CHOOSE_HOME_WIFI')
  // If the device reports "Home" and the phone is on "Home", the note says that it is the same
  // network; with the phone on "Attic" it announces the move.
  return I18n.t(ssid === getNetwork(thing) ? 'WIFI_SAME' : 'WIFI_MOVE_NOTE', names)
}

/** Moves a device to the phone's network. */
export default observer(function SwitchWIFISettingScreen({
  navigation,
  route,
}: ScreenProps<'SwitchWIFISettingScreen'>) {
  const styles = wifiStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const [isMoving, setMoving] = useState(false)
  const { ssid, password, setPassword } = useOwnNetwork()
  // Two unknown names are both empty and would be equal, hence the first condition.
  const isSame = ssid !== '' && ssid === getNetwork(thing)
  const moveDevice = async () => {
    setMoving(true)
    // Name and password are those of the render in which the user saved. If the phone changes its
    // network during the move, the device is still sent to the one that was checked.
    const isThere = await moveAndTell(thing, ssid, password)
    setMoving(false)
    // Leaves only if the user is still here: after a wait of up to a minute, going back could
    // close another page.
    if (isThere && navigation.isFocused()) navigation.goBack()
  }
  const note = getNote(thing, ssid, isMoving)
  const save = () => {
    // The note already names the reason, so the toast repeats it where the user is looking.
    if (isSame || !isInReach(thing) || isOfDevice(ssid)) return ToastUtil.showToast(note)
    // Without a name there is nothing to send, so saving leads to choosing a network instead.
    // `checkNetwork` may ask something in a dialog first, which is why the move is a callback.
    return ssid ? checkNetwork({ ssid, password }, () => void moveDevice()) : chooseNetwork()
  }
  // No save button during a move, so a second one can't be started from the header.
  const action = isMoving ? undefined : I18n.t('SAVE')
  // For the same network the action is only pale, not gone: pressing it still explains why nothing
  // happens.
  usePageHeader(navigation, { title: I18n.t('SWITCH_WIFI'), action, onAction: save, isPale: isSame })
  return (
    <View style={styles.page}>
      <Page>
        <Group note={note}>
          <Row
            icon={Wifi}
            name={ssid || I18n.t('CHOOSE_WIFI')}
            accessibilityLabel={spoken(I18n.t('CHOOSE_WIFI'), ssid)}
            disabled={isMoving}
            arrow={!isMoving}
            control={isMoving && <Ring size={HorizontalSize(36)} color={styles.ring.color} />}
            onPress={() => void chooseNetwork()}
          />
          <QXTextInput
            leftIcon={Lock}
            accessibilityLabel={I18n.t('WIFI_PASSWORD')}
            placeholder={I18n.t('WIFI_PASSWORD')}
            value={password}
            onChangeText={setPassword}
            editable={!isMoving}
            secureTextEntry
            showIconEye
            autoCapitalize="none"
            autoCorrect={false}
            autoComplete="off"
            returnKeyType="done"
          />
        </Group>
        <BrandHelp navigation={navigation} />
      </Page>
    </View>
  )
})

/**
 * `ring` isn't applied as a style; it only carries the theme's colour to the `Ring` component.
 */
const wifiStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  ring: { color: colors.highLightTextColor },
}))
