import { CommonUtils } from '../../../core/util/CommonUtils'
import { createAdvertisement } from '../../../things/kits/advertising/createAdvertisement'
import type { Params } from '../../../things/templates/template'
import type { Rgb } from '../../../ui/colour/colour'

// Makes Bluetooth advertisements (frames) for lamps that take commands by them. The lamps never answer.

const frame = { type: 1, companyId: 0xffff }
const commands = { toggle: 17, light: 18 }
const kinds = { white: 2, color: 4 }
const serialCount = 256
/** One counter for all lamps, so that no two frames are equal: a lamp may ignore the second one. */
let serial = 0
export const nextSerial = (): number => (serial = (serial + 1) % serialCount)

/** The params that the app sends as one advertisement; the address has 8 hexadecimal digits. */
export const createLightFrame = (address: string | undefined, command: number, params: readonly number[]): Params =>
  createAdvertisement({ command, params, address: CommonUtils.getAddr(address, 4), serial: nextSerial(), ...frame })

/** Turns the lamp on if it is off, and off if it is on. */
export const toggleFrame = (address?: string): Params => createLightFrame(address, commands.toggle, [kinds.white, 0, 0])
/** Sets a white: `br` in percent, `ct` from warm (0) to cold (100). */
export const whiteFrame = (address: string | undefined, { br, ct }: { br: number; ct: number }): Params =>
  createLightFrame(address, commands.light, [kinds.white, Math.round(br), getProperCCTValue(Math.round(ct)), 0, 0, 0])
/** Sets a colour; `br` in percent. */
export const colorFrame = (address: string | undefined, { br, r, g, b }: Rgb & { br: number }): Params =>
  createLightFrame(address, commands.light, [kinds.color, ...[br, 0, r, g, b].map(Math.round)])

/** Lamps count the colour temperature like the app, from warm (0) to cold (100). */
export const getProperCCTValue = (temperature: number): number => temperature
