import { useEffect } from 'react'
import { type Partner, ThirdPartyHttp } from '../../connectivity/partners/ThirdPartyHttp'
import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { isAwake } from '../../core/session/isAwake'
import { isBusy } from '../command/onItsWay'
import { findCurrent } from '../model/useCurrentThing'
import type { Thing } from '../model/Thing'

/** The partner's cloud knows how the device stands; what has changed here meanwhile is newer. */
async function ask(platform: Partner, thing: Thing): Promise<void> {
  const { deviceid } = thing
  const before = JSON.stringify(thing.unwatchedParams)
  const { error, data } = await ThirdPartyHttp.getThirdpartyDevicesStatus(platform, deviceid)
  const current = findCurrent(thing)
  if (error || !current || isBusy(current) || JSON.stringify(current.unwatchedParams) !== before) return
  const told = data?.devices?.find((device) => device.deviceid === deviceid)
  if (told) current.updateParams(told.params)
}

/** Asks when the device's page is opened, and when the device, the connection or the user comes back. Observers only. */
export function usePartnerState(platform: Partner, thing: Thing): void {
  const { deviceid, online } = thing
  const isBack = isAwake()
  useEffect(() => {
    if (!online || !isBack || thing.groupThing) return
    ask(platform, thing).catch((error: unknown) => LogUtil.info('partner state ', deviceid, ' ', nameFailure(error)))
    // oxlint-disable-next-line react/exhaustive-deps -- a reload of the home makes a new record of the same device
  }, [platform, deviceid, online, isBack])
}
