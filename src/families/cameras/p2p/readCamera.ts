/*
 * Gathers what a `P2pSession` needs to know about a camera, read afresh at each call.
 */
import { homepage } from '../../../things/model/homepage'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { CameraSource } from './P2pSession'
import { IOT_CAMERA_PROTOCOL } from './protocol'

/** Returns the camera's current data for `P2pSession`. */
export function readCamera(opened: Thing): CameraSource {
  const thing = toCurrent(opened)
  const protocol = stateOf(thing, IOT_CAMERA_PROTOCOL)
  // Without protocol state the link is absent, which `reconnect` treats as not connectable, and
  // sharpness falls back to 0, `NORMAL`.
  return { link: protocol?.link, isOnline: thing.online, sharpness: protocol?.sharpness ?? 0, readAnew: homepage }
}
