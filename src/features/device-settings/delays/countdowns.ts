import { ThirdPartyDeviceApi } from '../../../connectivity/devices/ThirdPartyDeviceApi'
import { due } from '../../../core/due/due'

type Countdown = Parameters<typeof ThirdPartyDeviceApi.sendDelaySettingToServer>[0]

declare module '../../../core/due/due' {
  interface DueKinds {
    /** A countdown that a device has taken over Bluetooth, and the cloud hasn't heard of. */
    countdown: Countdown
  }
}

const week = 7 * 24 * 3600_000
const tellCloud = async (record: Countdown): Promise<boolean> =>
  (await ThirdPartyDeviceApi.sendDelaySettingToServer(record)).error === 0

/** Bluetooth is what people use without the internet: the list gets it as soon as there is some. */
export const keepCountdown = (record: Countdown): Promise<unknown> =>
  due
    .during('countdown', `${record.deviceid} ${record.opsTime}`, record, () => tellCloud(record))
    .catch(() => undefined) // it stays due
export const followCountdowns = (): (() => void) =>
  due.follow('countdown', { finish: ({ detail }) => tellCloud(detail), longest: week })
