import { LogUtil } from '../../../core/log/LogUtil'
import { RequestQueueOperator } from '../../../connectivity/operator/RequestQueueOperator'
import { isSame } from '../../../things/changes/mergeEdits'
import type { Thing } from '../../../things/model/Thing'
import type { UpdateSource } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { readTimers } from '../../../things/timers/readTimer'
import type { TimerRecord } from '../../../things/timers/timerTypes'
import { LINKED_LIGHT_PROTOCOL } from '../linked/LINKED_LIGHT_PROTOCOL'
import type { Tabs } from '../shared/settings'

const initialState = {
  switch: 'off',
  bright: 50,
  colorTemp: 0,
  clockSwitch: 'off',
  mosquitoSwitch: 'off',
  enableDelay: 0,
  delayOff: 1,
}

/** The kinds of timers that the app can read. */
const kinds: readonly unknown[] = ['once', 'repeat', 'delay']

/** A white light with a clock, a mosquito repellent, a sleep timer, and timers that it stores itself. */
export class BLUETOOTH_TWO_COLOR_LIGHT_PROTOCOL extends LINKED_LIGHT_PROTOCOL {
  declare clockSwitch: string
  declare mosquitoSwitch: string
  /** 1 while the light is to go off after `delayOff` minutes. */
  declare enableDelay: number
  declare delayOff: number
  /** The light was asked for its whole list of timers: the next report has it. */
  private isListAsked = false
  /** The last list that the light has reported. */
  private list: readonly Params[] = []

  constructor(params: Params, thing: Thing) {
    super(params, thing, initialState)
  }

  /** Keeps a reported value; a sleep timer of 0 minutes counts as 1. */
  protected override setReported(key: string, value: any): void {
    super.setReported(key, key === 'delayOff' ? value || 1 : value)
  }
  /** Takes over reported timers. Asks for the whole list if another phone may have changed it. */
  protected override onUpdated({ timers }: Params, source?: UpdateSource | false): void {
    const { thing } = this
    if (!Array.isArray(timers) || !thing.template.timerTemplate) return
    const isReport = source === 'updateFromBLEDevice' || source === 'updateFromDevice'
    const isNews = isReport || !source || (this.fromServer && this.list.length > 0) // the phone may have missed a report
    const isAnswer = isReport && this.isListAsked
    this.parseServiceData(thing, timers, isAnswer)
    if (isAnswer) {
      this.isListAsked = false
      this.list = timers
    } else if (isNews && !isSame(timers, this.list)) void this.getTimers(thing) // another phone has changed some
  }

  /** Asks the light for all of its timers. They arrive as a report. */
  async getTimers(thing: Thing): Promise<void> {
    this.isListAsked = true
    const { error } = await RequestQueueOperator.request(
      thing,
      { cmd: 'getTimers' },
      { customHandler: () => undefined },
    )
    if (error) this.isListAsked = false
    LogUtil.info('clock light ', thing.deviceid, ' getTimers ', error)
  }
  /** Stores reported timers. `isWhole`: timers that aren't in the report were deleted. */
  parseServiceData(thing: Thing, records: readonly Params[], isWhole = false): void {
    const { timerData } = thing
    if (!timerData) return // the device record is still being created; it takes over the timers of the last one
    const [on, off] = isWhole ? [[], []] : [timerData.enableTimerList, timerData.disableTimerList]
    const known = [...on, ...off].map(({ mId }) => mId)
    const newRecords = records.filter(
      (record) => kinds.includes(record?.['tessaly_timer_type']) && !known.includes(record['mId']),
    )
    const { timers } = readTimers(thing, newRecords as TimerRecord[])
    // the light keeps finished countdowns, which aren't shown
    const current = timers.filter((timer) => !(timer.isDelayTimer() && timer.enabled) || timer.isValid())
    timerData.replace(
      [...on, ...current.filter(({ enabled }) => enabled)],
      [...off, ...current.filter(({ enabled }) => !enabled)],
    )
  }

  /** Turns a request into a Bluetooth frame, without an id, as the light's answers don't repeat it. */
  override parseBleCommod(request: Params) {
    const { requestID: _, ...frame } = super.parseBleCommod(request)
    return frame
  }
  getTabs(): Tabs {
    return {
      white: {
        brightness: this.bright,
        value: Number(this.colorTemp),
        toParams: ({ brightness, value }) => ({
          ...(brightness !== undefined && { bright: brightness }),
          ...(value !== undefined && { colorTemp: value }),
        }),
      },
    }
  }
}
