/*
 * Offers the few keys of a small remote, together with pairing and silence in the top corners.
 * Every press takes the name of a key, gets its command from the protocol and sends it under that
 * same name, by which the waiting entry is then found. Nothing is remembered or read back, so the
 * gear row has no chosen value and the blades move only through `useShortTurn`.
 */
import { View } from 'react-native'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../../things/detail/DetailPage'
import { detailScreen } from '../../../../things/detail/detailScreen'
import { SmallKey } from '../../../../things/kits/advertising/SmallKey'
import { Fan as FanIcon, Lightbulb, Power, VolumeX } from '../../../../ui/icons'
import { Fan } from '../../airFan/Fan'
import { GearRow } from '../../appliance/GearRow'
import { useTileCommand } from '../../../../things/kits/appliance/useTileCommand'
import { getDelayEntry } from '../delayEntry'
import { PairKey } from '../PairKey'
import { radioStyles } from '../radioStyles'
import { SilentNote } from '../SilentNote'
import { useShortTurn } from '../useShortTurn'
import { BLUETOOTH_FAN_LIGHT_PROTOCOL } from './BLUETOOTH_LIGHT_PROTOCOL'
import { speeds } from './speeds'

/**
 * These are toggles, as the page can't know whether the fan or lamp is on. The direct "open" and
 * "close" keys of the same protocol serve the device lists instead.
 */
const actions: { type: string; name: TextKey; icon: typeof Power }[] = [
  { type: 'switch', name: 'TITLE_OFF', icon: Power },
  { type: 'fan_switch', name: 'FAN_SWITCH', icon: FanIcon },
  { type: 'light_switch', name: 'LIGHT_SWITCH', icon: Lightbulb },
]

/** The page of a fan with a lamp that has only a small remote, and never reports its state. */
export default detailScreen(BLUETOOTH_FAN_LIGHT_PROTOCOL, function SmallRemoteFanLight(props) {
  const { thing, navigation, protocol } = props
  const styles = radioStyles.use()
  const { waiting, send } = useTileCommand<string>(thing)
  const [speed, turn] = useShortTurn()
  // Returns the promise of `send`, which `PairKey` receives; the other callers drop it with
  // `void`. Each name must be in the protocol's table, since the `!` would let an undefined
  // command through.
  const press = (type: string) => send(type, protocol.getCommandCode(type)!)
  const entries = actions.map(({ type, name, icon }): DetailBarEntry => ({
    source: icon,
    text: I18n.t(name),
    busy: waiting === type,
    onPress: () => void press(type),
  }))
  return (
    <DetailPage
      isLit
      glow={null}
      top={
        <View style={styles.top}>
          <PairKey onPair={() => press('send_pair_code')} />
          <SmallKey icon={VolumeX} text={I18n.t('FAN_SILENCE')} onPress={() => void press('silence')} />
        </View>
      }
      hero={<Fan look="ceiling" isOn speed={speed} />}
      note={<SilentNote />}
      bar={[...entries, ...getDelayEntry(navigation, thing)]}
    >
      <GearRow
        label={I18n.t('AIR_CONDITION_FAN_SPEED')}
        gears={speeds.map(({ value, name }) => ({ value, name: I18n.t(name) }))}
        value={undefined}
        waiting={waiting}
        onChoose={(value) => {
          // Starts the blades without waiting for the command, at 2.4 turns per second for "high"
          // for instance.
          turn(speeds.find((one) => one.value === value)!.turns)
          void press(value)
        }}
      />
    </DetailPage>
  )
})
