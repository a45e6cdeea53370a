import type { Thing } from '../model/Thing'

/** Whether the device is behind a Matter bridge; then the bridge has its settings. */
export const isBridgeChild = ({ protocol, parentid }: Thing): boolean =>
  Boolean((protocol.parentid ?? parentid) && protocol.matterNodeId)
/** Whether this is a camera of a partner, which is reached through the partner's own cloud. */
export const isMeariCamera = ({ template }: Thing): boolean => template.cameraType === 'meari_device'
