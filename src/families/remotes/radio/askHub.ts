import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { findRoads, LAN as localNetwork, WebSocket } from '../../../connectivity/operator/road'
import { sendByRoads } from '../../../connectivity/operator/sendByRoads'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import type { Result } from '../../../core/result'
import type { Thing } from '../../../things/model/Thing'

/** Commands aren't kept as the hub's state. */
const customHandler = () => undefined

/**
 * Something that a hub does with one of its channels. On the local network the path says what; through the cloud, which
 * takes over when the hub isn't heard there, it has to be said in words. `about`: of what stands for the same, such as the
 * keys of one gate, only the last press goes out.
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
