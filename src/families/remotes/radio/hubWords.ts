import { I18n } from '../../../core/texts/I18n'
import { RfBridgeRemoteUtil } from '../../../things/model/RfBridgeRemoteUtil'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { DOORBELL_GATEWAY_PROTOCOL } from './protocol'

/** Whether a doorbell gateway is armed: only then does it start scenes. */
export const isArmed = (thing: Thing): boolean => stateOf(thing, DOORBELL_GATEWAY_PROTOCOL)?.setState === 'arm'

/** Describes a radio hub on its page and in lists: "Armed · Remotes: 3". */
export function describeHub(thing: Thing): string {
  const armed = stateOf(thing, DOORBELL_GATEWAY_PROTOCOL) && I18n.t(isArmed(thing) ? 'RF_ARMED' : 'RF_NOT_ARMED')
  const count = I18n.t('REMOTES_COUNT', { count: RfBridgeRemoteUtil.getHubsRemoteInfo(thing).length })
  return [armed, count].filter(Boolean).join(' · ')
}
