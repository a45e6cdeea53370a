/*
 * Shows a timer's action on a thermostat as three groups of choices: power, mode and child lock.
 * The choices live in the `operation` object, not in React state, so each press goes through
 * `change`, which calls the operation's own method and then redraws.
 */
import { I18n } from '../../../core/texts/I18n'
import { ChoiceRow } from '../../../things/kits/pickers/ChoiceRow'
import { useRedraw } from '../../../things/kits/useRedraw'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { modeNames, type ProgramModeOperation } from './timerOperation'

/**
 * A function rather than a constant, so the texts are looked up at each render and not once at
 * import.
 */
const words = () => [
  { value: 'on', text: I18n.t('ON') },
  { value: 'off', text: I18n.t('OFF') },
]

/** Edits what a timer does with a thermostat. */
export function ZigbeeThermostatOperationComponent({
  operation,
}: {
  operation: ReturnType<typeof ProgramModeOperation.parse>
}) {
  const redraw = useRedraw()
  const change = (work: () => void) => {
    work()
    redraw()
  }
  // Read again on each render; this is how a redraw picks up what a press changed.
  const { power, workMode, childLock, isPowerProposed } = operation
  // a second press on a choice deselects it; the first press on a proposed one chooses it
  const setPower = (word: string) =>
    change(() => operation.powerOn(operation, word === power && !isPowerProposed ? undefined : word))
  // Modes are indexes into `modeNames`, so 0 is a real mode and only `undefined` deselects:
  // pressing 2 while `workMode` is 2 passes `undefined`.
  const setMode = (mode: number) => change(() => operation.modeOn(operation, mode === workMode ? undefined : mode))
  return (
    <>
      <Group>
        <ChoiceRow name={I18n.t('ALL_DEVICE_LIST_SWITCH')} choices={words()} value={power} onPress={setPower} />
      </Group>
      <Group title={I18n.t('THERMOSTAT_CHANGE_MODE')}>
        {modeNames.map((name, mode) => (
          <Row key={name} name={I18n.t(name)} picked={mode === workMode} onPress={() => setMode(mode)} />
        ))}
      </Group>
      <Group note={I18n.t('THERMOSTAT_LOCK_ALONE')}>
        <ChoiceRow
          name={I18n.t('CHILD_LOCK')}
          choices={words()}
          value={childLock}
          onPress={(word) => change(() => operation.childLockOn(operation, word))}
        />
      </Group>
    </>
  )
}
