/*
 * Shows the meters that belong to a main meter, with counts of those added and online, a control
 * to scan for more and a button to refresh. The list is worked out from ThingsStore at each
 * render, so the page holds no copy that could fall behind. A scan goes out as a command and its
 * progress is read from the protocol, while a refresh calls homepage and tracks its own busy
 * state.
 */
import { observer } from 'mobx-react-lite'
import { Fragment, useState } from 'react'
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { type DetailProps, detailScreen } from '../../../things/detail/detailScreen'
import { sendCommand } from '../../../things/detail/sendCommand'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { homepage } from '../../../things/model/homepage'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { Gauge, Radio } from '../../../ui/icons'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import type { AMMETER_PROTOTOL } from '../ammeter/AMMETER_PROTOTOL'

/**
 * A meter belongs here when its parentid equals this thing's deviceid. With no match the result is
 * an empty array, which leads to a count of 0 and the empty state.
 */
const getSubDevices = ({ deviceid }: Thing): Thing[] =>
  ThingsStore.getDevices().filter(({ parentid }) => parentid === deviceid)

/** Makes the meter look for others nearby; what it finds comes into the list by itself. */
const ScanControl = observer(function ScanControl({ thing }: { thing: Thing }) {
  // The styles also supply the colour for the icon and the spinner, so both follow the colour of
  // the scan text.
  const styles = pageStyles.use()
  // The cast is not checked at run time, so this control may only be given a thing whose protocol
  // has the ammeter methods.
  const protocol = thing.protocol as unknown as AMMETER_PROTOTOL
  // The protocol supplies both the params and the API path, so they stay matched. The result is
  // not awaited here, since progress shows through isScanning.
  const scan = () => void sendCommand(thing, protocol.getAddSubDevicesParams(), protocol.getAddSubDevicesApi())
  // Read while rendering inside observer, which lets MobX redraw the control when the state
  // changes. While it is true the press handler is undefined, so another press sends no second
  // command.
  const { isScanning } = protocol
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('AMMETER_SCAN')}
      style={styles.scan}
      onPress={isScanning ? undefined : scan}
    >
      <View style={styles.scanPicture}>
        {isScanning ? (
          <ActivityIndicator color={styles.scanText.color as string} />
        ) : (
          <Radio size={HorizontalSize(48)} color={styles.scanText.color as string} />
        )}
      </View>
      <QXText style={isScanning ? styles.scanningText : styles.scanText}>
        {I18n.t(isScanning ? 'AMMETER_SCANNING' : 'AMMETER_SCAN')}
      </QXText>
    </QXTouchableOpacity>
  )
})

function RefreshButton() {
  const styles = pageStyles.use()
  const [isBusy, setBusy] = useState(false)
  const refresh = () => {
    setBusy(true)
    // The catch comes before finally, so a failed load goes to the shared error handler and the
    // spinner still ends.
    void homepage()
      .catch((error) => HttpErrorCodes.interceptorWithV2(error))
      .finally(() => setBusy(false))
  }
  return (
    <QXTouchableOpacity accessibilityLabel={I18n.t('AMMETER_REFRESH')} style={styles.refresh} onPress={refresh}>
      {isBusy ? (
        <ActivityIndicator color={styles.refreshText.color as string} />
      ) : (
        <QXText style={styles.refreshText}>{I18n.t('AMMETER_REFRESH')}</QXText>
      )}
    </QXTouchableOpacity>
  )
}

/** A meter has nothing to switch: its page lists the meters behind it. */
export default detailScreen(function AmmeterDetail({ thing, navigation }: DetailProps) {
  const styles = pageStyles.use()
  // Both counts and the rows come from this one array, so they agree within a render. With three
  // meters of which two are online, the header gets 3 and 2.
  const subDeviceList = getSubDevices(thing)
  const online = subDeviceList.filter((device) => DeviceHelper.isOnline(device)).length
  // Each row is drawn by the template of the listed device, not by this page. A template without a
  // row component draws nothing, though its device is still counted above.
  return (
    <DetailPage>
      <View style={styles.top}>
        <View>
          <QXText style={styles.added}>{I18n.t('AMMETER_ADDED', { count: subDeviceList.length })}</QXText>
          <QXText style={styles.online}>{I18n.t('AMMETER_ONLINE', { count: online })}</QXText>
        </View>
        <ScanControl thing={thing} />
      </View>
      <ScrollView contentContainerStyle={styles.list}>
        {subDeviceList.map((device) => (
          <Fragment key={device.deviceid}>
            {device.template.standaloneRowListItemComponent?.standaloneRowListItemComponent(device, navigation)}
          </Fragment>
        ))}
        {!subDeviceList.length && <EmptyState icon={Gauge} desc={I18n.t('AMMETER_EMPTY_DESC')} />}
      </ScrollView>
      <RefreshButton />
    </DetailPage>
  )
})

/**
 * flexGrow on the list's content lets it fill the free height even when there are few rows or only
 * the empty state.
 */
const pageStyles = createStyles((colors) => ({
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: HorizontalSize(40),
    paddingVertical: HorizontalSize(24),
  },
  added: { color: colors.descColor, fontSize: Size(30) },
  online: { color: colors.highLightTextColor, fontSize: Size(30) },
  scan: { alignItems: 'center', gap: HorizontalSize(8), minWidth: HorizontalSize(140) },
  scanPicture: { height: HorizontalSize(68), justifyContent: 'center' },
  scanText: {
    color: colors.highLightTextColor,
    borderColor: colors.highLightTextColor,
    borderWidth: 1,
    borderRadius: HorizontalSize(24),
    paddingHorizontal: HorizontalSize(20),
    paddingVertical: HorizontalSize(6),
    fontSize: Size(22),
  },
  scanningText: { color: colors.descColor, fontSize: Size(22), paddingVertical: HorizontalSize(8) },
  list: { flexGrow: 1, gap: HorizontalSize(20), padding: HorizontalSize(28), paddingTop: 0 },
  refresh: {
    minHeight: HorizontalSize(100),
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: HorizontalSize(40),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.borderColor,
  },
  refreshText: { color: colors.highLightTextColor },
}))
