import { type Call, type CloudFile, ok, refuse } from '../http/Api'
import type { Params } from '../world/types'

/** Devices in the user's account at a partner: two can be added, one is added already, one is of an unknown kind. */
export const getOffers = (thirdparty: string): Params[] => [
  { name: 'Pool pump', uiid: 9001, UIState: 3 },
  { name: thirdparty === 'midea' ? 'Loft cooler' : 'Loft light', uiid: 1, UIState: 1, id: `${thirdparty}-1` },
  { name: 'Desk lamp', uiid: 1, UIState: 2 },
  { name: thirdparty === 'midea' ? 'Studio cooler' : 'Studio light', uiid: 1, UIState: 1, id: `${thirdparty}-2` },
]

/** Adds devices of a partner to the user's current home. */
function addDevices({ world, account }: Call, devices: Params[]): Params[] {
  const home = world.findHome(account, account.currentFamilyId!)!
  return devices.map(({ name, uiid }) => world.addThing(home, { name, uiid }).itemData)
}

/** Answers requests for the devices in a partner's account, and adds them to the home. */
const partnerDevices: CloudFile = (api) => {
  const list = ({ world, account, fields }: Call) => {
    const isThere = (name: string) =>
      world.things.some((thing) => thing.itemData['name'] === name && world.mayUse(account, thing))
    return getOffers(fields['thirdparty']).map((offer) => ({
      ...offer,
      ...(offer['UIState'] === 1 && isThere(offer['name']) && { UIState: 2 }),
    }))
  }
  // Lists the devices in the user’s account at a partner. Some partners have the path with “_NEW”.
  api.on('GET', 'THIRDPARTY_DEVICES', (call) => ok({ devices: list(call) }))
  api.on('GET', 'THIRDPARTY_DEVICES_NEW', (call) => ok(list(call)))
  api.on('POST', 'THIRDPARTY_ADD_DEVICES', (call) => {
    addDevices(call, call.fields['partnerDevice'] as Params[])
    return ok({})
  })
  // Adds a device that only listens to Bluetooth, or several devices of a partner.
  api.on('POST', 'BLE_REMOTE', (call) => {
    const { type, partnerDevice } = call.fields as { type: number; partnerDevice: Params | Params[] }
    if (Array.isArray(partnerDevice)) {
      addDevices(call, partnerDevice)
      return ok({})
    }
    const { name, addr } = partnerDevice
    if (!name || !/^[\da-f]{8}$/i.test(addr)) return refuse(400, 'no address')
    const home = call.world.findHome(call.account, call.account.currentFamilyId!)!
    const { itemData } = call.world.addThing(home, { name, uiid: type, online: false, params: { addr } })
    return ok({ itemData })
  })
}
export default partnerDevices
