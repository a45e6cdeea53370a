/*
 * Shows the possible actions of a timer and marks the current one. It writes each choice into the
 * `operation` object it was given, so the owner of that object sees the change without a callback.
 * The component doesn't observe the object, which is why each change is followed by a redraw.
 */
import { I18n } from '../../../core/texts/I18n'
import { useRedraw } from '../../../things/kits/useRedraw'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { bathFunctions, type BathFunction, looks } from './functions'
import { type BathOperation, chooseAction } from './timers'

const switches = [
  { word: 'on', name: 'BATH_HEATER_ON' },
  { word: 'off', name: 'OFF' },
] as const

/** Edits what a timer does with a bath heater: turn it on or off, or turn on one of its functions. */
export function BathHeaterOperationComponent({ operation }: { operation: BathOperation }) {
  const redraw = useRedraw()
  // At most one row is marked: if both `warm1` and `light` are 1, `warm1` wins, as it comes first
  // in `bathFunctions`. A chosen function also keeps the plain "on" row unmarked, though
  // `mainswitch` may be "on" too.
  const chosen = bathFunctions.find((name) => operation[name] === 1)
  const choose = (mainswitch: string, next?: BathFunction) => {
    chooseAction(operation, mainswitch, next)
    redraw()
  }
  return (
    <>
      <Group title={I18n.t('TIMER_ACTION')}>
        {switches.map(({ word, name }) => (
          <Row
            key={word}
            name={I18n.t(name)}
            picked={!chosen && operation.mainswitch === word}
            onPress={() => choose(word)}
          />
        ))}
      </Group>
      <Group title={I18n.t('BATH_HEATER_SWITCH_ON')}>
        {bathFunctions.map((name) => (
          <Row
            key={name}
            name={I18n.t(looks[name].name)}
            icon={looks[name].icon}
            picked={name === chosen}
            onPress={() => choose('on', name)}
          />
        ))}
      </Group>
    </>
  )
}
