import { observer } from 'mobx-react-lite'
import { I18n } from '../../../../core/texts/I18n'
import { Row } from '../../../../ui/page/Row'
import type { Selection } from './Selection'
import { type Choice, manual, options, defaultOptions } from './options'
import type { FanTimer } from './timers'

interface Props {
  /** For speeds and for modes: the chosen value and the title. */
  listItem: { key: Choice; value: string | null | undefined; switchName: string }
  disabled: boolean
  /** Which of the two switches is on: that for speeds, that for breezes, or neither. */
  enableObj: Selection
  operation: FanTimer
  /** The value that is chosen at first. */
  speed?: string | null
  mode?: string | null
  onModePress(key: Choice): void
}

/** Turns the fixed speed or the breeze mode on or off. A fan has only one of them: choosing one clears the other. */
function toggleChoice({ listItem, enableObj, operation, speed, mode }: Props): void {
  const { key } = listItem
  const isSpeed = key === 'speed'
  const set = isSpeed ? operation.setSpeed : operation.setMode
  if (enableObj.currentMode === key) {
    enableObj.setCurrentMode('')
    set(operation, '')
    return
  }
  enableObj.setCurrentMode(key)
  if (isSpeed) operation.setMode(operation, null)
  else operation.setSpeed(operation, null)
  const first = (isSpeed ? speed : mode) ?? defaultOptions[key]
  const needsValue = isSpeed || !operation.mode || operation.mode === manual
  if (operation.fSwitch && needsValue) set(operation, first)
}

/** A switch that lets the fan run at a fixed speed or as a breeze, and a row for which speed or breeze. */
export const FanSpeedModeSwitchRow = observer(function FanSpeedModeSwitchRow(props: Props) {
  const { listItem, disabled, enableObj, operation, onModePress } = props
  const { key, value, switchName } = listItem
  const isCurrent = !disabled && key === enableObj.currentMode
  const isActive = isCurrent && Boolean(operation[key])
  const option = value && options[key][value]
  const toggle = () => {
    toggleChoice(props)
    return true
  }
  return (
    <>
      <Row name={switchName} on={isActive} disabled={disabled} onToggle={toggle} />
      {isActive && (
        <Row
          name={I18n.t(key === 'speed' ? 'FAN_WHICH_SPEED' : 'FAN_WHICH_BREEZE')}
          value={option ? I18n.t(option) : ''}
          onPress={() => onModePress(key)}
        />
      )}
    </>
  )
})
