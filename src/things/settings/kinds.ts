import type { Thing } from '../model/Thing'

/** Behind a Matter bridge, which answers for it. */
export const isBridgeChild = ({ protocol, parentid }: Thing): boolean =>
  Boolean((protocol.parentid ?? parentid) && protocol.matterNodeId)
export const isMeariCamera = ({ template }: Thing): boolean => template.cameraType === 'meari_device'
