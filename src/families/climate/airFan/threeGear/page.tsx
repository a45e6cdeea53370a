/*
 * Draws the page of a fan with three speeds and turns each press into one set of parameters. What
 * is shown comes from `protocol`; `start` sends a command under a name, and `waiting` is compared
 * with that name to show which control is busy. Gears, modes and "shake" share this one `waiting`,
 * so their names must all differ. Choosing a gear or a mode also sends `fan: 'on'`, which starts a
 * fan that is off.
 */
import { findAsked } from '../../../../connectivity/operator/presses'
import type { TextKey } from '../../../../core/texts/I18n'
import { I18n } from '../../../../core/texts/I18n'
import { isBusy } from '../../../../things/command/onItsWay'
import { getAsked, toggleThing } from '../../../../things/command/toggleThing'
import { DetailPage } from '../../../../things/detail/DetailPage'
import { detailScreen } from '../../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../../things/detail/timerEntries'
import { Fan as FanIcon, Leaf, Moon, Repeat } from '../../../../ui/icons'
import { GearRow } from '../../appliance/GearRow'
import { ModeTiles } from '../../../../things/kits/appliance/ModeTiles'
import { powerEntry } from '../../../../things/detail/powerEntry'
import { useStartCommand } from '../../../../things/kits/appliance/useTileCommand'
import { writePower } from '../../../../things/kits/appliance/writePower'
import { Fan } from '../Fan'
import { THREE_GEAR_FAN_PROTOCOL } from './protocol'

/**
 * `value` is what is sent as `speed`; `turns` is the speed of the drawing. "fast" draws 2.6, an
 * unknown speed falls back to 1, and a fan that is off gets 0.
 */
const gears: { value: string; name: TextKey; turns: number }[] = [
  { value: 'slow', name: 'GEAR_LOW', turns: 1 },
  { value: 'middle', name: 'GEAR_MIDDLE', turns: 1.7 },
  { value: 'fast', name: 'GEAR_HIGH', turns: 2.6 },
]
const modes: { value: string; name: TextKey; icon: typeof Leaf }[] = [
  { value: 'normal', name: 'FAN_MODEL_NORMAL', icon: FanIcon },
  { value: 'nature', name: 'FAN_MODEL_NATURE', icon: Leaf },
  { value: 'sleep', name: 'FAN_MODEL_SLEEP', icon: Moon },
]

export default detailScreen(THREE_GEAR_FAN_PROTOCOL, function ThreeGearFan({ thing, navigation, protocol }) {
  const { waiting, start } = useStartCommand<string>(thing)
  const isOn = protocol.isOn()
  const isTurning = isBusy(thing) && !waiting // a gear shows its own ring
  const { speed, mode } = protocol
  /** False while the fan is being turned off: then "Swing" starts it again. */
  const staysOn = isOn && getAsked(thing) !== false
  const swing = {
    source: Repeat,
    text: I18n.t('AIR_CONDITION_SWING'),
    chosen: staysOn && protocol.isShake(),
    busy: waiting === 'shake',
    onPress() {
      // A value found by `findAsked` goes before the reported one, so a second quick press
      // reverses the first instead of repeating it.
      const last = findAsked(thing, 'shake') ?? protocol.shake
      // Running with `last` "on" sends only `shake: 'off'`. If the fan is off or being turned off,
      // `toggleShake` gets false whatever `last` says, and the result is `fan: 'on', shake: 'on'`.
      // Spreading false adds nothing.
      void start('shake', { ...(!staysOn && protocol.turnOn()), ...protocol.toggleShake(staysOn && last === 'on') })
    },
  }
  return (
    <DetailPage
      isOn={isOn}
      glow={null}
      hero={
        <Fan
          look="standing"
          isOn={isOn}
          speed={isOn ? (gears.find(({ value }) => value === speed)?.turns ?? 1) : 0}
          isGusty={mode === 'nature'}
          isSwinging={protocol.isShake()}
        />
      }
      word={writePower(protocol)}
      label={thing.name}
      busy={isTurning}
      onPress={() => void toggleThing(thing)}
      bar={[{ ...powerEntry(thing), busy: isTurning }, swing, ...getTimerEntries(navigation, thing)]}
    >
      <GearRow
        label={I18n.t('AIR_CONDITION_FAN_SPEED')}
        gears={gears.map(({ value, name }) => ({ value, name: I18n.t(name) }))}
        value={isOn ? speed : undefined}
        waiting={waiting}
        onChoose={(next) => void start(next, { ...protocol.turnOn(), speed: next })}
      />
      <ModeTiles
        label={I18n.t('MODEL')}
        tiles={modes.map(({ value, name, icon }) => ({
          name: I18n.t(name),
          icon,
          isOn: isOn && mode === value,
          busy: waiting === value,
          // Ignores another press on the tile that still waits; the current mode can be sent
          // again.
          onPress: () => value !== waiting && void start(value, { ...protocol.turnOn(), mode: value }),
        }))}
      />
    </DetailPage>
  )
})
