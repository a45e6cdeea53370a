/*
 * Lays out the keys of a whole remote, where a press looks up the command by the key's name and
 * sends it. The fan never answers, so no key shows an on state and no gear is marked as chosen.
 * The only feedback is the key that is waiting and the blades, which `useShortTurn` moves after a
 * speed is pressed.
 */
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../../things/detail/DetailPage'
import { detailScreen } from '../../../../things/detail/detailScreen'
import {
  AlarmClock,
  Baby,
  Fan as FanIcon,
  Leaf,
  Lightbulb,
  Moon,
  MoveHorizontal,
  MoveVertical,
  Power,
  RefreshCw,
  Sparkles,
  VolumeX,
} from '../../../../ui/icons'
import { Fan } from '../../airFan/Fan'
import { GearRow } from '../../appliance/GearRow'
import { ModeTiles } from '../../../../things/kits/appliance/ModeTiles'
import { useTileCommand } from '../../../../things/kits/appliance/useTileCommand'
import { getDelayEntry } from '../delayEntry'
import { SilentNote } from '../SilentNote'
import { useShortTurn } from '../useShortTurn'
import { BLUETOOTH_LIGHT_PROTOCOL } from './BLUETOOTH_LIGHT_PROTOCOL'
import { speeds } from './speeds'

interface Key {
  command: string
  name: TextKey
  icon: typeof Leaf
}
/**
 * The first four select a wind directly: they share one code and differ in their parameter, 0 to
 * 3. `mode` uses the same code with 255. The two swing keys also share a code and differ only in
 * the second parameter.
 */
const winds: Key[] = [
  { command: 'normal', name: 'FAN_MODEL_NORMAL', icon: FanIcon },
  { command: 'nature', name: 'FAN_MODEL_NATURE', icon: Leaf },
  { command: 'sleep', name: 'FAN_MODEL_SLEEP', icon: Moon },
  { command: 'child', name: 'FAN_MODEL_CHILD', icon: Baby },
  { command: 'mode', name: 'FAN_NEXT_MODE', icon: RefreshCw },
  { command: 'up_to_down', name: 'FAN_UP_DOWN', icon: MoveVertical },
  { command: 'left_to_right', name: 'FAN_LEFT_RIGHT', icon: MoveHorizontal },
  { command: 'anion', name: 'FAN_ANION', icon: Sparkles },
]
const bar: Key[] = [
  { command: 'switch', name: 'SWITCH_ON_POWER', icon: Power },
  { command: 'light', name: 'LIGHT_SWITCH', icon: Lightbulb },
  { command: 'silence', name: 'FAN_SILENCE', icon: VolumeX },
  { command: 'timer', name: 'FAN_TIMER_KEY', icon: AlarmClock },
]

/** Shows all keys of the fan's remote. */
export default detailScreen(BLUETOOTH_LIGHT_PROTOCOL, function RemoteFanLight({ thing, navigation, protocol }) {
  const { waiting, send } = useTileCommand<string>(thing)
  const [speed, turn] = useShortTurn()
  // The `!` hides that `getCommandCode` returns undefined for a name outside the protocol's key
  // table, so a key added to this page needs a row there too.
  const press = (command: string) => void send(command, protocol.getCommandCode(command)!)
  const toEntry = ({ command, name, icon }: Key): DetailBarEntry => ({
    source: icon,
    text: I18n.t(name),
    busy: waiting === command,
    onPress: () => press(command),
  })
  // The delay entry gets no `onOpen` here, so opening the countdowns sends nothing; the remote's
  // own timer key is a separate entry in the bar.
  return (
    <DetailPage
      isLit
      glow={null}
      hero={<Fan look="ceiling" isOn speed={speed} />}
      note={<SilentNote />}
      bar={[...bar.map(toEntry), ...getDelayEntry(navigation, thing)]}
    >
      <GearRow
        label={I18n.t('AIR_CONDITION_FAN_SPEED')}
        gears={speeds.map(({ value, name }) => ({ value, name: I18n.t(name) }))}
        value={undefined}
        waiting={waiting}
        onChoose={(value) => {
          // The lookup finds a row because the gears above are made from the same `speeds`. The
          // blades start before the command is sent: "middle" turns them at 1.5 turns per second.
          turn(speeds.find((one) => one.value === value)!.turns)
          press(value)
        }}
      />
      <ModeTiles
        several
        columns={4}
        tiles={winds.map(({ command, name, icon }) => ({
          name: I18n.t(name),
          icon,
          busy: waiting === command,
          onPress: () => press(command),
        }))}
      />
    </DetailPage>
  )
})
