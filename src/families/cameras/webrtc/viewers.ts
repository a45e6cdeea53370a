import type { WebrtcFetch } from '../../../connectivity/cameras/WebrtcFetch'
import { Viewer } from './Viewer'

const fullOptions = { hasMicrophone: true, isCounted: true, channel: 'data', canFetch: true }

/**
 * For old phones that serve as cameras, and for cameras of a gateway. Recordings are loaded over this connection, too.
 */
export const phoneCameraViewer = new Viewer('phone camera', fullOptions)
/** The connection of a camera's live page, over which other pages load recordings. Undefined if it isn't open. */
export const findFetch = (deviceid: string): WebrtcFetch | undefined => {
  const { viewer } = phoneCameraViewer
  return viewer.deviceid === deviceid && viewer.dataChannel?.readyState === 'open' ? viewer.webrtcFetch : undefined
}
/** For cameras behind a home hub. */
export const hubCameraViewer = new Viewer('hub camera', { ...fullOptions, isRewritten: true })
/** For the camera in a tablet. */
export const tabletViewer = new Viewer('tablet', { hasMicrophone: true, channel: 'data', canFetch: true })
/** For calls to a tablet. */
export const callViewer = new Viewer('call', { hasMicrophone: true, channel: 'call', offers: 3 })
/** For the live page that a gateway opens for its cameras. */
export const gatewayViewer = new Viewer('gateway', {})
/** For small pictures on other pages. Each has its own connection, without sound. */
export const createCardViewer = (): Viewer => new Viewer('card', { isCounted: true, channel: 'data' })
