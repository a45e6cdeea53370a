/*
 * Gathers the yes-or-no questions that row conditions ask, partly by passing on helpers from
 * elsewhere under one import path.
 */
import { homeStore, ownHome } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'

export { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
export { isBridgeChild, isMeariCamera } from '../../../things/settings/kinds'

/** What decides which rows there are. */
export { isOwners as isOwn } from '../../../things/settings/deviceRows'
/**
 * Concerns the home that is open now, not the device's owner.
 */
export const isHomeOwner = (): boolean => homeStore.currentHome.familyType === ownHome
export const isDevice = ({ groupThing }: Thing): boolean => !groupThing
