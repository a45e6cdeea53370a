import { BASIC_W6_PROTOCOL } from '../../../families/switches/wallSwitch/protocol'
import { HBKN_M8_PROTOCOL, isSwitch } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { homeStore, ownHome } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'

export { isBridgeChild, isMeariCamera } from '../../../things/settings/kinds'

/** What decides which rows there are. */
export const isOwn = (thing: Thing): boolean => thing.belongToCurrentUser()
export const isHomeOwner = (): boolean => homeStore.currentHome.familyType === ownHome
export const isDevice = ({ groupThing }: Thing): boolean => !groupThing
/** What drives a motor, or only measures, uses its channels together: nobody switches one of them alone. */
export const hasFreeChannels = (thing: Thing): boolean =>
  !stateOf(thing, BASIC_W6_PROTOCOL)?.isMotorMode() && (!stateOf(thing, HBKN_M8_PROTOCOL) || isSwitch(thing))
