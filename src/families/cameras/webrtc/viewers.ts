import type { WebrtcFetch } from '../../../connectivity/cameras/WebrtcFetch'
import { Viewer } from './Viewer'

const full = { hasMicrophone: true, isCounted: true, channel: 'data', canFetch: true }

/**
 * For old phones that serve as cameras, and for cameras of a gateway. Recordings are loaded over this connection, too.
 */
export const phoneCameraViewer = new Viewer('phone camera', full)
/** The data channel of an old phone's live page, for pages above it. Nothing if that page shows another camera. */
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
/** Small pictures on other pages, each with its own connection and without sound. */
export const createCardViewer = (): Viewer => new Viewer('card', { isCounted: true, channel: 'data' })
