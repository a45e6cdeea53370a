import { toJS } from 'mobx'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { DynamicNavigateManager } from './pluginBridge'

interface Lists {
  enableTimerList?: Params[]
  disableTimerList?: Params[]
}

/** The timers of a device that a plug-in serves. The plug-in shows and changes them; the app only stores them. */
export class DynamicTimerData implements Lists {
  readonly thing: Thing
  enableTimerList?: Params[]
  disableTimerList?: Params[]

  constructor(thing: Thing, enableTimerList: Params[], disableTimerList: Params[]) {
    this.thing = thing
    this.enableTimerList = enableTimerList
    this.disableTimerList = disableTimerList
  }
  getData(): Lists {
    return { enableTimerList: toJS(this.enableTimerList), disableTimerList: toJS(this.disableTimerList) }
  }
  /** Stores new lists, and informs the plug-in's page. */
  setTimers({ enableTimerList, disableTimerList }: Lists): void {
    this.enableTimerList = enableTimerList
    this.disableTimerList = disableTimerList
    DynamicNavigateManager.getInstance().dispatchToBundle('QXSDK_DEVICE_TIMERS_CHANGE_NOTIFY', this.getData())
  }
}
