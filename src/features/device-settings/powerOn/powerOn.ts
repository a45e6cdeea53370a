import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import type { TextKey } from '../../../core/texts/I18n'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { sendList, storesList } from '../../../things/settings/channelEntries'
import { createPowerOn, readChannels } from '../../../things/settings/powerOnList'
import type { Params } from '../../../things/templates/template'
import { type OwnLight, readOwnLight, writeOwnLight } from './ownLight'

/** Which choices there are beside on and off. */
export interface PowerOnAbilities {
  /** The state from before the power cut. */
  supportStyle?: boolean
  /** A delay after which the state is set. */
  isSupportStartUpWithDelay?: boolean
  /** The opposite of the state from before the power cut. */
  isSupportStartUpWithFlip?: boolean
}
/** What a channel does when the device gets power again, and after which delay. */
export interface PowerOnState {
  /** One of `stateNames`; undefined until the device has reported it. */
  startup?: string | undefined
  /** The delay in milliseconds. */
  width: number
  /** 1 if the delay is on. */
  enableDelay: number
}

const minDelay = 500
/** What is shown until the device has reported its state. */
export const defaultStartup = 'off'
/** The power-on states, with their texts. */
export const stateNames: Record<string, TextKey> = {
  on: 'POWER_ON_STATE_ITEM_ON',
  off: 'POWER_ON_STATE_ITEM_OFF',
  stay: 'POWER_ON_STATE_ITEM_KEEP',
  flip: 'REVERSE',
  toggle: 'POWERONOFF_TOGGLE',
  diy: 'POWER_ON_OWN_LIGHT',
}
/** The power-on states that the user can choose. The present one is always among them. */
export function getChoices({ template }: Thing, abilities: PowerOnAbilities, current?: string): string[] {
  const { startUpSupportReverse, powerOnOffOtherOperators } = template.settingTemplate
  const isOffered: Record<string, unknown> = {
    on: true,
    off: true,
    stay: abilities.supportStyle,
    flip: startUpSupportReverse,
    toggle: abilities.isSupportStartUpWithFlip,
    diy: powerOnOffOtherOperators,
  }
  return Object.keys(stateNames).filter((startup) => isOffered[startup] || startup === current)
}

export const readDelay = (record?: Partial<PowerOnState>): Omit<PowerOnState, 'startup'> => ({
  width: record?.width || minDelay,
  enableDelay: Number(Boolean(record?.enableDelay)),
})

/** Whether the device stores the state of each channel in a list. */
const hasList = (thing: Thing): boolean => storesList(thing, 'configure', 'startup')

export function readPowerOn(thing: Thing): PowerOnState {
  const { params, protocol } = thing
  const first = readChannels(thing).find(({ outlet }) => outlet === 0)
  const reported = 'startup' in params && !hasList(thing) ? params['startup'] : first?.startup
  return {
    startup: protocol.getStartUpConfig?.() ?? reported,
    ...readDelay(protocol.getConfig?.() ?? first),
  }
}

/** The command that sets a power-on state, in the form of the device's type. */
export function toPowerOnParams(thing: Thing, state: PowerOnState, ownLight: Params, withDelay = false): Params {
  const { protocol } = thing
  const { startup = defaultStartup, enableDelay, width } = state
  if (startup === 'diy') {
    const record = { ...ownLight, startup }
    return 'startupDiy' in record ? record : (protocol.getStartUpDefaultParams?.(record) ?? record)
  }
  if (protocol.getStartConfigCommand) return protocol.getStartConfigCommand(startup, 0, enableDelay, width, withDelay)
  if (!hasList(thing)) return { startup }
  const known = readChannels(thing)
  const all = known.some(({ outlet }) => outlet === 0) ? known : [...known, createPowerOn(0)]
  return { configure: all.map((record) => (record.outlet === 0 ? { ...record, startup } : record)) }
}

const getPowerOnPath = ({ protocol }: Thing): string => protocol.getStartUpApi?.() ?? mdnsPath.LAN_CONTROL_STARTUP
/** The power-on state of a device with one channel, with the user's own light. */
export const powerOnOf = (thing: Thing, withDelay?: boolean) =>
  paramsOf<PowerOnState & OwnLight>(
    thing,
    ['startup', 'startupDiy', 'configure'],
    (now) => ({ ...readPowerOn(now), ...readOwnLight(now.protocol.getStartUpDefaultParams?.() ?? {}) }),
    (state) => toPowerOnParams(toCurrent(thing), state, writeOwnLight(state), withDelay),
    { send: sendList(getPowerOnPath), isWhole: true },
  )
