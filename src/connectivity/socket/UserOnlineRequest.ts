import { getThirdPartConfig } from '../../core/config/connectivity'
import { createNonce, createTs } from '../../core/util/identifiers'
import { phone } from '../../native/phone'
import { getHttpContext } from '../http/context'
import { WsRequest } from './requests'
import { onlineTimeout, protocolVersion } from './WsConfig'

/** The first message on each connection: it signs the user in. */
export class UserOnlineRequest extends WsRequest {
  constructor(at: string, apikey: string) {
    super(
      {
        at,
        apikey,
        action: 'userOnline',
        ts: createTs(),
        version: protocolVersion,
        imei: getHttpContext().uniqueId,
        model: `${phone.model}_${phone.hardwareId}`,
        os: phone.os,
        romVersion: phone.systemVersion,
        appid: getThirdPartConfig().appid,
        nonce: createNonce(),
        appVersion: phone.appVersion,
      },
      onlineTimeout,
    )
  }
}
