import { type Call, type CloudFile, ok } from '../http/Api'

/** The other makers' clouds: each knows how its own devices stand. */
const partners: CloudFile = (api) => {
  const tellStates = ({ world, account, fields }: Call) => {
    const things = (JSON.parse(fields['deviceids']) as string[]).map((id) => world.findThing(id))
    const own = things.filter((thing) => thing !== undefined && world.mayUse(account, thing))
    return ok({
      devices: own.map((thing) => ({ deviceid: thing!.itemData['deviceid'], params: thing!.itemData['params'] })),
    })
  }
  api.on('GET', 'GET_THIRDPARTY_DEVICES_STATUS', tellStates)
  api.on('GET', 'QUERY_THURDPARTY_DEVICES_STATUS', tellStates)
}
export default partners
