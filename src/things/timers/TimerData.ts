import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'

/** A device's timers. */
export class TimerData {
  enableTimers: Params[] = []
  disableTimers: Params[] = []

  parseServiceData(_thing: Thing, enabled: Params[], disabled: Params[]): void {
    this.enableTimers = enabled
    this.disableTimers = disabled
  }
}
