import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n, writePercent } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { commandThing } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Move, SlidersHorizontal } from '../../../ui/icons'
import { useOnce } from '../../../ui/touch/useOnce'
import { useHeld } from '../../../ui/sliders/useHeld'
import { ValueSlider } from '../../../ui/sliders/ValueSlider'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import type { Direction } from '../shared/directions'
import { PtzPad } from '../shared/PtzPad'
import { ToolTile } from '../shared/ToolButtons'
import { CAMERA_WITH_ACCESSORIES } from './protocol'

/** One of the buttons A to D, which control a device that is connected to the camera. */
function IOTCameraAccessoryButton({ label, device }: { label: string; device: Thing }) {
  const styles = panelStyles.use()
  const [busy, press] = useOnce(async () => {
    const params = stateOf(device, CAMERA_WITH_ACCESSORIES)?.getCommonButtonParams(label)
    if (params) await commandThing(device, params, { byQueue: true, about: `button ${label}` })
  })
  return (
    <QXTouchableOpacity
      accessibilityLabel={label}
      aria-busy={busy}
      timeOutInterval={-1}
      onPress={press}
      style={styles.button}
    >
      {busy ? <Ring size={24} color={styles.ring.color as string} /> : <QXText role="heading">{label}</QXText>}
    </QXTouchableOpacity>
  )
}

/** Moves a device that is connected to the camera to a position in percent. */
const IOTCameraAccessorySlider = observer(function IOTCameraAccessorySlider({ device }: { device: Thing }) {
  const state = stateOf(device, CAMERA_WITH_ACCESSORIES)
  const reported = state?.getReported('keyProgress')
  const { value, onConfirm } = useHeld(
    toNumber(reported),
    (percent) => state && commandThing(device, state.getKeyProgressParams(percent), { byQueue: true }),
  )
  return (
    <ValueSlider
      withPercent
      getPrecentStr={(percent) => (percent || reported !== undefined ? writePercent(percent) : '--')}
      defaultValue={value}
      accessibilityLabel={I18n.t('CAMERA_ACCESSORY_PROGRESS')}
      onSliderConfirm={onConfirm}
      getLeftComponent={<QXText role="small">{writePercent(0)}</QXText>}
      getRightComponent={<QXText role="small">{writePercent(100)}</QXText>}
    />
  )
})

const hasSlider = DeviceFunctionCreator.isSupportSliderAccessory
const hasButtons = DeviceFunctionCreator.isSupportCommonButtonAccessory
/** Whether other devices can be connected to the camera. */
const hasAccessories = (device: Thing): boolean => hasSlider(device) || hasButtons(device)
/** Whether there is an `IOTCameraAccessoryPanel`: the camera can turn, or has accessories. */
export const hasPanel = (device: Thing, canTurn: boolean): boolean => canTurn || hasAccessories(device)

interface EntryProps {
  device: Thing
  /** The camera itself can turn. */
  canTurn: boolean
  /** The live picture plays. Without it the camera can't be turned. */
  hasPicture: boolean
  onPress(): void
}
/** The tool that opens `IOTCameraAccessoryPanel`. Accessories are moved through the cloud, which needs no picture. */
export function PanelEntry({ device, canTurn, hasPicture, onPress }: EntryProps) {
  const isUsable = hasPicture || hasAccessories(device)
  if (!hasPanel(device, canTurn)) return null
  return (
    <ToolTile
      name={I18n.t(canTurn ? 'PAN_TILT' : 'OTHER_ACCESSORIES')}
      icon={canTurn ? Move : SlidersHorizontal}
      isResting={!isUsable}
      onPress={() => isUsable && onPress()}
    />
  )
}

interface Props {
  device: Thing
  /** The camera itself can turn. */
  canTurn: boolean
  /** Turns the camera. */
  onPressPTZDirect(direction: Direction): unknown
  /** Stops the camera when the finger is lifted. Absent for cameras that turn by one step. */
  onRelease?(): unknown
  /** The camera can't be turned now, as there is no picture. */
  isResting?: boolean
}
/** Arrow keys that turn the camera, and the controls of its accessories: a slider and the buttons A to D. */
export function IOTCameraAccessoryPanel({ device, canTurn, onPressPTZDirect, onRelease, isResting }: Props) {
  const styles = panelStyles.use()
  return (
    <View style={styles.panel}>
      {canTurn && (
        <>
          <QXText role="heading" accessibilityRole="header">
            {I18n.t('PAN_TILT_ACCESSORY')}
          </QXText>
          <PtzPad onPressDirect={onPressPTZDirect} {...{ onRelease, isResting }} />
        </>
      )}
      {hasAccessories(device) && (
        <QXText role="heading" accessibilityRole="header">
          {I18n.t('OTHER_ACCESSORIES')}
        </QXText>
      )}
      {hasSlider(device) && <IOTCameraAccessorySlider device={device} />}
      {hasButtons(device) && (
        <View style={styles.row}>
          {['A', 'B', 'C', 'D'].map((label) => (
            <IOTCameraAccessoryButton key={label} label={label} device={device} />
          ))}
        </View>
      )}
    </View>
  )
}

const panelStyles = createStyles((colors) => ({
  panel: { gap: HorizontalSize(28) },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  button: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.itemBackgroundColor,
  },
  ring: { color: colors.highLightTextColor },
}))
