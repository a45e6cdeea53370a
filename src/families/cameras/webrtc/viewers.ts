import type { WebrtcFetch } from '../../../connectivity/cameras/WebrtcFetch'
import { Viewer } from './Viewer'

const full = { hasMicrophone: true, isCounted: true, channel: 'data', canFetch: true }

/** Of phones that serve as cameras, and of cameras behind a gateway. Pages above the live one fetch recordings by it. */
export const phoneCameraViewer = new Viewer('phone camera', full)
/** What a phone camera can be asked while its live page lies below; nothing when that shows another one, or none. */
export const findFetch = (deviceid: string): WebrtcFetch | undefined => {
  const { viewer } = phoneCameraViewer
  return viewer.deviceid === deviceid && viewer.dataChannel?.readyState === 'open' ? viewer.webrtcFetch : undefined
}
/** Of cameras behind a home hub. */
export const hubCameraViewer = new Viewer('hub camera', { ...full, isRewritten: true })
/** Of the camera in a tablet. */
export const tabletViewer = new Viewer('tablet', { hasMicrophone: true, channel: 'data', canFetch: true })
/** A call to a tablet. */
export const callViewer = new Viewer('call', { hasMicrophone: true, channel: 'call', offers: 3 })
/** A gateway's own live view. */
export const gatewayViewer = new Viewer('gateway', {})
/** Small pictures among other things, each with a viewing of its own, without sound. */
export const createCardViewer = (): Viewer => new Viewer('card', { isCounted: true, channel: 'data' })
