import type { Effective, ModeChange, RadarMode } from './protocol'
import { MODE } from './protocol'

const getTimeZone = (): number => -new Date().getTimezoneOffset() / 60

/** Ranges are told together with the zone in which they hold. */
export const withEffectives = (change: ModeChange, effectives: readonly Effective[]): ModeChange =>
  effectives.length ? { ...change, effectives: [...effectives], timeZone: getTimeZone() } : change

const always = (record: Effective): Effective => ({ ...record, enabled: 0 })

/** Turned on or off, the mode holds all day again. */
export const turnMode = (mode: RadarMode, isOn: boolean, held: readonly Effective[] = []): ModeChange =>
  withEffectives({ enabled: Number(isOn) }, mode === MODE.INDUCTIVE ? held.map(always) : [])

/** Channels that are left out lose their ranges: they would come back as a surprise. */
export function chooseOutlets(
  outlets: number[],
  edited: readonly Effective[],
  held: readonly Effective[] = [],
): ModeChange {
  const records = edited.map((record) => {
    if (outlets.includes(record.outlet)) return record
    const before = held.find(({ outlet }) => outlet === record.outlet)
    return before ? always(before) : record
  })
  return withEffectives({ outlets }, records)
}
