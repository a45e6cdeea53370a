/*
 * Draws the control page of a fan with a lamp from the values the device reported, read again on
 * each render. Taps don't change that state here: they send commands through `useTileCommand`, and
 * `waiting` holds the name of the running one so that its control can look busy. A fixed speed is
 * sent together with the manual mode, a breeze as a mode alone.
 */
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { lookUp } from '../../../../core/util/outside'
import type { DetailBarEntry } from '../../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../../things/detail/DetailPage'
import { detailScreen } from '../../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../../things/detail/timerEntries'
import { DynamicDeviceProtocol } from '../../../../things/plugins/DynamicDeviceProtocol'
import type { Params } from '../../../../things/templates/template'
import { Fan as FanIcon, Leaf, Lightbulb, Wind } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Row } from '../../../../ui/page/Row'
import { GearRow } from '../../appliance/GearRow'
import { useSheet } from '../../../../things/kits/appliance/useSheet'
import { useTileCommand } from '../../../../things/kits/appliance/useTileCommand'
import { ValueTiles } from '../../../../things/kits/appliance/ValueTiles'
import { Fan } from '../Fan'
import { getTurnTime, manual, options, readState } from './options'

/**
 * The keys must match those of `options.mode`; the tile falls back to the leaf for a mode without
 * an icon, such as "manual".
 */
const breezes: Record<string, typeof Leaf> = { nature: Leaf, comfort: Wind }

export default detailScreen(DynamicDeviceProtocol, function SpeedModeFanLight({ thing, navigation, protocol }) {
  const { waiting, send, toggle } = useTileCommand<string>(thing)
  const openSheet = useSheet()
  const state = readState(protocol)
  // A value that wasn't reported counts as not on. The page's word still tells the cases apart:
  // with both not on, it says off only if the fan reported false, and "--" otherwise.
  const [isFanOn, isLampOn] = [state.fSwitch === true, state.lSwitch === true]
  const { speed, mode } = state
  // Decides between the gear row and the breeze tile. With the fan on, mode "manual" and speed "2"
  // leave this undefined, so gear 2 is marked and the tile says there is no breeze; mode "nature"
  // names the breeze and marks no gear.
  const breeze = isFanOn ? lookUp(options.mode, mode) : undefined
  /** Sends a speed or a mode, and turns the fan on: it may be off, or just being turned off. */
  const sendToFan = (name: string, params: Params) => void send(name, { fSwitch: true, ...params })

  const chooseBreeze = () =>
    openSheet(I18n.t('FAN_WIND'), (close) => (
      <Group>
        {Object.entries(options.mode).map(([value, name]) => (
          <Row
            key={value}
            name={I18n.t(name)}
            icon={breezes[value]}
            picked={isFanOn && mode === value}
            onPress={() => {
              close()
              // The name "breeze" must equal the one that the tile compares with `waiting`, or the
              // tile would never look busy.
              sendToFan('breeze', { mode: value })
            }}
          />
        ))}
      </Group>
    ))
  // `key` is both the reported field and the name of the command, which is why `waiting` can be
  // compared with it.
  const toEntry = (key: 'fSwitch' | 'lSwitch', name: TextKey, source: typeof FanIcon): DetailBarEntry => ({
    source,
    text: I18n.t(name),
    chosen: state[key] === true,
    busy: waiting === key,
    onPress: () => void toggle(key, state[key] === true, [true, false]),
  })
  // The blades' speed is in turns per second, the inverse of the turn time: speed 3 gives 1 / 0.6,
  // about 1.67, speed 2 gives 1.25, and others give 1. It is 0 while the fan is off.
  return (
    <DetailPage
      isOn={isLampOn}
      isLit={isFanOn || isLampOn}
      hero={
        <Fan
          look="ceiling"
          isOn={isFanOn}
          isLampOn={isLampOn}
          speed={isFanOn ? 1 / getTurnTime(speed) : 0}
          isGusty={mode === 'nature'}
        />
      }
      word={isFanOn || isLampOn ? I18n.t('ON') : state.fSwitch === false ? I18n.t('OFF') : '--'}
      bar={[
        toEntry('fSwitch', 'Fan_switch', FanIcon),
        ...getTimerEntries(navigation, thing),
        toEntry('lSwitch', 'Lamp_switch', Lightbulb),
      ]}
    >
      <GearRow
        label={I18n.t('AIR_CONDITION_FAN_SPEED')}
        gears={Object.entries(options.speed).map(([value, name]) => ({ value, name: I18n.t(name) }))}
        value={isFanOn && !breeze ? speed : undefined}
        waiting={waiting}
        onChoose={(next) => sendToFan(next, { speed: next, mode: manual })}
      />
      <ValueTiles
        tiles={[
          {
            name: I18n.t('FAN_WIND'),
            value: mode ? I18n.t(breeze ?? 'FAN_NO_BREEZE') : '--',
            icon: lookUp(breezes, mode) ?? Leaf,
            busy: waiting === 'breeze',
            onPress: chooseBreeze,
          },
        ]}
      />
    </DetailPage>
  )
})
