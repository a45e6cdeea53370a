import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { type Rgb, rgbToHex } from '../../../ui/colour/colour'

/** Colours that a phone remembers for each belt. */
const RECENT_COLOR_KEY = 'recent_color_key_'
const DIY_COLOR_KEY = 'diy_color_key_'
const mostRecent = 21
export const slotCount = 6

export const getRecentColors = async (deviceid: string): Promise<string[]> =>
  (await DataStorageUtils.get<string[]>(RECENT_COLOR_KEY + deviceid)) ?? []
/** The newest first. */
export const _saveRecentColor = (deviceid: string, { r, g, b }: Rgb): Promise<void> =>
  DataStorageUtils.change<string[]>(RECENT_COLOR_KEY + deviceid, (list) =>
    [rgbToHex(r, g, b), ...(list ?? [])].slice(0, mostRecent),
  )

/** One entry for each slot; 0 is an empty one. */
export type Slots = (string | 0)[]
const fill = (stored: Slots | null): Slots => {
  const list = stored ?? []
  return Array.from({ length: Math.max(slotCount, list.length) }, (_, index) => list[index] || 0)
}
export const getSlots = async (deviceid: string): Promise<Slots> =>
  fill(await DataStorageUtils.get<Slots>(DIY_COLOR_KEY + deviceid))
/** Changes the stored list itself, so that colours which aren't loaded yet aren't lost. */
export async function setSlot(deviceid: string, index: number, color: string): Promise<Slots> {
  let next: Slots = []
  await DataStorageUtils.change<Slots>(DIY_COLOR_KEY + deviceid, (stored) => (next = fill(stored).with(index, color)))
  return next
}
