import { ThirdPartyDeviceApi } from '../../../connectivity/devices/ThirdPartyDeviceApi'
import { type Due, due } from '../../../core/due/due'

type Countdown = Parameters<typeof ThirdPartyDeviceApi.sendDelaySettingToServer>[0]

declare module '../../../core/due/due' {
  interface DueKinds {
    /** A countdown that was set over Bluetooth and isn't in the cloud's list yet. */
    countdown: Countdown
  }
}

const week = 7 * 24 * 3600_000
const addToCloud = async (record: Countdown): Promise<boolean> =>
  (await ThirdPartyDeviceApi.sendDelaySettingToServer(record)).error === 0
/** Whether the cloud's list has an entry already: an earlier request may have arrived although its answer was lost. */
async function isInCloud({ deviceid, opsTime }: Countdown): Promise<boolean> {
  const newest = { deviceid, num: 1, from: opsTime + 1 }
  const { error, data } = await ThirdPartyDeviceApi.getDelaySettingRecord(newest)
  if (error !== 0) throw { error }
  return data?.histories?.[0]?.['opsTime'] === opsTime
}

/** Adds a countdown to the cloud's list. If the phone is offline, that happens with its next connection. */
export const saveCountdown = (record: Countdown): Promise<unknown> =>
  due.run('countdown', `${record.deviceid} ${record.opsTime}`, record, () => addToCloud(record)).catch(() => undefined) // it stays due
const finish = async ({ detail }: Due<'countdown'>): Promise<boolean> => (await isInCloud(detail)) || addToCloud(detail)
/** Adds countdowns that couldn't be added earlier. Returns a function that stops this. */
export const followCountdowns = (): (() => void) =>
  due.follow('countdown', {
    finish,
    late: async (entry) => Date.now() - entry.at > week || finish(entry), // an entry in a list switches nothing
  })
