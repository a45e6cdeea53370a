import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { ConnectionMonitor } from '../../connectivity/socket/ConnectionMonitor'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { Bluetooth, House, TriangleAlert, Wifi } from '../../ui/icons'
import { QXTipNet } from '../../ui/small/QXTip'
import { QXText } from '../../ui/text/QXText'
import type { Thing } from '../model/Thing'
import { FirmwareStrip } from './FirmwareStrip'

type Strip = { icon: typeof Wifi; text: string; isFault?: boolean }

/** What is out of order with a device, or in order by other ways than usual. */
function getStrips({ protocol, online, mdns, bleControl, matter }: Thing): Strip[] {
  const strips: Strip[] = []
  if (protocol?.faultState === true)
    strips.push({ icon: TriangleAlert, text: I18n.t('DEVICE_REPORTS_FAULT'), isFault: true })
  if (!online && mdns) strips.push({ icon: Wifi, text: I18n.t('CONTROLLED_BY_LAN') })
  else if (!online && bleControl) strips.push({ icon: Bluetooth, text: I18n.t('CONTROLLED_BY_BLUETOOTH') })
  else if (!online && matter) strips.push({ icon: House, text: I18n.t('CONTROLLED_BY_MATTER') })
  return strips
}

/** Tells above a list or a device's page that something is in the way. It is gone while all is well. */
export const ListAndDetailTopAlertComponent = observer(function ListAndDetailTopAlertComponent({
  thing,
}: {
  thing?: Thing
}) {
  const styles = alertStyles.use()
  return (
    <>
      {ConnectionMonitor.showLost && <QXTipNet style={styles.tip} />}
      {thing &&
        getStrips(thing).map(({ icon: Icon, text, isFault }) => (
          <View key={text} accessibilityRole="alert" style={[styles.strip, isFault && styles.fault]}>
            <Icon size={HorizontalSize(30)} color={(isFault ? styles.faultText : styles.text).color as string} />
            <QXText role="note" style={[styles.text, isFault && styles.faultText]}>
              {text}
            </QXText>
          </View>
        ))}
      {thing && <FirmwareStrip thing={thing} />}
    </>
  )
})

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
