import { MultiMEspTouchManager, WifiInfoModule } from '../../native/wifi'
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
