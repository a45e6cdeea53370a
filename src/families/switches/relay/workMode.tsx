import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { getSlot } from '../../../core/registry'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { isExpected } from '../../../core/util/isExpected'
import { readMissed } from '../../../things/changes/ofThing'
import { changeWork } from '../../../things/kits/changeWork/changeWork'
import { leaveGroups } from '../../../things/kits/changeWork/leaveGroups'
import { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
import { type PowerOn, type Pulse, readEntries } from '../../../things/kits/channelSwitch/records'
import { turnOff, turnOn } from '../../../things/kits/channelSwitch/switchChannels'
import { defaults } from '../../../things/kits/relay/fields'
import { HBKN_M8_PROTOCOL, WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { agreeOnScenes, type Ending } from '../../../things/scenes/agreeOnScenes'
import type { ChangeAction } from '../../../things/scenes/deviceActions'
import type { ChannelEntry } from '../../../things/settings/channelEntries'
import { powerOnListOf } from '../../../things/settings/powerOnList'
import { sendSetting } from '../../../things/settings/sendSetting'
import { clearMutiChannelSeparate } from '../../../things/split/changeSplit'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { RuleTextInput } from '../../../ui/dialogs/RuleTextInput'
import { toast, ToastUtil } from '../../../ui/toasts/ToastUtil'
import { BASIC_W6_PROTOCOL } from '../wallSwitch/protocol'

/** What can be connected to a relay: two switched devices, a motor, or devices that are only metered. */
export const workModes = [
  { id: WorkMode.asSwitch, name: 'SWITCH_MODE', description: 'SWITCH_MODE_DES' },
  { id: WorkMode.asMotor, name: 'MOTOR_MODE', description: 'MOTOR_MODE_DES' },
  { id: WorkMode.asMeter, name: 'ELECTRIC_METER_MODE', description: 'ELECTRIC_METER_MODE_DES' },
] as const satisfies readonly { id: number; name: TextKey; description: TextKey }[]

/** What a wall switch can control: its own channels, or a motor. */
export const wallModes = [
  { id: WorkMode.asSwitch, name: 'OWN_SWITCHES' },
  { id: WorkMode.asMotor, name: 'MOTOR_MODE' },
] as const satisfies readonly { id: number; name: TextKey }[]

const relayOf = (thing: Thing) => stateOf(thing, HBKN_M8_PROTOCOL)
/** The work modes that a relay offers: some have no meter. */
export const getWorkModes = (thing: Thing) =>
  workModes.filter(({ id }) => id !== WorkMode.asMeter || !relayOf(thing)?.hiddenElectricMode())
const getWorkMode = (thing: Thing): number =>
  relayOf(thing)?.WORK_MODE ?? Number(stateOf(thing, BASIC_W6_PROTOCOL)?.workMode)
/** The name of what is connected, for a row. */
export function getWorkModeName(thing: Thing): string | undefined {
  const mode = getWorkMode(thing)
  const modes: readonly { id: number; name: TextKey }[] = relayOf(thing) ? workModes : wallModes
  const name = modes.find(({ id }) => id === mode)?.name
  return name && I18n.t(name)
}

/** The kind of wall switch at each channel. */
export type SwitchTypes = Record<'swMode_00' | 'swMode_01', number>
/** 1 for each channel whose wall switch works the other way round. */
export type SwitchReversals = Record<'swReverse_00' | 'swReverse_01', number>
/** The settings of a relay that drives a motor. */
export interface MotorSettings {
  /** The kind of wall switch, see `motorSwitches`. 0 until the user has chosen one. */
  motorSwMode: number
  /** 1 if the motor is connected the other way round, so that "open" would close. */
  outputReverse: number
  /** 1 if the wall switch is connected the other way round. */
  motorSwReverse: number
}
/** The settings of all work modes. */
export interface WorkSettings {
  swMode: SwitchTypes
  swReverse: SwitchReversals
  motor: MotorSettings
}
/** Reads the stored settings, or the defaults. */
export function readSettings(thing: Thing): WorkSettings {
  const relay = relayOf(thing) ?? defaults
  return {
    swMode: { swMode_00: relay.SW_MODE_00, swMode_01: relay.SW_MODE_01 },
    swReverse: { swReverse_00: relay.SW_REVERSE_00, swReverse_01: relay.SW_REVERSE_01 },
    motor: {
      motorSwMode: relay.MOTOR_SW_MODE,
      outputReverse: relay.OUTPUT_REVERSE,
      motorSwReverse: relay.MOTOR_SW_REVERSE,
    },
  }
}

/** The kinds of wall switch that can control a motor. */
export const motorSwitches = [
  { id: 1, name: 'MOTOR_SWITCH_ROCKER', description: 'MOTOR_SWITCH_ROCKER_DESC' },
  { id: 2, name: 'MOTOR_SWITCH_BUTTONS', description: 'MOTOR_SWITCH_BUTTONS_DESC' },
  { id: 3, name: 'MOTOR_SWITCH_BUTTON', description: 'MOTOR_SWITCH_BUTTON_DESC' },
] as const satisfies readonly { id: number; name: TextKey; description: TextKey }[]
const hasMotorSwitch = ({ motor }: WorkSettings) => motorSwitches.some(({ id }) => id === motor.motorSwMode)

/** The settings that belong to a work mode. */
export function pickSettings({ swMode, swReverse, motor }: WorkSettings, mode: number | undefined): Params {
  if (mode === WorkMode.asSwitch) return { ...swMode, ...swReverse }
  return mode === WorkMode.asMotor ? { ...motor } : {}
}

/** The word that the user types to agree. Accepted in every language, beside the translated one. */
const assent = 'confirm'
/** Asks the user to type a word before a relay stops driving a motor: one that is still connected could be damaged. */
export const askToLeaveMotor = (): Promise<boolean> =>
  new Promise((answer) => {
    let typed = ''
    const word = I18n.t('LEAVE_MOTOR_WORD')
    const title = I18n.t('M8_MOTOR_TO_ELECTRIC_DES', { word })
    DialogUtil.createWarnDialog({
      title,
      desc: I18n.t('M8_CHANGE_MODE_FORM_MOTOR_TO_ELECTRIC'),
      otherContent: (
        <RuleTextInput
          accessibilityLabel={title}
          autoCapitalize="none"
          autoCorrect={false}
          onChange={(text) => void (typed = text)}
        />
      ),
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('CHANGE_IT'),
      confirmCallBack: () => {
        if ([assent, word].includes(typed.toLowerCase())) return answer(true)
        ToastUtil.showToast(title)
        return 'stayOpen'
      },
      onClosed: () => answer(false),
    })
  })

/**
 * Removes the channels from a scene's action. Actions for a group with other members stay, as the device leaves the
 * group.
 */
const withoutChannels: ChangeAction = (params, members) => {
  const { switches, ...rest } = params
  return switches && members.length === 1 ? rest : params
}
/** Asks the user to remove the relay's channels from scenes. Returns a function that removes them. */
const agreeOnChannels = async (thing: Thing): Promise<Ending | undefined> =>
  hasFreeChannels(thing) ? agreeOnScenes(thing, withoutChannels, 'WORK_SCENES') : async () => true

/**
 * Asks the user to remove scenes, groups and timers that were made for the old work mode, as they could turn one half of a
 * motor. Returns a function that removes them.
 */
async function agreeOnOldWork(thing: Thing, mode: number): Promise<Ending | undefined> {
  const findCurrent = () => toCurrent(thing)
  const agreed: Ending[] = []
  for (const agree of [agreeOnChannels, leaveGroups, ...getSlot('otherWork')]) {
    const end = await agree(findCurrent())
    if (!end) return undefined
    agreed.push(end)
  }
  /** A motor must stand still after a power cut. */
  const turnOffAll = (all: readonly ChannelEntry<PowerOn>[]) => all.map((one) => ({ ...one, startup: 'off' }))
  return async () => {
    for (const end of [...agreed, () => findCurrent().timerData.clearTimers()]) if (!(await end())) return false
    return mode !== WorkMode.asMotor || powerOnListOf(findCurrent()).change(turnOffAll)
  }
}

/** Asks the user whether everything at a meter may turn on, as a meter always supplies power. */
const agreeOnPower = (): Promise<boolean> =>
  DialogUtil.askWarnDialog({
    title: I18n.t('METER_POWER_TITLE'),
    desc: I18n.t('METER_POWER'),
    confirmText: I18n.t('CHANGE_IT'),
    cancelText: I18n.t('CANCEL'),
  })

/** Whether a meter's channel is off, stays off after a power cut, or turns off by inching. */
export function lacksPower(thing: Thing): boolean {
  const isOff = thing.protocol.indexOnSwitches?.(DeviceHelper.getDeviceChannelNumber(thing)).includes(false)
  const afterCut = powerOnListOf(thing).getKnown()
  const pulses = readEntries<Pulse>(thing.protocol.pulses)
  return (
    Boolean(isOff) || afterCut.some(({ startup }) => startup !== 'on') || pulses.some(({ pulse }) => pulse === 'on')
  )
}

/**
 * Turns on both channels of a meter, now and after each power cut, and turns off inching, as a meter's page has no switches.
 * `more` is sent in the same command.
 */
async function supplyPower(thing: Thing, more: Params): Promise<boolean> {
  const turnOnAll = (all: readonly ChannelEntry<PowerOn>[]) =>
    all.map((one) => ({ ...one, startup: 'on', isUnreported: undefined }))
  const pulses = readEntries<Pulse>(thing.protocol.pulses).map((one) => ({ ...one, pulse: 'off' }))
  return (
    (await powerOnListOf(thing).change(turnOnAll)) &&
    turnOn(thing, DeviceHelper.getOutlets(thing), { ...(pulses.length > 0 && { pulses }), ...more })
  )
}

/** How a work mode is sent, and what follows. */
interface Sending {
  /** The path on the local network that sets the work mode. */
  lan: string
  /** The first setup of a new relay. */
  isFirst?: boolean | undefined
  onSaved?: (() => void) | undefined
}
/**
 * Sends a work mode with its settings. Before the mode changes, timers, scenes and groups that were made for the old one
 * are removed, if the user agrees. Another kind of wall switch alone removes nothing.
 */
export async function sendWork(thing: Thing, work: Params, { lan, isFirst, onSaved }: Sending): Promise<void> {
  const findCurrent = () => toCurrent(thing)
  const mode: number = work['workMode']
  const isMeter = mode === WorkMode.asMeter
  /** Ends the first setup: all phones then open the relay's usual page. A meter's ends once its channels have power. */
  const setUp = isFirst ? { initSetting: 1 } : {}
  const params = isMeter ? work : { ...work, ...setUp }
  const hasChanged = () => getWorkMode(findCurrent()) === mode && relayOf(findCurrent())?.SELECTED_WORK_MODE !== false
  const sendParams = (onSilence?: () => void) =>
    sendSetting(findCurrent(), params, { lan, onSuccess: () => undefined, onSilence })
  const turnOnMeter = async () => !isMeter || supplyPower(findCurrent(), setUp)
  if (isMeter && !(await agreeOnPower())) return
  if (!(await readMissed(thing, ['workMode', 'pulses']))) return toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
  if (hasChanged()) {
    if ((await sendParams()) && (await turnOnMeter())) onSaved?.()
    return
  }
  const removeOldWork = await agreeOnOldWork(thing, mode)
  if (!removeOldWork) return
  /** A motor has a channel for each direction: neither may have power when the work changes. */
  const isMotors = [getWorkMode(findCurrent()), mode].includes(WorkMode.asMotor)
  /** When the power was last cut. */
  let cutAt = 0
  const cutPower = async () => {
    cutAt = Date.now()
    return !isMotors || turnOff(findCurrent(), DeviceHelper.getOutlets(findCurrent()))
  }
  /** Whether a channel may have been turned on at the wall meanwhile. If the phone has slept, it hasn't heard of that. */
  const mayHavePower = () =>
    !isExpected(cutAt) ||
    findCurrent().protocol.indexOnSwitches?.(DeviceHelper.getDeviceChannelNumber(findCurrent())).includes(true)
  const isDone = await changeWork(thing, {
    clear: async () => (await cutPower()) && removeOldWork(),
    change: withoutChannels,
    send: async (onSilence) => (!mayHavePower() || (await cutPower())) && sendParams(onSilence),
    hasChanged,
  })
  if (!isDone) return
  if (await turnOnMeter()) onSaved?.()
  void clearMutiChannelSeparate(findCurrent(), (isSplit) =>
    AppEventEmitter.emit(AppEventEmitter.EVENT.WORKMODEUPDATE_WITH_126_165, isSplit),
  )
}

/** A change of what is connected to a relay. */
interface Work {
  thing: Thing
  mode: number
  settings: WorkSettings
  /** The first setup of a new relay. */
  isFirst?: boolean | undefined
  onSaved?: (() => void) | undefined
}
/** Changes what is connected to a relay. A motor needs a kind of wall switch. */
export async function saveWorkMode({ thing, mode, settings, isFirst, onSaved }: Work): Promise<void> {
  if (mode === WorkMode.asMotor && !hasMotorSwitch(settings)) return toast('M8_MOTOR_MODE_UNSELECT_EXTERNAL_SWITCH')
  const relay = relayOf(toCurrent(thing))!
  const params = relay.getSendChangeModeParams(pickSettings(settings, mode), mode)
  await sendWork(thing, params, { lan: relay.getSetWorkApi(), isFirst, onSaved })
}
