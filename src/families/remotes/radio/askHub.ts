import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { findRoads, LAN as localNetwork, WebSocket } from '../../../connectivity/operator/road'
import { sendByRoads } from '../../../connectivity/operator/sendByRoads'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import type { Result } from '../../../core/result'
import type { Thing } from '../../../things/model/Thing'

/** Commands aren't kept as the hub's state. */
const customHandler = () => undefined

/**
 * Asks a hub to do something with one of its channels: over the local network by a path or, if the hub can't be reached
 * there, through the cloud by `cmd`. Of presses with the same `about`, such as the keys of one gate, only the last one is
 * sent.
 */
export const askHub = (thing: Thing, rfChl: number, path: string, cmd: string, about: string): Promise<Result> =>
  sendByRoads(
    thing,
    { rfChl },
    { about },
    {
      findRoads: (hub) => findRoads([localNetwork, WebSocket], hub, path),
      send(road, hub, params, press) {
        const asked = road.sign === localNetwork ? params : { cmd, ...params }
        return OperatorUtils.sendBy(road, hub, asked, { LAN: path, customHandler, press })
      },
      noRoad: WsErrors.ERROR_TIMOUT,
    },
  )
