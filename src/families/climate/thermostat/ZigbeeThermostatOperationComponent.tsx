import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { ChoiceRow } from '../../../things/kits/pickers/ChoiceRow'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { modeNames, type ProgramModeOperation } from './timerOperation'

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
  const [, redraw] = useState(0)
  const [hasChosenPower, setHasChosenPower] = useState(operation.workMode !== undefined)
  const change = (work: () => void) => {
    work()
    redraw((count) => count + 1)
  }
  const { power, workMode, childLock } = operation
  const setPower = (word: string) => {
    setHasChosenPower(true)
    change(() => operation.powerOn(operation, word === power ? undefined : word))
  }
  /** Selects a mode, or deselects it. A new timer begins with "off", which a user who only picks a mode doesn't want. */
  const setMode = (mode: number) =>
    change(() => {
      if (!hasChosenPower && power === 'off') operation.powerOn(operation, undefined)
      operation.modeOn(operation, mode === workMode ? undefined : mode)
    })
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
