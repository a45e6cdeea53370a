import { observable, observableStruct } from 'mobx'
import type { ChecksCommands, ReceivesAdvertising } from '../../../connectivity/device'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { exclude, getExclusive, toGroups } from '../../../core/util/exclusion'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { toNumber } from '../../../core/util/outside'
import { countChannels } from '../../model/countChannels'
import { thingWorld } from '../../model/thingWorld'
import type {
  ChangesWork,
  HasChannels,
  HasInching,
  HasKeyLocks,
  HasPowerOnState,
  ShowsOnWatch,
  Switched,
  Work,
} from '../../protocol/abilities'
import { PROTOCOL } from '../../protocol/PROTOCOL'
import type { Params } from '../../templates/template'
import { guardChannels, motorParams } from './guardChannels'
import {
  type Channel,
  createSwitches,
  type LockRecord,
  type PowerOn,
  type Pulse,
  readEntries,
  toChannels,
} from './records'

const minPulse = 500
/** A param with this value asks the device for its state, and isn't a state itself. */
const question = 'get'
const lists = ['switches', 'pulses', 'configure', 'locks']
/** Whether a value is valid: some params must be lists. */
const isReadable = (key: string, value: unknown): boolean => !lists.includes(key) || Array.isArray(value)
/** The locks of a device, with the channels that may not be on together. */
export function createLock({ lock = 0, zyx_clear_timers = false, locks }: Params): LockRecord {
  const enabled = toGroups(locks).filter((group) => group.enabled)
  return {
    lock: toNumber(lock),
    zyx_clear_timers,
    locks,
    hasEnableLock: enabled.length > 0,
    hasLockedChannels: [...new Set(enabled.flatMap((group) => group.outlets))],
  }
}

/** Merges a report on some channels into the known list. */
function mergeChannels(known: readonly Channel[], received: readonly Channel[]): Channel[] {
  const next = [...known]
  for (const channel of toChannels(received)) {
    const place = next.findIndex(({ outlet }) => outlet === channel.outlet)
    if (place < 0) next.push(channel)
    else next[place] = { ...next[place]!, ...channel }
  }
  return next.sort((a, b) => a.outlet - b.outlet)
}

/** The state of on/off devices with several channels: wall switches, socket strips, relays. */
export class MULTIPLE_CHANNEL_PROTOCOL
  extends PROTOCOL
  implements
    ChangesWork,
    ChecksCommands,
    HasChannels,
    HasInching,
    HasKeyLocks,
    HasPowerOnState,
    ReceivesAdvertising,
    ShowsOnWatch,
    Switched
{
  @observableStruct accessor switches: Channel[] = createSwitches()
  @observable accessor isReported = false
  /** How long each channel stays on when it is turned on for a moment. Only channels that have reported it. */
  @observableStruct accessor pulses: Pulse[] = []
  @observableStruct accessor powerOnOffParams: PowerOn[] = []
  @observableStruct accessor lockObject: LockRecord = createLock({})
  /** Of devices with one pulse for all channels: how many ms they stay on. */
  @observable accessor pulseWidth = 1000
  /** Whether such a device turns off by itself: "on" or "off". */
  @observable accessor pulse = 'off'

  /** Whether the device is only reachable by Bluetooth advertisements now. It receives them, but can't report its state. */
  get advertising(): boolean {
    return false
  }

  /** What the channels are used for: as switches, for a motor, or as meters. */
  get work(): Work {
    return 'switches'
  }
  /** The number of channels, which may differ between devices of one type. */
  private get channelCount(): number {
    return countChannels(this.thing.template, this.thing.unwatchedParams)
  }
  /** The groups of channels of which only one may be on. */
  private get exclusive(): number[][] {
    return (this as HasChannels).isOneFan ? [] : getExclusive(this.lockObject, this.channelCount)
  }
  readonly movedBy = motorParams
  /** The command as it may be sent now, as some channels exclude each other; undefined if it is forbidden. */
  guard(params: Params): Params | undefined {
    return guardChannels(params, this.work, this.exclusive)
  }

  /** Updates the cards of single channels, too, when the channels get another use. */
  override updateParams(params: Params, source?: Parameters<PROTOCOL['updateParams']>[1]): void {
    const { work } = this
    super.updateParams(params, source)
    // Only channels that can be switched on their own get cards of their own.
    if (this.work !== work && !this.fromServer) thingWorld.prepareSplitChannels(this.thing)
  }
  override handleCommon(key: string, value: any): boolean {
    return value === question || !isReadable(key, value) || super.handleCommon(key, value)
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    switch (key) {
      case 'switches':
        this.updateChannels(value)
        if (!this.fromServer) AppEventEmitter.emit('judgeBg')
        return
      case 'pulses':
        this.pulses = readEntries<Pulse>(value).map((entry) => ({
          ...entry,
          width: toNumber(entry.width) || minPulse,
        }))
        return
      case 'configure':
        this.powerOnOffParams = readEntries(value)
        return
      case 'lock':
      case 'locks':
        this.lockObject = this.initDeviceLock({ ...this.lockObject, ...params })
        return
      case 'pulse':
      case 'pulseWidth':
        this[key as 'pulse'] = value
    }
    super.updateParam(key, value, params)
  }

  protected updateChannels(reports: readonly Channel[]): void {
    this.switches = mergeChannels(this.switches, reports)
    this.isReported = true
  }

  isOn(): boolean {
    return this.indexOnSwitches(this.channelCount).includes(true)
  }
  isOff(): boolean {
    return !this.isOn()
  }
  indexOnSwitches(size: number): boolean[] {
    return Array.from({ length: size }, (_, index) =>
      this.switches.some(({ outlet, switch: state }) => outlet === index && state === 'on'),
    )
  }
  isAllOff(onList: readonly boolean[], size: number): boolean {
    return !onList.slice(0, size).includes(true)
  }

  /** The params that turn all channels on or off. Of channels that exclude each other, only the first is turned on. */
  turnAll(on: boolean, size: number): Params {
    const channels = Array.from({ length: size }, (_, outlet) => ({ outlet, switch: on ? 'on' : 'off' }))
    return { switches: exclude(channels, this.exclusive, 'switch') }
  }
  toggle(isOn: boolean): Params {
    return { switches: [{ outlet: 0, switch: isOn ? 'off' : 'on' }] }
  }
  turnOn(): Params {
    return this.toggle(false)
  }
  turnOff(): Params {
    return this.toggle(true)
  }

  /**
   * The params that toggle one channel. Includes the channels that it excludes, and no others, as their known state may
   * be old.
   */
  toggleIndex(index: number, isOn: boolean = this.indexOnSwitches(index + 1)[index]!): Params {
    const channel = { outlet: index, switch: isOn ? 'off' : 'on' }
    return { switches: exclude([channel], this.exclusive, 'switch') }
  }

  /** The state for a watch, which has one button for all channels. Empty if some channels exclude each other. */
  updateToWatch(): Params {
    if (this.work !== 'switches' || this.exclusive.length) return {}
    return { switches: this.switches.filter(({ outlet }) => outlet < this.channelCount) }
  }

  initDeviceLock(params: Params): LockRecord {
    return createLock(params)
  }
  getToggleApi(): string {
    return mdnsPath.LAN_CONTROL_SWITCHES
  }
}
