import { action, extendObservable } from 'mobx'
import type { Thing } from '../model/Thing'
import type { Switched } from '../protocol/abilities'
import { PROTOCOL, type UpdateSource } from '../protocol/PROTOCOL'
import type { Params } from '../templates/template'
import type { FunctionEntry } from './functions/model'
import { DynamicDeviceHolder, DynamicNavigateManager } from './pluginBridge'

/** Finds the function that the switch in the home's list toggles: the device's first on/off control. */
function findSwitch(thing: Thing): FunctionEntry | undefined {
  const { functions = [], moreFuncs, statusFuncs } = thing.dynamicDeviceJSON ?? {}
  const isSwitch = (entry: FunctionEntry) => entry.type === 'boolean' && /switch/i.test(entry.key)
  const preferred = [...(moreFuncs ?? []).map(({ key }: FunctionEntry) => key), ...(statusFuncs?.functions ?? [])]
  const switches = (functions as FunctionEntry[]).filter(isSwitch)
  return switches.find(({ key }) => preferred.includes(key)) ?? switches[0]
}

/** The state of a device that a plug-in serves: a field for each function in its model. */
export class DynamicDeviceProtocol extends PROTOCOL implements Switched {
  /** The function that the device's switch in lists toggles, if it has one. */
  readonly switchFunction: FunctionEntry | undefined

  constructor(params: Params, thing: Thing) {
    super(params, thing)
    this.switchFunction = findSwitch(thing)
    // a reported key must not replace a method or field of this object
    const isFree = (key: string) => !(key in this)
    const functions = ((thing.dynamicDeviceJSON?.functions ?? []) as FunctionEntry[]).filter(({ key }) => isFree(key))
    const others = Object.keys(params).filter(isFree)
    extendObservable(this, Object.fromEntries(functions.map(({ key, defaultValue }) => [key, defaultValue ?? ''])))
    const own = [...functions.map(({ key }) => key), ...others]
    for (const key of own) if (key in params) (this as Params)[key] = params[key]
    for (const key of own) this.reportedKeys.add(key)
  }

  /** Writes a value to the raw state, which the plug-in's page reads, and to the field, which the app's lists observe. */
  protected override updateParam(key: string, value: unknown): void {
    this.params[key] = value
    if (this.reportedKeys.has(key)) (this as Params)[key] = value
  }
  /** Applies reported params, and passes them on to the plug-in if the device's page is open. */
  @action override updateParams(params: Params, source?: UpdateSource | false): void {
    super.updateParams(params, source)
    if (DynamicDeviceHolder.getInstance().deviceId === this.thing.deviceid)
      DynamicNavigateManager.getInstance().dispatchToBundle('QXSDK_DEVICE_DATA_CHANGE_NOTIFY', params)
  }

  isOn(): boolean {
    return Boolean(this.switchFunction && (this as Params)[this.switchFunction.key] === true)
  }
  toggle(isOn: boolean): Params {
    const { key, extra } = this.switchFunction!
    return { [key]: !isOn, ...extra }
  }
}
