import { action, extendObservable } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import type { Thing } from '../model/Thing'
import type { Switched } from '../protocol/abilities'
import { PROTOCOL } from '../protocol/PROTOCOL'
import type { Params } from '../templates/template'
import type { FunctionEntry } from './functions/model'
import { DynamicDeviceHolder, DynamicNavigateManager } from './pluginBridge'

/** What turns the device over from the home's list: the first of its controls that is a plain switch. */
function findSwitch(thing: Thing): FunctionEntry | undefined {
  const { functions = [], moreFuncs, statusFuncs } = thing.dynamicDeviceJSON ?? {}
  const isSwitch = (entry: FunctionEntry) => entry.type === 'boolean' && /switch/i.test(entry.key)
  const preferred = [...(moreFuncs ?? []).map(({ key }: FunctionEntry) => key), ...(statusFuncs?.functions ?? [])]
  const switches = (functions as FunctionEntry[]).filter(isSwitch)
  return switches.find(({ key }) => preferred.includes(key)) ?? switches[0]
}

/** The state of a device that describes itself: a field for each of its functions. */
export class DynamicDeviceProtocol extends PROTOCOL implements Switched {
  readonly switchFunction: FunctionEntry | undefined

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.switchFunction = findSwitch(thing)
    // Names that the object itself uses are no state: a device could take its own methods away.
    const isFree = (key: string) => !(key in this)
    const functions = ((thing.dynamicDeviceJSON?.functions ?? []) as FunctionEntry[]).filter(({ key }) => isFree(key))
    const others = Object.keys(params).filter(isFree)
    extendObservable(this, Object.fromEntries(functions.map(({ key, defaultValue }) => [key, defaultValue ?? ''])))
    const own = [...functions.map(({ key }) => key), ...others]
    for (const key of own) if (key in params) (this as Params)[key] = params[key]
    for (const key of own) this.reportedKeys.add(key)
  }

  @action override updateParams(params: Params): void {
    try {
      for (const [key, value] of Object.entries(params)) {
        if (this.handleCommon(key, value) || !this.reportedKeys.has(key)) continue
        const state = this as Params
        if (state[key] !== null && state[key] !== undefined) state[key] = value
      }
      if (DynamicDeviceHolder.getInstance().deviceId === this.thing.deviceid)
        DynamicNavigateManager.getInstance().dispatchToBundle('QXSDK_DEVICE_DATA_CHANGE_NOTIFY', params)
    } catch (error) {
      LogUtil.error('DynamicDeviceProtocol ', this.thing.deviceid, ' ', (error as Error).message)
    }
  }

  isOn(): boolean {
    return Boolean(this.switchFunction && (this as Params)[this.switchFunction.key] === true)
  }
  toggle(isOn: boolean): Params {
    const { key, extra } = this.switchFunction!
    return { [key]: !isOn, ...extra }
  }
}
