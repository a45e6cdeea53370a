import { endBluetooth } from '../../connectivity/pairing/BlueToothPairStepFactory'
import { endBlasterCall, endCall, endCallToMany, endCameraSearch, endSound } from '../../connectivity/pairing/calls'
import { leaveHotspot } from '../../connectivity/pairing/leaveHotspot'
import { type SwitchedOn, switchedOn } from '../../connectivity/pairing/switchedOn'
import { LogUtil } from '../../core/log/LogUtil'

/** How each kind is switched off again, also by an app that has only just started. */
const ends: { [K in keyof SwitchedOn]: (detail: SwitchedOn[K]) => unknown } = {
  hotspot: () => leaveHotspot(),
  call: endCall,
  callToMany: endCallToMany,
  bluetooth: endBluetooth,
  sound: endSound,
  cameraSearch: endCameraSearch,
  blasterCall: endBlasterCall,
}

/** Switches off what a pairing had on when the app ended. */
export async function clearUp(): Promise<void> {
  const left = await switchedOn.takeLeft()
  for (const kind of Object.keys(left) as (keyof SwitchedOn)[])
    try {
      await ends[kind](left[kind]!)
    } catch (error) {
      LogUtil.warn('clearUp ', kind, ' ', (error as Error)?.message)
    }
}
