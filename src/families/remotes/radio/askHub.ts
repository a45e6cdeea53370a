import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { findTransports, LAN as localNetwork, WebSocket } from '../../../connectivity/operator/transport'
import { sendByTransports } from '../../../connectivity/operator/sendByTransports'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import type { Result } from '../../../core/result'
import type { Thing } from '../../../things/model/Thing'

/** Ignores a sent command, so that it doesn't change the hub's known state. */
const customHandler = () => undefined

/**
 * Asks a hub to do something with one of its channels: over the local network by a path or, if the hub can't be reached
 * there, through the cloud by `cmd`. Of presses with the same `about`, such as the keys of one curtain, only the last one is
 * sent.
 */
export const askHub = (thing: Thing, rfChl: number, path: string, cmd: string, about: string): Promise<Result> =>
  sendByTransports(
    thing,
    { rfChl },
    { about },
    {
      findTransports: (hub) => findTransports([localNetwork, WebSocket], hub, path),
      send(transport, hub, params, press) {
        const asked = transport.sign === localNetwork ? params : { cmd, ...params }
        return OperatorUtils.sendBy(transport, hub, asked, { LAN: path, customHandler, press })
      },
      noTransport: WsErrors.ERROR_TIMOUT,
    },
  )
