import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import type { TextKey } from '../../../core/texts/I18n'
import { toRecord } from '../../../core/util/outside'
import { BASIC_W6_PROTOCOL } from './protocol'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { type SendOptions, sendSetting } from '../../../things/settings/sendSetting'
import type { Params } from '../../../things/templates/template'

/** Effects when the switch is turned on or off. Unknown fields are written back unchanged. */
export interface Effects extends Params {
  lightEffect?: number
  soundEffect?: number
  r?: number
  g?: number
  b?: number
  /** Percent. */
  br?: number
  statusLight?: string
  statusLightTop?: number
  statusLightBelow?: number
}
/** The param that holds the effects for "on" or "off". */
export type SettingType = 'onEffects' | 'offEffects'

/** In the order of the numbers that the switch stores, like the sounds below. */
export const lightEffects = [
  'W6_EFFECT_NONE',
  'W6_LIGHT_EFFECT_ONE',
  'W6_LIGHT_EFFECT_TWO',
  'W6_LIGHT_EFFECT_THREE',
  'W6_LIGHT_EFFECT_FOUR',
  'W6_LIGHT_EFFECT_FIVE',
] as const satisfies readonly TextKey[]
export const soundEffects = [
  'W6_EFFECT_NONE',
  'W6_SOUND_EFFECT_ONE',
  'W6_SOUND_EFFECT_TWO',
  'W6_SOUND_EFFECT_THREE',
  'W6_SOUND_EFFECT_FOUR',
  'W6_SOUND_EFFECT_FIVE',
] as const satisfies readonly TextKey[]

const sides = { '1 0': 'W6_SIDE_ONE', '0 1': 'W6_SIDE_TWO', '1 1': 'W6_TWO_SIDES' } as const
/** The sides on which the status light shines, as a text. */
export const getLightPosition = ({ statusLight, statusLightTop, statusLightBelow }: Effects): TextKey | undefined =>
  statusLight === 'on' ? sides[`${statusLightTop} ${statusLightBelow}` as keyof typeof sides] : undefined
/** The effects that make the status light shine on these sides: 1 is on, 0 off. */
export const placeLight = (statusLightTop: number, statusLightBelow: number): Effects => ({
  statusLight: statusLightTop || statusLightBelow ? 'on' : 'off',
  statusLightTop,
  statusLightBelow,
})

/** The path of each setting on the local network. */
const paths = {
  preEffects: mdnsPath.LAN_CONTROL_PREEFFECTS,
  onEffects: mdnsPath.LAN_CONTROL_ONEFFECTS,
  offEffects: mdnsPath.LAN_CONTROL_OFFEFFECTS,
  shock: mdnsPath.LAN_CONTROL_SHOCK,
  sledOnline: mdnsPath.LAN_CONTROL_SLEDONLINE,
  doNotDisturb: mdnsPath.LAN_CONTROL_DO_NOT_DISTURB,
  doNotDisturbTime: mdnsPath.LAN_CONTROL_DO_NOT_DISTURB_TIME,
} as const

/** Sends one setting of a wall switch; the device has a path for each. */
export const sendToWallSwitch = (
  thing: Thing,
  key: keyof typeof paths,
  value: unknown,
  options?: SendOptions,
): Promise<boolean> =>
  sendSetting(toCurrent(thing), { [key]: value }, { byQueue: true, lan: paths[key], tryMyBest: true, ...options })
/** The stored effects for "on" or "off". A status light that was never reported isn't sent before the user sets it. */
export const effectsOf = (thing: Thing, type: SettingType) =>
  paramsOf<Effects>(
    thing,
    [type],
    (now) => ({ lightEffect: 0, soundEffect: 0, ...toRecord(stateOf(now, BASIC_W6_PROTOCOL)?.[type]) }),
    (effects) => ({ [type]: effects }),
    { send: (now, params) => sendToWallSwitch(now, type, params[type]) },
  )
