import { useEffect } from 'react'
import { type Partner, ThirdPartyHttp } from '../../connectivity/partners/ThirdPartyHttp'
import { nameFailure } from '../../core/errors/nameFailure'
import { LogUtil } from '../../core/log/LogUtil'
import { getReturnCount } from '../../core/session/returnCount'
import { isBusy } from '../command/onItsWay'
import { findCurrent } from '../model/useCurrentThing'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { recentReports } from '../protocol/recentReports'

/** Reads the state from the partner's cloud. The answer is dropped if a command or a report has changed it meanwhile. */
async function refresh(platform: Partner, thing: Thing): Promise<void> {
  const { deviceid } = thing
  const asked = recentReports.newest
  const { error, data } = await ThirdPartyHttp.getThirdpartyDevicesStatus(platform, deviceid)
  const current = findCurrent(thing)
  if (error || !current || isBusy(current) || recentReports.since(deviceid, asked).length) return
  const reported = data?.devices?.find((device) => device.deviceid === deviceid)
  if (reported) current.updateParams(reported.params)
}

/**
 * Reads a device's state from its partner's cloud when its page opens, the device or the network is back, the app is opened
 * again, or the home has loaded again, whose record may be older. Use it in observers only.
 */
export function usePartnerState(platform: Partner, thing: Thing): void {
  const { deviceid, online } = thing
  const isBack = getReturnCount()
  const { thingsList } = ThingsStore
  useEffect(() => {
    if (!online || !isBack || thing.groupThing) return
    refresh(platform, thing).catch((error: unknown) =>
      LogUtil.info('partner state ', deviceid, ' ', nameFailure(error)),
    )
    // oxlint-disable-next-line react/exhaustive-deps -- a reload of the home makes a new record of the same device
  }, [platform, deviceid, online, isBack, thingsList])
}
