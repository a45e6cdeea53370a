import type { Thing } from '../model/Thing'

/** Whether the device is behind a Matter bridge; then the bridge has its settings. */
export const isBridgeChild = ({ protocol, parentid }: Thing): boolean =>
  Boolean((protocol.parentid ?? parentid) && protocol.matterNodeId)
export const isMeariCamera = ({ template }: Thing): boolean => template.cameraType === 'meari_device'
