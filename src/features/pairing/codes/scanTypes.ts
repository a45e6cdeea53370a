import { pairingSettings } from '../../../core/config/pairing'
import type { ScreenNavigation } from '../../../core/module'
import { getSlot } from '../../../core/registry'
import { toLatinFigures } from '../../../core/util/plainFigures'

/** A kind of code that can be scanned. */
export interface ScanType {
  /** Kinds with smaller numbers are tried first. */
  place: number
  match(text: string): boolean
  /** Does all that follows, dialogs and toasts included. */
  processor(text: string, navigation: ScreenNavigation): unknown
}

declare module '../../../core/module' {
  interface Slots {
    scanTypes: ScanType
  }
}

/** All kinds of codes that this app reads, in the order in which they are tried. */
export const ScanTypeRegistry = {
  getScanTypeArray: (): ScanType[] => [...getSlot('scanTypes')].sort((a, b) => a.place - b.place),
}

/** Whether the text is the introduction's address. Other addresses that contain it don't count. */
const isIntroduction = (text: string) =>
  /^https?:\/\/([^?#]*)/i.exec(text)?.[1] === `${pairingSettings.introductionHost}/BKlVsZ`
const isGsmDeviceUrl = (text: string) => text.includes('/add-gsm-device')
const isAddByQrCode = (text: string) => text.includes('/add-wifi-device')
/** Whether the code belongs to a device that can be added over its own network. */
export const getIsSoftApDevice = (text: string): boolean => text.includes('/add-ap-device')
/** Matter codes are printed in groups of digits, and typed like that. */
export function joinGroups(text: string): string {
  const plain = toLatinFigures(text)
  return /^[\d -]+$/.test(plain) ? plain.replace(/\D/g, '') : text
}
/** A Matter code begins with "MT:", or has 11 digits, or 21 if it names maker and product. */
const isMatterCode = (text: string) => text.startsWith('MT:') || /^\d{11}(\d{10})?$/.test(joinGroups(text))

type Processor = keyof typeof import('./processors')
/** Loads the processors with the first code that needs one. */
const later =
  (name: Processor): ScanType['processor'] =>
  async (text, navigation) =>
    (await import('./processors'))[name](text, navigation)

export const ownScanTypes: readonly ScanType[] = [
  { place: 2, match: isIntroduction, processor: later('introduce') },
  { place: 3, match: isGsmDeviceUrl, processor: later('addGsmDevice') },
  { place: 4, match: (text) => text.includes('ORNX-'), processor: later('addCamera') },
  { place: 5, match: isAddByQrCode, processor: later('addWifiDevice') },
  { place: 8, match: (text) => getIsSoftApDevice(text) || isMatterCode(text), processor: later('pickPairMode') },
  { place: 10, match: (text) => text.includes('ADDDEVICE'), processor: later('addHub') },
]
