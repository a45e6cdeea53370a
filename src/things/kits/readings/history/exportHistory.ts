import { readWhole } from '../../../../connectivity/http/failure'
import { attempt } from '../../../../core/launch/attempt'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { isRecord, toText } from '../../../../core/util/outside'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { json2Excel } from '../../../history/json2Excel'
import { OpenSysShare } from '../../../history/OpenSysShare'
import { temperatureSign } from '../format'
import { changeToTemperatureF } from './axes'
import { getDeViceTempAndHum, type RawReading } from './readHistory'

/** A row of the exported table, by column. */
type Row = Record<string, number | string>

const toRow =
  (isFahrenheit: boolean) =>
  ({ date, time, temperature = '', humidity = '' }: Partial<RawReading>): Row => ({
    date: toText(date).replaceAll('/', '.'),
    time: toText(time),
    [`temperature ${temperatureSign(isFahrenheit)}`]:
      (isFahrenheit ? changeToTemperatureF(temperature) : null) ?? temperature,
    'humidity %RH': humidity,
  })

/** "History_2024-05-01_0005-2024-05-02_1345". Other signs are dropped, as the cloud's text could name another folder. */
export function nameFile(rows: readonly Row[]): string {
  const [first, last] = [rows[0], rows.at(-1)]
  if (!first || !last) return 'History'
  const writeMoment = ({ date, time }: Row) => `${String(date).replaceAll('.', '-')}_${time}`
  return `History_${writeMoment(first)}-${writeMoment(last)}`.replace(/[^\w.-]/g, '')
}

/** Devices whose readings are being read. */
const preparing = new Set<string>()

/**
 * Writes readings into a table and hands it to another app, or says that they couldn't be read. A second press while they are
 * being read makes no second file.
 */
export async function shareReadings(deviceid: string, read: () => Promise<Row[] | undefined>): Promise<void> {
  const { userId } = currentUserStore
  toast('CHART_DOWNLOAD_TIPS')
  if (preparing.has(deviceid)) return
  preparing.add(deviceid)
  const rows = await attempt('readings', read).finally(() => preparing.delete(deviceid))
  if (userId !== currentUserStore.userId) return
  const path = rows && (await json2Excel(rows, nameFile(rows)))
  if (path) await OpenSysShare({ url: `file://${path}` })
  else toast('OPERATE_FAIL')
}

/** Exports all readings of a device as a table. */
export const exportHistory = (deviceid: string, isFahrenheit: boolean): Promise<void> =>
  shareReadings(deviceid, async () => {
    const answer = await getDeViceTempAndHum({ deviceid, format: 'origin' })
    if (!answer) return undefined
    const { originalTempHumHistory: list } = readWhole(answer, (data) => Array.isArray(data.originalTempHumHistory))
    return list!.filter(isRecord).map(toRow(isFahrenheit))
  })
