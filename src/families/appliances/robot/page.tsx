/*
 * Shows a sweeping robot's state and lets the user steer it, choose a mode and reach its settings.
 * Values come from the protocol and become words through the helpers in `words.ts` and
 * `choices.ts`. Commands leave in two ways: directions through `steer`, modes and the pause
 * through `chooseMode`. Voice, colour and charging time are only displayed here and open screens
 * of their own.
 */
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { Size } from '../../../core/look/measures'
import { pale } from '../../../core/look/surfaces'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { useAsked } from '../../../things/command/useAsked'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { powerEntry } from '../../../things/detail/powerEntry'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { WhileOn } from '../../../things/detail/WhileOn'
import { FaultLine } from '../../../things/kits/appliance/FaultLine'
import { ModeTiles } from '../../../things/kits/appliance/ModeTiles'
import { Surroundings } from '../../../things/kits/appliance/Surroundings'
import { ValueTiles } from '../../../things/kits/appliance/ValueTiles'
import { isOwners } from '../../../things/settings/deviceRows'
import { sendSetting } from '../../../things/settings/sendSetting'
import { CircleStop, Palette, PlugZap, Volume2 } from '../../../ui/icons'
import { toast } from '../../../ui/toasts/ToastUtil'
import { Ring } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { getColorStr, getRechargeStr, getVoiceStr } from './choices'
import { DirectionPad } from './DirectionPad'
import { SWEEPING_ROBOT_PROTOCOL } from './protocol'
import { steer } from './steer'
import { describeFault, describeMode, describeState, modes } from './words'

/** The `mode` of a robot that pauses. */
const paused = 0

/** The page of a sweeping robot: its state, a pad that steers it, modes and settings. */
export default detailScreen(SWEEPING_ROBOT_PROTOCOL, function SweepingRobot({ thing, navigation, protocol }) {
  const styles = robotStyles.use()
  const { tipsTextColor } = getThemeColor(useQXColorScheme())
  // One number serves the tiles and the pause button alike, since they share the robot's mode
  // numbers: 0 for the pause, 1 to 6 for the tiles. Whichever matches `asked` looks busy.
  const [asked, ask] = useAsked<number>()
  const { mode, errorStatus, battery, voice, color, recharge } = protocol
  const isOn = protocol.isOn()
  // `mode` alone wouldn't do: a robot that is off may still hold mode 0 and shouldn't look paused.
  const isPaused = isOn && mode === paused
  // An empty string when the code has no message. Both the state text and the fault line depend on
  // this.
  const fault = describeFault(protocol)
  // Hands `ask` the wanted mode together with the promise of its command, so the page can mark the
  // mode as asked for. `void` shows that the result isn't awaited here. The current mode isn't
  // compared, so choosing it again sends it again.
  const chooseMode = (next: number) =>
    void ask(next, sendSetting(thing, protocol.getChangeModeParams(next), { isQuiet: true }))
  /** The props of a tile that opens one of the robot's settings. Only the owner may change them. */
  const getLinkProps = (route: string) =>
    isOwners(thing)
      ? { onPress: () => navigation.push(route, { thing }) }
      : { isResting: true, onPress: () => toast('ONLY_HOST_OPERATE') }
  // A fault with a message goes before the status: code 1 shows "Fault" here and its full sentence
  // in the fault line. A code without a message leaves the status text in place, because `fault`
  // is then empty.
  const state = fault ? I18n.t('APPLIANCE_FAULT') : describeState(protocol)
  // The pause button's handler checks `isOn` itself, so no pause is sent while the robot is off,
  // whatever the touch component makes of `aria-disabled`. The mode tiles stand inside `WhileOn`,
  // but the setting tiles don't, so those aren't tied to the power.
  return (
    <DetailPage
      isLit={isOn}
      top={
        <Surroundings
          measures={[
            {
              name: I18n.t('SWEEPING_ROBOT_MODE_STATUS'),
              value: state || '--',
              ...(errorStatus !== undefined && { color: tipsTextColor }),
            },
            { name: I18n.t('SWEEPING_ROBOT_MODE_MODE'), value: describeMode(protocol) || '--' },
            { name: I18n.t('SWEEPING_ROBOT_MODE_ELECTRICITY'), value: writeReading(battery, '%') },
          ]}
        />
      }
      glow={null}
      hero={
        <View style={styles.pad}>
          <DirectionPad isResting={!isOn} onSteer={(direction) => void steer(thing, direction)} />
          <QXTouchableOpacity
            accessibilityLabel={I18n.t('DEVICE_LIST_TRACK_PAUSE')}
            aria-pressed={isPaused}
            aria-disabled={!isOn}
            aria-busy={asked === paused}
            timeOutInterval={-1}
            onPress={() => isOn && chooseMode(paused)}
            style={[styles.stop, isPaused && styles.stopped, !isOn && styles.resting]}
          >
            {asked === paused ? (
              <Ring size={Size(64)} color={styles.sign.color as string} />
            ) : (
              <CircleStop size={Size(64)} color={(isPaused ? styles.stoppedSign : styles.sign).color as string} />
            )}
          </QXTouchableOpacity>
        </View>
      }
      bar={[powerEntry(thing), ...getTimerEntries(navigation, thing)]}
    >
      {!!fault && <FaultLine text={fault} />}
      <WhileOn isOn={isOn}>
        <ModeTiles
          label={I18n.t('SWEEPING_ROBOT_MODE_MODE')}
          tiles={modes.map(({ id, text, icon }) => ({
            name: I18n.t(text),
            icon,
            isOn: id === mode,
            busy: asked === id,
            // There is no separate command to resume: a paused robot has mode 0, and sending 1 to
            // 6 replaces it.
            onPress: () => chooseMode(id),
          }))}
        />
      </WhileOn>
      <ValueTiles
        tiles={[
          {
            name: I18n.t('SWEEPING_ROBOT_MODE_VOICE'),
            value: getVoiceStr(voice),
            icon: Volume2,
            ...getLinkProps('SweepingVoiceScreen'),
          },
          {
            name: I18n.t('SWEEPING_ROBOT_MODE_COLOR'),
            value: getColorStr(color),
            icon: Palette,
            ...getLinkProps('SweepingColorScreen'),
          },
        ]}
      />
      <ValueTiles
        tiles={[
          {
            name: I18n.t('SWEEPING_ROBOT_MODE_RECHARGE_TIME'),
            value: getRechargeStr(recharge),
            icon: PlugZap,
            ...getLinkProps('SweepingRechargeScreen'),
          },
        ]}
      />
    </DetailPage>
  )
})

/**
 * The button has to fit into the middle of the pad, where a touch means "stop" anyway. That middle
 * is 0.36 × 420 = 151.2 wide, so 150 just fits; a larger button would cover part of the arrows'
 * sectors. Check this number when `diameter` or `innerPart` in `DirectionPad.tsx` changes.
 */
const button = 150
/**
 * `stop` is absolute, so it takes no room beside the pad. Having no offsets, it's placed by the
 * centring of `pad`, which puts it over the middle.
 */
const robotStyles = createStyles((colors) => ({
  pad: { alignItems: 'center', justifyContent: 'center' },
  stop: {
    position: 'absolute',
    width: Size(button),
    height: Size(button),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.appForegroundColor,
  },
  resting: pale,
  stopped: { backgroundColor: colors.buttonBackgroundColor },
  sign: { color: colors.textColor },
  stoppedSign: { color: colors.buttonTitleColor },
}))
