import { View } from 'react-native'
import type { FailureKind } from '../../../connectivity/pairing/PairErrorCode'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { isHAPORNXWiFiSSID } from '../../../connectivity/pairing/wifiNames'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { Check, Plus, RotateCw } from '../../../ui/icons'
import { Row } from '../../../ui/page/Row'
import { Hints } from '../../../ui/page/Steps'
import { Spinner } from '../../../ui/small/Spinner'
import { getDevicePicture } from '../devicePicture'
import { Appear } from '../hotspot/Appear'
import { explanations } from '../run/explainFailure'
import type { FoundDevice, FoundStatus } from './PairProgress'

const statusTexts: Record<FoundStatus, TextKey> = {
  init: 'FOUND_INIT',
  pending: 'FOUND_PENDING',
  reslove: 'FOUND_RESLOVE',
  reject: 'FOUND_REJECT',
}
/** After these failures the user can only try again, so the row doesn't explain them. */
const justTryAgain: readonly FailureKind[] = ['silent', 'late', 'notFound', 'unheard', 'refused', 'unregistered']
const icons = { init: Plus, reslove: Check, reject: RotateCw }

/** How far a device is, or why it couldn't be added. */
export function getStatusText({ status = 'pending', failure, isAtHome, isRegistered }: FoundDevice): TextKey {
  if (isRegistered && status === 'reject') return 'FOUND_ADDED_SILENT'
  if (isAtHome && status === 'init') return 'BLUETOOTH_AT_HOME'
  const isExplained = status === 'reject' && failure && !justTryAgain.includes(failure)
  return isExplained ? explanations[failure].title : statusTexts[status]
}

/** The name of a device of which only the id is known. */
const getDefaultName = ({ deviceid = '', deviceSSID }: FoundDevice): string =>
  isHAPORNXWiFiSSID(deviceSSID)
    ? I18n.t('ORVANE_CAMERA', { id: deviceid.slice(-4) })
    : PairUtils.getDefaultDeviceName(deviceid)
/** The best name that is known for a new device. */
export const getFoundName = (device: FoundDevice): string =>
  device.name || device.productFullName || (device.deviceid ? undefined : device.bleName) || getDefaultName(device)

/** The sign at the row's end: how far the device is, or what a press does. */
function StatusMark({ status }: { status: FoundStatus }) {
  const styles = rowStyles.use()
  if (status === 'pending') return <Spinner style={styles.mark} />
  const Icon = icons[status]
  const isAdded = status === 'reslove'
  return (
    <View style={[styles.mark, !isAdded && styles.button]}>
      <Icon size={HorizontalSize(36)} strokeWidth={2.4} color={styles.link.color} />
    </View>
  )
}

interface Props {
  device: FoundDevice
  /** The device's turn comes when the others are done. */
  waits?: boolean
  onPress(device: FoundDevice): void
}
/** A device that was found, how far it is, and the button that adds it or tries again. */
export function FoundRow({ device, waits = false, onPress }: Props) {
  const { status = 'pending', uiid, deviceSSID } = device
  const canPress = status === 'init' || status === 'reject'
  return (
    <Appear>
      <Row
        name={getFoundName(device)}
        description={I18n.t(waits ? 'FOUND_WAITS' : getStatusText(device))}
        icon={getDevicePicture(uiid, deviceSSID)}
        control={<StatusMark status={status} />}
        arrow={false}
        {...(canPress && { onPress: () => onPress(device) })}
      />
    </Appear>
  )
}

/** Says what the user can do if one of the devices is still in another account. Trying again doesn't help then. */
export function OwnerHints({ devices }: { devices: readonly FoundDevice[] }) {
  const { title, checks } = explanations.others
  if (!devices.some((device) => getStatusText(device) === title)) return null
  return <Hints title={I18n.t('PAIR_ERROR_WAY_OUT')} hints={checks.map((check) => I18n.t(check))} />
}

const rowStyles = createStyles((colors) => ({
  link: { color: colors.highLightTextColor },
  mark: { width: HorizontalSize(64), height: HorizontalSize(64), alignItems: 'center', justifyContent: 'center' },
  button: { borderRadius: radius.round, backgroundColor: colors.secondaryButtonBackgroundColor },
}))
