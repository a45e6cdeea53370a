import type { WebrtcFetch } from '../../../connectivity/cameras/WebrtcFetch'
import { Viewer } from './Viewer'

const fullOptions = { hasMicrophone: true, isCounted: true, channel: 'data', canFetch: true }

/**
 * Connects to old phones that serve as cameras, and to cameras of a gateway. Also loads their recordings.
 */
export const phoneCameraViewer = new Viewer('phone camera', fullOptions)
/** Returns the connection of a camera's live page, over which other pages load recordings; undefined if it isn't open. */
export const findFetch = (deviceid: string): WebrtcFetch | undefined => {
  const { viewer } = phoneCameraViewer
  return viewer.deviceid === deviceid && viewer.dataChannel?.readyState === 'open' ? viewer.webrtcFetch : undefined
}
/** Connects to cameras behind a home hub. */
export const hubCameraViewer = new Viewer('hub camera', { ...fullOptions, isRewritten: true })
/** Connects to the camera in a tablet. */
export const tabletViewer = new Viewer('tablet', { hasMicrophone: true, channel: 'data', canFetch: true })
/** Connects calls to a tablet. */
export const callViewer = new Viewer('call', { hasMicrophone: true, channel: 'call', offers: 3 })
/** Connects the live page that a gateway opens for its cameras. */
export const gatewayViewer = new Viewer('gateway', {})
/** Creates the connection of a small picture on another page, without sound. */
export const createCardViewer = (): Viewer => new Viewer('card', { isCounted: true, channel: 'data' })
