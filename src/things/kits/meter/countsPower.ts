import { readNumber } from '../../../core/util/outside'
import type { Thing } from '../../model/Thing'
import type { PROTOCOL } from '../../protocol/PROTOCOL'
import type { Params } from '../../templates/template'

/** The work mode of a relay that drives a motor. */
const asMotor = 2
const sum = (values: readonly unknown[]): number =>
  Math.round(values.reduce<number>((all, value) => all + (Number(value) || 0), 0) * 100) / 100

/**
 * Adds to a state class what devices need that measure power, and count consumption between a start and an end that the user
 * sets. The keys of a channel end in its number; a device with one channel has keys without a number. A motor uses both
 * channels of a relay: their counts start and end together, and are added up.
 */
export function countsPower<Base extends new (...options: any[]) => PROTOCOL>(Protocol: Base) {
  return class CountsPower extends Protocol {
    /** How the keys of a channel end, or of both channels for a motor. */
    getMeterEnds(outlet?: number, workMode?: number): string[] {
      if (workMode === asMotor) return ['_00', '_01']
      return [outlet === undefined ? '' : `_0${outlet}`]
    }
    /** A reading such as the power; for a motor, the sum of both channels. Undefined before the first report. */
    sumMeter(name: string, outlet?: number, workMode?: number): number | undefined {
      const readings = this.getMeterEnds(outlet, workMode).map((end) => readNumber(this.getReported(name + end)))
      return readings.every((value) => value === undefined) ? undefined : sum(readings)
    }

    /** Whether consumption is being counted. */
    currentStart(outlet?: number, workMode?: number): boolean {
      return Boolean(this.getStartTime(outlet, workMode)) && !this.getEndTime(outlet, workMode)
    }
    /** When the last count began; empty if there was none. */
    getStartTime(outlet?: number, workMode?: number): string {
      return this.getReported(`startTime${this.getMeterEnds(outlet, workMode)[0]}`) ?? ''
    }
    /** When the last count ended; empty while it runs. */
    getEndTime(outlet?: number, workMode?: number): string {
      return this.getReported(`endTime${this.getMeterEnds(outlet, workMode)[0]}`) ?? ''
    }
    /** The counted consumption in kWh; undefined until the device has answered `getSendRefreshParams`. */
    getOneKwhData(outlet?: number, workMode?: number): number | string | undefined {
      const counted = this.getMeterEnds(outlet, workMode).map((end) => this.getReported(`oneKwhData${end}`) ?? '')
      if (counted.includes('')) return undefined
      return counted.length > 1 ? sum(counted) : counted[0]
    }

    /** The params that start a count, or end the running one. */
    getSendTimeParams(outlet: number | undefined, workMode: number | undefined, now: string): Params {
      const isRunning = this.currentStart(outlet, workMode)
      const times = this.getMeterEnds(outlet, workMode).map((end) => ({
        [`startTime${end}`]: isRunning ? this.getReported(`startTime${end}`) : now,
        [`endTime${end}`]: isRunning ? now : '',
      }))
      return Object.assign({}, ...times)
    }
    /** The params that ask the device for the counted consumption. It reports it under the same keys. */
    getSendRefreshParams(outlet?: number, workMode?: number): Params {
      return Object.fromEntries(this.getMeterEnds(outlet, workMode).map((end) => [`oneKwhData${end}`, 'get']))
    }

    /** The params that ask for the consumption of each day. The device answers with a text, today first. */
    queryHistoryKWHParams(outlet: number): Params {
      return { [`kwhHistories_0${outlet}`]: 'get' }
    }
    /** Keeps the device's answer to `queryHistoryKWHParams`. */
    setHistoryKWH(outlet: number, text: string): void {
      this.thing.updateParams({ [`kwhHistories_0${outlet}`]: text })
    }
    /** The kept answer with the consumption of each day; empty if there is none. */
    getHistoryKWH(outlet: number): string {
      return this.getReported(`kwhHistories_0${outlet}`) ?? ''
    }
  }
}
export type PowerCounter = InstanceType<ReturnType<typeof countsPower<typeof PROTOCOL>>>
/** The state object of a device that measures power; undefined for others, or if its state couldn't be read. */
export const counterOf = ({ protocol }: Thing): PowerCounter | undefined =>
  'sumMeter' in protocol ? (protocol as PowerCounter) : undefined
export const countsConsumption = (thing: Thing): boolean => Boolean(counterOf(thing))
