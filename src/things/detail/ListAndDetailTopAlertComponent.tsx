/*
 * Stacks the notices above a device's controls: at most one tip about a cut connection or silent
 * members, then strips for a fault and for control without the cloud, then the firmware strip. The
 * tip depends on the socket, on how current the device's state is and on what the page already
 * says itself. All of this is read during the render, inside an observer.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { WsManager } from '../../connectivity/socket/WsManager'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { Bluetooth, House, TriangleAlert, Wifi } from '../../ui/icons'
import { QXTip } from '../../ui/small/QXTip'
import { QXText } from '../../ui/text/QXText'
import { DeviceHelper } from '../model/DeviceHelper'
import { describeSilence, isStateCurrent } from '../model/stateAge'
import { describeSilentMembers } from '../model/reliesOn'
import type { Thing } from '../model/Thing'
import { getConnectionNotice, isComingBack } from './connectionNotice'
import { FirmwareStrip } from './FirmwareStrip'

type Strip = { icon: typeof Wifi; text: string; isFault?: boolean }

/** The notices about a device: it reports a fault, or the phone reaches it without the cloud. */
function getStrips({ protocol, online, mdns, bleControl, matter }: Thing): Strip[] {
  // The page uses the text as React key, so no text may be pushed twice.
  const strips: Strip[] = []
  // Only a literal true counts, so a missing `protocol` or `faultState` gives no strip. The fault
  // doesn't depend on `online` and can stand above one of the strips below.
  if (protocol?.faultState === true)
    strips.push({ icon: TriangleAlert, text: I18n.t('DEVICE_REPORTS_FAULT'), isFault: true })
  // At most one of these shows, in this order: an offline device with both `mdns` and `bleControl`
  // gets the LAN strip alone. While `online` is true none appears.
  if (!online && mdns) strips.push({ icon: Wifi, text: I18n.t('CONTROLLED_BY_LAN') })
  else if (!online && bleControl) strips.push({ icon: Bluetooth, text: I18n.t('CONTROLLED_BY_BLUETOOTH') })
  else if (!online && matter) strips.push({ icon: House, text: I18n.t('CONTROLLED_BY_MATTER') })
  return strips
}

interface Props {
  thing: Thing
  /** The page itself says how old its state is. */
  saysAge?: boolean
}
/** The notices at the top of a device's page: no connection, a fault, a firmware update. Empty while all is well. */
export const ListAndDetailTopAlertComponent = observer(function ListAndDetailTopAlertComponent(props: Props) {
  const { thing, saysAge } = props
  const styles = alertStyles.use()
  const isCurrent = isStateCurrent(thing) // also without the cloud, if the phone reaches the device directly
  const isCut = WsManager.connection === 'lost' || !isCurrent
  const mayAnswer = thing.groupThing || DeviceHelper.isOnline(thing) // else the page is covered, or says so itself
  const saysSilence = mayAnswer && !saysAge && !isComingBack()
  // The connection notice comes first, and the sentence about this device's silence is used only
  // if that has no text. With `saysAge` set, `getConnectionNotice` gets false and `saysSilence` is
  // false, so the age isn't told twice. The result can be false or empty, which shows no tip.
  const cut = isCut && (getConnectionNotice(!saysAge && !isCurrent)?.text || (saysSilence && describeSilence(thing)))
  // Gives way to `cut`, so that two tips never stand together.
  const missing = describeSilentMembers(thing)
  return (
    <>
      {cut && <QXTip tipType="tipNetConnect" labelName={cut} wrapStyle={styles.tip} />}
      {!cut && !!missing && <QXTip tipType="tipNetConnect" labelName={missing} wrapStyle={styles.tip} />}
      {getStrips(thing).map(({ icon: Icon, text, isFault }) => (
        <View key={text} accessibilityRole="alert" style={[styles.strip, isFault && styles.fault]}>
          <Icon size={HorizontalSize(30)} color={(isFault ? styles.faultText : styles.text).color as string} />
          <QXText role="note" style={[styles.text, isFault && styles.faultText]}>
            {text}
          </QXText>
        </View>
      ))}
      <FirmwareStrip thing={thing} />
    </>
  )
})

/**
 * `fault` and `faultText` are laid over `strip` and `text`, so they hold only the colours that
 * differ.
 */
const alertStyles = createStyles((colors) => ({
  tip: { marginHorizontal: HorizontalSize(30), marginBottom: HorizontalSize(12) },
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(14),
    marginHorizontal: HorizontalSize(30),
    marginBottom: HorizontalSize(12),
    minHeight: HorizontalSize(84),
    paddingVertical: HorizontalSize(16),
    paddingHorizontal: HorizontalSize(28),
    borderRadius: radius.field,
    backgroundColor: colors.introImgBackcolor,
  },
  fault: { backgroundColor: colors.errorBackgroundColor },
  text: { flexShrink: 1, color: colors.highLightTextColor },
  faultText: { color: colors.errorTextColor },
}))
