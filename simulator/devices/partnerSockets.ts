import { getPartners } from '../cloud/partners'
import type { DeviceFile } from '../createWorld'
import type { Params } from '../world/types'

/** "on" or "off" in the form of the partner's cloud. */
const toSwitchState = (value: string): Params => ({ switch: { switch: { value } } })

/** A partner's socket: only the partner's cloud knows its state. It accepts commands while the account is linked. */
const file: DeviceFile = {
  behaviours: [
    {
      uiid: 187,
      update({ commands = [] }, thing, world) {
        const { smartthings } = getPartners(world).links.get(thing.itemData['apikey']) ?? {}
        if (!smartthings || smartthings['isExpired']) return { error: 401 }
        for (const { command } of commands as Params[]) thing.own = toSwitchState(command)
        return {}
      },
    },
  ],
  showroom: { things: [{ name: 'Relayed socket', uiid: 187, room: 'Partners', params: toSwitchState('off') }] },
}
export default file
