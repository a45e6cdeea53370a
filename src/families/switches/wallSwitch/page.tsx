/*
 * Builds the detail page of a wall switch and picks its main part by the work mode: the keys, or
 * the motor panel. The protocol object supplies the state, and `Keys` lays presses that are still
 * waiting over it through `getAsked`. Commands leave by different ways: a key toggles its own
 * channel, `MotorPanel` works through `wallSwitchDrive`, and the light row calls `commandThing`.
 * The calibration offer and the light mode row check `hasRoute` before they lead to another
 * screen.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { getAsked } from '../../../things/command/toggleThing'
import { DetailPage } from '../../../things/detail/DetailPage'
import { type DetailProps, detailScreen, useDetail } from '../../../things/detail/detailScreen'
import { getCycleEntries, getTimerEntries, newTimerRoutes, timerRoutes } from '../../../things/detail/timerEntries'
import { MotorPanel } from '../../../things/kits/motor/MotorPanel'
import { getAllOnOffEntries } from '../../../things/kits/switchDetail/allOnOff'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { isOwners } from '../../../things/settings/deviceRows'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Palette, Sparkles } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { knowsEnds, wallSwitchDrive } from './drive'
import { lightModes } from './lightModes'
import { BASIC_W6_PROTOCOL } from './protocol'
import { WallKey } from './WallKey'

type Props = DetailProps & { protocol: BASIC_W6_PROTOCOL }

/** The keys of the switch, as they are on the wall. */
const Keys = observer(function Keys({ thing, protocol }: Props) {
  const styles = pageStyles.use()
  // With a size of 1, the key is drawn large and without a name below it.
  const size = DeviceHelper.getDeviceChannelNumber(thing)
  return (
    <View style={styles.keys}>
      <View style={styles.plate}>
        {protocol.indexOnSwitches(size).map((isOn, outlet) => {
          // An asked `false` has to win over a current `true`, which `??` allows and `||`
          // wouldn't. If key 0 is on and the user has asked for off, `isLit` is false and the off
          // colour is chosen, while `isOn` stays true.
          const isLit = getAsked(thing, outlet) ?? isOn
          const color = isLit ? protocol.turnOnColor : protocol.turnOffColor
          return <WallKey key={outlet} {...{ outlet, isOn, isLit, color }} isAlone={size === 1} />
        })}
      </View>
    </View>
  )
})

/** Controls a motor. Positions in percent need a calibration, which is offered if it is missing. */
const Shutter = observer(function Shutter() {
  const { thing, navigation } = useDetail()
  const route = 'StrokeCalibrationScreen'
  // The buttons are added only if the calibration screen exists and `isOwners` holds. Otherwise
  // `false` is spread, which adds nothing, and the dialog just tells that a calibration is needed.
  const offerCalibration = () =>
    DialogUtil.createWarnDialog({
      title: I18n.t('MOTOR_NEED_CALIBRATION'),
      ...(hasRoute(route) &&
        isOwners(thing) && {
          cancelText: I18n.t('AUTO_UPGRADE_CANCEL'),
          confirmText: I18n.t('CALIB_DIALOG_CONFIRM'),
          confirmCallBack: () => navigation.navigate(route, { thing }),
        }),
    })
  // Worked out again on each render, so the offer is no longer passed on once `calibState` is
  // true.
  return <MotorPanel thing={thing} drive={wallSwitchDrive} onLocked={knowsEnds(thing) ? undefined : offerCalibration} />
})

/** Buttons for light and timers. In motor mode there are only simple timers. */
const LightAndTimerButtons = observer(function LightAndTimerButtons({ thing, navigation, protocol }: Props) {
  // A group gets none of these rows. The early return is allowed because no hooks are called below
  // it.
  if (thing.groupThing) return null
  const isMotor = protocol.isMotorMode()
  const lightModesRoute = 'AmbientLightModelSelectScreen'
  const turnLight = (next: boolean) =>
    commandThing(thing, { lightSwitch: next ? 'on' : 'off' }, { path: protocol.getLanControlLightSwitchApi() })
  const timers = DeviceFunctionCreator.checkLock(thing)
    ? []
    : getTimerEntries(navigation, thing, isMotor ? timerRoutes : newTimerRoutes)
  const cycles = isMotor ? [] : getCycleEntries(navigation, thing, newTimerRoutes)
  // Compared with `undefined` because 0 is a valid mode, which gives `W6_MODEL_NIGHT_LIGHT`. A
  // number past the end of the list, such as 8, finds nothing, and the row then shows no value.
  const mode = protocol.lightMode === undefined ? undefined : lightModes[protocol.lightMode]
  return (
    <Group>
      <Row icon={Sparkles} name={I18n.t('W6_AMBIENT_LIGHT')} on={protocol.lightSwitch === 'on'} onToggle={turnLight} />
      <Row
        icon={Palette}
        name={I18n.t('W6_AMBIENT_LIGH_MODEL')}
        value={mode && I18n.t(mode)}
        onPress={hasRoute(lightModesRoute) ? () => navigation.navigate(lightModesRoute, { thing }) : undefined}
      />
      {[...timers, ...cycles].map(({ source, text, onPress }) => (
        <Row key={text} icon={source} name={text} onPress={onPress} />
      ))}
    </Group>
  )
})

/** The page of a touch wall switch: its keys, or the shutter that it moves. */
export default detailScreen(BASIC_W6_PROTOCOL, function WallSwitchDetail(props) {
  const { thing, protocol } = props
  const isMotor = protocol.isMotorMode()
  // Acting on all channels at once makes sense only with more than one, so a single key, a group
  // and motor mode get an empty bar.
  const isSeveral = !isMotor && !thing.groupThing && DeviceHelper.getDeviceChannelNumber(thing) > 1
  return (
    <DetailPage bar={isSeveral ? getAllOnOffEntries(thing) : []}>
      {isMotor ? <Shutter /> : <Keys {...props} />}
      <LightAndTimerButtons {...props} />
    </DetailPage>
  )
})

const pageStyles = createStyles(() => ({
  keys: { flexGrow: 1, justifyContent: 'center', gap: HorizontalSize(44), paddingVertical: HorizontalSize(40) },
  plate: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: HorizontalSize(24) },
}))
