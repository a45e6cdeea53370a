import { observable, observableStruct } from 'mobx'
import type { GuardsItself, HearsAdvertising } from '../../../connectivity/device'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { exclude, getExclusive, toGroups } from '../../../core/util/exclusion'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { toNumber } from '../../../core/util/outside'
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
import { guardChannels, ofMotor } from './guardChannels'
import {
  type Channel,
  createSwitches,
  type LockRecord,
  type PowerOn,
  type Pulse,
  readEntries,
  toChannels,
} from './records'

const shortestPulse = 500
/** Asks the device for this key, and says nothing of how it stands. */
const question = 'get'
const lists = ['switches', 'pulses', 'configure', 'locks']
/** A list that is none would leave the device without a page. */
const isReadable = (key: string, value: unknown): boolean => !lists.includes(key) || Array.isArray(value)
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

/** What a device says of some channels, brought into what is known of all. */
function mergeChannels(known: readonly Channel[], received: readonly Channel[]): Channel[] {
  const next = [...known]
  for (const channel of toChannels(received)) {
    const place = next.findIndex(({ outlet }) => outlet === channel.outlet)
    if (place < 0) next.push(channel)
    else next[place] = { ...next[place]!, ...channel }
  }
  return next.sort((a, b) => a.outlet - b.outlet)
}

/** On/off devices with several channels: wall switches, socket strips, relays. */
export class MULTIPLE_CHANNEL_PROTOCOL
  extends PROTOCOL
  implements
    ChangesWork,
    GuardsItself,
    HasChannels,
    HasInching,
    HasKeyLocks,
    HasPowerOnState,
    HearsAdvertising,
    ShowsOnWatch,
    Switched
{
  @observableStruct accessor switches: Channel[] = createSwitches()
  @observable accessor isTold = false
  /** Of channels that have told theirs. */
  @observableStruct accessor pulses: Pulse[] = []
  @observableStruct accessor powerOnOffParams: PowerOn[] = []
  @observableStruct accessor lockObject: LockRecord = createLock({})
  @observable accessor pulseWidth = 1000
  @observable accessor pulse = 'off'

  /** Driven by Bluetooth advertisements: it hears, but never says how it stands. */
  get advertising(): boolean {
    return false
  }

  get work(): Work {
    return 'switches'
  }
  private get exclusive(): number[][] {
    if ((this as HasChannels).sendsAllChannels) return [] // they are the gears of one fan
    return getExclusive(this.lockObject, this.thing.template?.device.size ?? this.switches.length)
  }
  readonly movedBy = ofMotor
  guard(params: Params): Params | undefined {
    return guardChannels(params, this.work, this.exclusive)
  }

  override updateParams(params: Params, source?: Parameters<PROTOCOL['updateParams']>[1]): void {
    const { work } = this
    super.updateParams(params, source)
    // Only channels that can be switched alone stand in the lists by themselves.
    if (this.work !== work && !this.fromServer) thingWorld.prepareSplitChannels(this.thing)
  }
  override handleCommon(key: string, value: any): boolean {
    return value === question || !isReadable(key, value) || super.handleCommon(key, value)
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    switch (key) {
      case 'switches':
        this.takeChannels(value)
        if (!this.fromServer) AppEventEmitter.emit('judgeBg')
        return
      case 'pulses':
        this.pulses = readEntries<Pulse>(value).map((entry) => ({
          ...entry,
          width: toNumber(entry.width) || shortestPulse,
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

  protected takeChannels(told: readonly Channel[]): void {
    this.switches = mergeChannels(this.switches, told)
    this.isTold = true
  }

  isOn(): boolean {
    return this.indexOnSwitches(this.thing.template?.device.size ?? this.switches.length).includes(true)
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

  /** Of those that exclude each other the first goes on. */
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
   * The params that flip one channel. One that goes on takes those with it that it excludes; of all others this phone may
   * know an old state, and says nothing.
   */
  toggleIndex(index: number, isOn: boolean = this.indexOnSwitches(index + 1)[index]!): Params {
    const channel = { outlet: index, switch: isOn ? 'off' : 'on' }
    return { switches: exclude([channel], this.exclusive, 'switch') }
  }

  /** Its one button turns all of them over, so that it gets none that may not be on together. */
  updateToWatch(): Params {
    if (this.work !== 'switches' || this.exclusive.length) return {}
    const size = this.thing.template.device.size ?? this.switches.length
    return { switches: this.switches.filter(({ outlet }) => outlet < size) }
  }

  initDeviceLock(params: Params): LockRecord {
    return createLock(params)
  }
  getToggleApi(): string {
    return mdnsPath.LAN_CONTROL_SWITCHES
  }
}
