/*
 * Collects a network's name and password in a draft, checks them and has the device moved to that
 * network. `moveAndTell` does the move and tells the user the result; this page only shows that it
 * is busy and closes itself on success.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { mayUseWifi } from '../../../connectivity/pairing/checkWifi'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { createStyles } from '../../../core/look/createStyles'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { useWifiDraft, WifiForm } from '../../../things/wifi/WifiForm'
import { Page } from '../../../ui/page/Page'
import { moveAndTell } from './moveAndTell'

/** Asks for the password of the device's next Wi-Fi, and for its name if it wasn't picked. Both are sent enciphered. */
export default observer(function BluetoothSwitchWiFiManualInput({
  navigation,
  route,
}: ScreenProps<'BluetoothSwitchWiFiManualInput'>) {
  const styles = inputStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  // The name is undefined if the user chose to type it; the draft then starts without one.
  const draft = useWifiDraft(route.params.wifi?.ssid)
  const [isMoving, setMoving] = useState(false)
  const { ssid, password, isListed } = draft
  const save = async () => {
    // Nothing is sent and the page stays as it is if this check says no.
    if (!(await mayUseWifi({ ssid, password }, PAIR_TYPE.BLUE_TOOTH, isListed))) return
    setMoving(true)
    const isThere = await moveAndTell(thing, ssid, password)
    setMoving(false)
    // The move can take up to a minute, and the user may have left by then. Popping without the
    // focus check could close pages that were opened since. Two pages go: this one and the list
    // below it. After a failure the page stays open, with the draft for another try.
    if (isThere && navigation.isFocused()) navigation.pop(2) // with the list of networks
  }
  return (
    <View style={styles.page}>
      <Page navigation={navigation} title={I18n.t('SCAN_DEVICE')} save={save}>
        <WifiForm
          draft={draft}
          isBusy={isMoving}
          note={isMoving && I18n.t('WIFI_MOVING', { name: thing.name, ssid })}
        />
      </Page>
    </View>
  )
})

const inputStyles = createStyles((colors) => ({ page: { flex: 1, backgroundColor: colors.appBackgroundColor } }))
