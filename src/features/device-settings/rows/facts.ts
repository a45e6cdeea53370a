import { homeStore, ownHome } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'

/** What decides which rows there are. */
export const isOwn = (thing: Thing): boolean => thing.belongToCurrentUser()
export const isHomeOwner = (): boolean => homeStore.currentHome.familyType === ownHome
/** Behind a Matter bridge, which answers for it. */
export const isBridgeChild = ({ protocol, parentid }: Thing): boolean =>
  Boolean((protocol['parentid'] ?? parentid) && protocol['matterNodeId'])
export const isDevice = ({ groupThing }: Thing): boolean => !groupThing
export const isMeariCamera = ({ template }: Thing): boolean => template.cameraType === 'meari_device'
