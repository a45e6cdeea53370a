import { useState } from 'react'
import { I18n } from '../../../../core/texts/I18n'
import { QXCCTPalletNew } from '../../../../ui/colour/QXCCTPalletNew'
import { QXColorPalletNew } from '../../../../ui/colour/QXColorPalletNew'
import { Row } from '../../../../ui/page/Row'
import { DeviceHelper } from '../../../model/DeviceHelper'
import type { Thing } from '../../../model/Thing'
import { pickerStyles } from '../../../kits/pickers/PickerCard'
import { View } from 'react-native'
import { getDynamicDeviceFunctionByKey, getModel } from '../DynamicDeviceFunctions'
import { intervals, UnilateralClosedInterval } from '../intervals'
import { getLabel } from '../labels'
import { type FunctionEntry, isSet } from '../model'
import { NumberValueInput } from './NumberValueInput'
import { Choices, FunctionCard, type Option } from './parts'

// Each component edits one function of a device that a plug-in serves. The scene's state is in `DynamicOperation`.

interface FunctionProps<V> {
  functionKey: string
  device: Thing
  value: V | null | undefined
  onSubmitAction(value: V | null): void
}

/** The function in the device's model, with its name. */
function readFunction({ functionKey, device }: Pick<FunctionProps<any>, 'functionKey' | 'device'>) {
  const model = getModel(device)
  const entry = getDynamicDeviceFunctionByKey(functionKey, model) as FunctionEntry
  return { entry, name: getLabel(model, entry.nameKey) ?? functionKey }
}

interface NumberProps {
  name: string
  /** Can't be used, because of another choice. */
  forbidden?: boolean
  /** The way of comparing, see `intervals`; empty for actions, which compare nothing. */
  type?: string
  /** The user has switched this function off; it can be switched on again. */
  disable?: boolean
  min?: number
  max?: number
  value?: number
  step?: number
  unit?: string
  /** The chosen comparison: ">=" or "<=". */
  operator: string
  onsubmitAction(value: number, operator: string, disable: boolean): void
}
const operatorTexts = { '>=': 'READING_AT_LEAST', '<=': 'READING_AT_MOST' } as const

/** A number to set, or to compare with. */
export function DynamicDeviceNumberComponent(props: NumberProps) {
  const { name, forbidden = false, type = UnilateralClosedInterval.type, disable = false, min, max } = props
  const { value = min ?? 0, step = 1, unit, operator, onsubmitAction } = props
  const report = (change: Partial<Pick<NumberProps, 'value' | 'operator' | 'disable'>>) => {
    const next = { value, operator, disable, ...change }
    if (!forbidden) onsubmitAction(next.value, next.operator, next.disable)
  }
  const operators = intervals.find((one) => one.type === type)?.operators ?? []
  const options = operators.map((key) => ({ key, text: I18n.t(operatorTexts[key as '>=']) }))
  return (
    <FunctionCard name={name} forbidden={forbidden} on={!disable} onToggle={(on) => report({ disable: !on })}>
      {options.length > 0 && (
        <Choices
          name={name}
          options={options}
          value={disable ? null : operator}
          onPress={({ key }) => report({ operator: key as string })}
        />
      )}
      <NumberValueInput
        {...{ min, max, value, step, unit }}
        label={name}
        disabled={disable || forbidden}
        onChange={(next) => report({ value: next })}
      />
    </FunctionCard>
  )
}

/** A tick box for a function that happens once. */
export function DynamicDeviceEventComponent(props: FunctionProps<unknown> & { disable?: boolean }) {
  const { entry, name } = readFunction(props)
  return (
    <View style={pickerStyles.use().frame}>
      <Row
        several
        name={name}
        picked={isSet(props.value)}
        disabled={props.disable}
        onPress={() => props.onSubmitAction(entry.value)}
      />
    </View>
  )
}

interface ColorProps extends FunctionProps<any> {
  /** Can't be used, because of another choice. */
  disable?: boolean
  onEnableSwitch(enabled: boolean): void
}
const defaultWarmth = 50

/** A palette for colours, or for whites from warm to cold. */
export function DynamicDeviceColorComponent(props: ColorProps) {
  const { value, disable = false, onSubmitAction, onEnableSwitch } = props
  const { entry, name } = readFunction(props)
  const [enabled, setEnabled] = useState(isSet(value))
  const turn = (next: boolean) => {
    setEnabled(next)
    onEnableSwitch(next)
  }
  const isOff = disable || !enabled
  const begin = value ?? entry.defaultValue
  return (
    <FunctionCard name={name} forbidden={disable} on={enabled} onToggle={turn}>
      {entry.colorType === 'cct' ? (
        <QXCCTPalletNew
          type={137}
          pickerSize="middle"
          timeInterval={1000}
          defaultTemperature={begin ?? defaultWarmth}
          disabled={isOff}
          onChangeTemperature={(warmth) => !disable && onSubmitAction(Math.round(warmth))}
        />
      ) : (
        <QXColorPalletNew
          pickerSize="middle1"
          timeInterval={0}
          defaultColor={begin ?? undefined}
          disabled={isOff}
          onChangeColor={(r, g, b) => !disable && onSubmitAction({ r, g, b })}
        />
      )}
    </FunctionCard>
  )
}

interface ChoiceProps extends FunctionProps<unknown> {
  options: readonly Option[]
  forbidden?: boolean
}
/** A choice of several options. A second press on one clears it, unless there must be one. */
function ChoiceCard({ options, forbidden, value, onSubmitAction, ...where }: ChoiceProps) {
  const { entry, name } = readFunction(where)
  const press = ({ key }: Option) => {
    if (key !== value) onSubmitAction(key)
    else if (!entry.disallowEmpty) onSubmitAction(null)
  }
  return (
    <FunctionCard name={name} forbidden={forbidden}>
      <Choices name={name} options={options} value={forbidden ? null : value} onPress={press} />
    </FunctionCard>
  )
}

/** "On" and "Off", or the function's own options. */
export function DynamicDeviceBooleanComponent({ disable, ...props }: FunctionProps<unknown> & { disable?: boolean }) {
  const { entry } = readFunction(props)
  const named = entry.optionArray?.map(({ key, nameKey }) => ({
    key,
    text: getLabel(props.device.dynamicDeviceJSON, nameKey) ?? String(key),
  }))
  const options = named ?? [
    { key: true, text: I18n.t('ON') },
    { key: false, text: I18n.t('OFF') },
  ]
  return <ChoiceCard {...props} options={options} forbidden={disable} />
}

/** The choices for a switch: "On", "Off", with type 1 also "Reverse", with type 2 also "Keep". */
export function getSwitchSource(switchType?: number): Option[] {
  const others = { 1: ['flip'], 2: ['flip', 'keep'] }[switchType ?? 0] ?? []
  const texts = { on: 'ON', off: 'OFF', flip: 'REVERSE', keep: 'KEEP' } as const
  return ['on', 'off', ...others].map((key) => ({ key, text: I18n.t(texts[key as keyof typeof texts]) }))
}

interface SwitchProps extends FunctionProps<unknown> {
  forbidden?: boolean
  switchType?: number
}
/** A switch with the choices of `getSwitchSource`. */
export const DynamicDeviceSwitchComponent = ({ switchType, ...props }: SwitchProps) => (
  <ChoiceCard {...props} options={getSwitchSource(switchType)} />
)

interface Channel {
  outlet: number
  switch: string
}
interface SwitchesProps {
  name: string
  device: Thing
  value: readonly Channel[]
  forbidden?: boolean
  switchType?: number
  onSubmitAction(list: Channel[]): void
}
/** Several switches, each of which may stay as it is. */
export function DynamicDeviceSwitchesComponent(props: SwitchesProps) {
  const { name, device, value, forbidden, switchType, onSubmitAction } = props
  const choose = (outlet: number, word: string) =>
    onSubmitAction(
      value.map((one) => (one.outlet === outlet ? { outlet, switch: one.switch === word ? 'keep' : word } : one)),
    )
  return (
    <>
      {value.map(({ outlet, switch: word }) => {
        const title = value.length > 1 ? `${name} · ${DeviceHelper.getDeviceChannelName(device, outlet)}` : name
        return (
          <FunctionCard key={outlet} name={title} forbidden={forbidden}>
            <Choices
              name={title}
              options={getSwitchSource(switchType)}
              value={word}
              onPress={({ key }) => choose(outlet, key as string)}
            />
          </FunctionCard>
        )
      })}
    </>
  )
}
