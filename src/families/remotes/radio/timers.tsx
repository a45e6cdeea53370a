import { I18n } from '../../../core/texts/I18n'
import { RfBridgeRemoteUtil } from '../../../things/model/RfBridgeRemoteUtil'
import type { Thing } from '../../../things/model/Thing'
import { laterView } from '../../../things/templates/later'
import type { Params, TimerTemplate } from '../../../things/templates/template'
import { alarm, doorbell, getLabel } from './records'

const ChannelEditor = laterView(async () => (await import('./timerEditors')).ChannelEditor)
const RfHubArmOperationComponent = laterView(async () => (await import('./timerEditors')).RfHubArmOperationComponent)

/** The key whose code a timer sends, with the functions of the timer's editor. */
export interface ChannelOperation {
  /** The number of the key; null until one is chosen. */
  rfChl: number | null
  choose(operation: ChannelOperation, rfChl: number): void
  toTimerDo(operation: ChannelOperation): Params
  valid(operation: Partial<ChannelOperation>): boolean
}
/** Reads which key's code a timer sends. */
export const RFBridgeRfChlSwitchOperation = {
  parse(action?: Params): ChannelOperation {
    const rfChl = Number.parseInt(action?.['rfChl'], 10)
    return {
      rfChl: Number.isNaN(rfChl) ? null : rfChl,
      choose: (operation, next) => void (operation.rfChl = next),
      toTimerDo: (operation) => ({ rfChl: Number.parseInt(String(operation.rfChl), 10), cmd: 'transmit' }),
      valid: (operation) => Number.isInteger(operation.rfChl),
    }
  },
}

/** Whether a timer arms or disarms a gateway, with the functions of the timer's editor. */
export interface ArmOperation {
  /** "arm" or "disarm". */
  setState: string
  turnOn(operation: ArmOperation): void
  turnOff(operation: ArmOperation): void
  toTimerDo(operation: ArmOperation): Params
}
/** Reads whether a timer arms or disarms a doorbell gateway. */
export const RfHubArmTimerParse = {
  parse: (action: Params): ArmOperation => ({
    setState: action['setState'],
    turnOn: (operation) => void (operation.setState = 'arm'),
    turnOff: (operation) => void (operation.setState = 'disarm'),
    toTimerDo: ({ setState }) => ({ setState }),
  }),
}

/** Names the remote and the key that a timer presses: "Gate Open". */
export function describeChannel(thing: Thing, rfChl: number): string {
  const remote = RfBridgeRemoteUtil.getRemoteByRfchl(rfChl, thing)
  const button = RfBridgeRemoteUtil.getItemOfButtonNameByRfchl(rfChl, thing)
  return remote && button ? `${remote.name} ${getLabel(button)}` : ''
}

/** Says what the code of a received key means: an alarm goes off, a doorbell rings, or a key was pressed. */
export function describeReceivedKey(thing: Thing, rfChl: number): string {
  const { name = '', remote_type: kind } = RfBridgeRemoteUtil.getRemoteByRfchl(rfChl, thing) ?? {}
  if (kind === alarm) return I18n.t('RF_GOES_OFF', { name })
  return kind === doorbell ? I18n.t('RF_RINGS', { name }) : describeChannel(thing, rfChl)
}

const describeKey = ({ rfChl }: Params, thing: Thing) => describeChannel(thing, Number(rfChl))
const { parse } = RFBridgeRfChlSwitchOperation
export const channelTimers: TimerTemplate<ChannelOperation> = {
  operation: parse,
  startOperation: parse,
  endOperation: parse,
  operationComponent: (operation, thing) => <ChannelEditor {...{ operation, thing }} />,
  listItemDescription: describeKey,
  timerScreenDescription: (operation, thing) => describeKey(operation.toTimerDo(operation), thing),
  outletAble: false,
}

const describeArm = ({ setState }: Pick<ArmOperation, 'setState'>) => I18n.t(setState === 'arm' ? 'ARM' : 'DISARM')
export const armTimers: TimerTemplate<ArmOperation> = {
  operation: (action = { setState: 'arm' }) => RfHubArmTimerParse.parse(action),
  operationComponent: (operation) => <RfHubArmOperationComponent operation={operation} />,
  listItemDescription: describeArm,
  timerScreenDescription: describeArm,
  outletAble: false,
  extraParams: { cmd: 'edit' },
}
