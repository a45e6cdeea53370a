import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { type Rgb, rgbToHex } from '../../../ui/colour/colour'

// Colours that the phone stores for each LED strip

const RECENT_COLOR_KEY = 'recent_color_key_'
const DIY_COLOR_KEY = 'diy_color_key_'
const maxRecentColors = 21
/** The number of favourite colours. */
export const slotCount = 6

export const getRecentColors = async (deviceid: string): Promise<string[]> =>
  (await DataStorageUtils.get<string[]>(RECENT_COLOR_KEY + deviceid)) ?? []
/** Adds a colour to the recent ones, as the first. */
export const _saveRecentColor = (deviceid: string, { r, g, b }: Rgb): Promise<void> =>
  DataStorageUtils.change<string[]>(RECENT_COLOR_KEY + deviceid, (list) =>
    [rgbToHex(r, g, b), ...(list ?? [])].slice(0, maxRecentColors),
  )

/** The user's favourite colours; 0 is an empty slot. */
export type Slots = (string | 0)[]
/** Adds empty slots until there are `slotCount`. */
const fillSlots = (stored: Slots | null): Slots => {
  const list = stored ?? []
  return Array.from({ length: Math.max(slotCount, list.length) }, (_, index) => list[index] || 0)
}
export const getSlots = async (deviceid: string): Promise<Slots> =>
  fillSlots(await DataStorageUtils.get<Slots>(DIY_COLOR_KEY + deviceid))
/** Stores a favourite colour. Returns all of them. */
export async function setSlot(deviceid: string, index: number, color: string): Promise<Slots> {
  let next: Slots = []
  await DataStorageUtils.change<Slots>(
    DIY_COLOR_KEY + deviceid,
    (stored) => (next = fillSlots(stored).with(index, color)),
  )
  return next
}
