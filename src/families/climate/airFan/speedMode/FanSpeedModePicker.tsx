/*
 * Draws the timer editor for a fan with a lamp: two rows of keep, on and off, then one switch row
 * each for fixed speed and breeze. The operation is a plain object that its own setters change in
 * place, so edits made here go through `change`, which redraws afterwards. Which of the two switch
 * rows is on lives apart from it, in a `Selection` shared with those rows.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { I18n } from '../../../../core/texts/I18n'
import { ChoiceRow } from '../../../../things/kits/pickers/ChoiceRow'
import { useRedraw } from '../../../../things/kits/useRedraw'
import { chooseInSheet } from '../../../../ui/lists/openSheet'
import { Group } from '../../../../ui/page/Group'
import { FanSpeedModeSwitchRow } from './FanSpeedModeSwitchRow'
import { type Choice, manual, options } from './options'
import { Selection } from './Selection'
import type { FanAction, FanTimer } from './timers'

type Word = 'keep' | 'on' | 'off'
/**
 * Null and undefined both mean "keep", so false needs its own strict test. On the way back, "keep"
 * becomes undefined, which `toAction` leaves out, while "off" becomes false and is stored.
 */
const toWord = (value: boolean | null | undefined): Word => (value ? 'on' : value === false ? 'off' : 'keep')
const fromWord = { keep: undefined, on: true, off: false }

/** What is selected when the editor opens: a breeze, a speed or neither. */
const getFirst = ({ speed, mode }: FanAction): Choice | '' => (mode && mode !== manual ? 'mode' : speed ? 'speed' : '')

/** Edits what a timer does with fan and light, and how the fan shall run. */
export const FanSpeedModePicker = observer(function FanSpeedModePicker({ operation }: { operation: FanTimer }) {
  // The initializer runs once, so later edits move the selection only through `setCurrentMode`. A
  // stored speed "2" with mode "manual" starts as "speed", because manual isn't a breeze.
  const [enableObj] = useState(() => new Selection(getFirst(operation)))
  const redraw = useRedraw()
  void enableObj.currentMode // draws again after a change: the operation itself isn't observable
  const change = (work: () => void) => {
    work()
    redraw()
  }
  const choices = (['keep', 'on', 'off'] as const).map((value) => ({
    value,
    text: I18n.t(({ keep: 'KEEP', on: 'ON', off: 'OFF' } as const)[value]),
  }))
  /** Sets what the timer does with the fan; only a fan that goes on has a speed. */
  const setFan = (word: Word) =>
    change(() => {
      // Turning the fan on keeps speed and mode, and the timer stays invalid until one is chosen.
      // "Off" and "keep" clear both, or `toAction` would still store a speed for a fan that isn't
      // turned on.
      operation.setFanSwitch(operation, fromWord[word])
      if (word === 'on') return
      enableObj.setCurrentMode('')
      operation.setSpeed(operation, null)
      operation.setMode(operation, null)
    })
  const chooseOption = async (key: Choice) => {
    const id = await chooseInSheet({
      title: I18n.t(key === 'speed' ? 'FAN_WHICH_SPEED' : 'FAN_WHICH_BREEZE'),
      choices: Object.entries(options[key]).map(([option, name]) => ({ id: option, name: I18n.t(name) })),
      picked: operation[key] ?? '',
    })
    // An empty result changes nothing. The setters work without `this` because they get the
    // operation as an argument.
    if (id) change(() => (key === 'speed' ? operation.setSpeed : operation.setMode)(operation, id))
  }
  return (
    <>
      <Group>
        <ChoiceRow
          name={I18n.t('fan_light')}
          choices={choices}
          value={toWord(operation.lSwitch)}
          onPress={(word) => change(() => operation.setLightSwitch(operation, fromWord[word]))}
        />
        <ChoiceRow name={I18n.t('FAN')} choices={choices} value={toWord(operation.fSwitch)} onPress={setFan} />
      </Group>
      <Group>
        {(['speed', 'mode'] as const).map((key) => (
          <FanSpeedModeSwitchRow
            key={key}
            listItem={{
              key,
              value: operation[key],
              switchName: I18n.t(key === 'speed' ? 'FAN_WIND_STEADY' : 'FAN_WIND'),
            }}
            disabled={!operation.fSwitch}
            {...{ enableObj, operation }}
            onModePress={(pressed) => void chooseOption(pressed)}
          />
        ))}
      </Group>
    </>
  )
})
