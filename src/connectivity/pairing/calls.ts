import { CustomCameraModule } from '../../native/cameras'
import { MultiMEspTouchManager, WifiInfoModule } from '../../native/wifi'
import { Mearikit } from '../cameras/Mearikit'
import { YkInfraredReactModule } from '../../native/infrared'
import { answerOf } from '../../native/registry'
import { switchedOn } from './switchedOn'

/** The phone sends out the home Wi-Fi no more: to one device, and to many. */
export function endCall(): void {
  WifiInfoModule.stopSingleEspTouch()
  switchedOn.forget('call')
}
export function endCallToMany(): void {
  MultiMEspTouchManager.stopEspTouch(() => undefined)
  switchedOn.forget('callToMany')
}
/** The same to cameras: by sound, and by a partner's kit. */
export function endSound(): void {
  CustomCameraModule.voiceSearchStop()
  switchedOn.forget('sound')
}
export function endCameraSearch(): void {
  Mearikit.stopSearchCamera()
  switchedOn.forget('cameraSearch')
}
export function endBlasterCall(): void {
  void answerOf((callback) => YkInfraredReactModule.stopConfig(callback)).catch(() => undefined) // older kits end by themselves
  switchedOn.forget('blasterCall')
}
