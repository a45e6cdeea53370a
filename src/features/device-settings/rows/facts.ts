import { HBKN_M8_PROTOCOL, isSwitch } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { homeStore, ownHome } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'

/** What decides which rows there are. */
export const isOwn = (thing: Thing): boolean => thing.belongToCurrentUser()
export const isHomeOwner = (): boolean => homeStore.currentHome.familyType === ownHome
/** Behind a Matter bridge, which answers for it. */
export const isBridgeChild = ({ protocol, parentid }: Thing): boolean =>
  Boolean((protocol['parentid'] ?? parentid) && protocol['matterNodeId'])
export const isDevice = ({ groupThing }: Thing): boolean => !groupThing
export const isMeariCamera = ({ template }: Thing): boolean => template.cameraType === 'meari_device'
/** What drives a motor, or only measures, uses its channels together: nobody switches one of them alone. */
export const hasFreeChannels = (thing: Thing): boolean =>
  !thing.protocol['isMotorMode']?.() && (!stateOf(thing, HBKN_M8_PROTOCOL) || isSwitch(thing))
