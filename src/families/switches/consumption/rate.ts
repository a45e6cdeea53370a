import { useEffect, useState } from 'react'
import { LogUtil } from '../../../core/log/LogUtil'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { changeRecord } from '../../../things/changes/changeRecord'
import { putTags } from '../../../things/changes/changeTag'
import { readItem } from '../../../things/changes/readItem'
import type { Thing } from '../../../things/model/Thing'

/** The key under which earlier versions stored the price of a kWh on the phone. */
const getKey = ({ deviceid }: Thing): string => `${deviceid}_rate`
const toPrice = (value: unknown): number | undefined => {
  const price = Number(value ?? '')
  return Number.isFinite(price) && price > 0 ? price : undefined
}

/** The price of a kWh for a device. Only observers are rendered again when it changes. */
export function useRate(thing: Thing): number | undefined {
  const [stored, setStored] = useState<number>()
  const key = getKey(thing)
  useEffect(() => {
    let isOpen = true
    void DataStorageUtils.get(key).then((value) => isOpen && setStored(toPrice(value)))
    return () => void (isOpen = false)
  }, [key])
  return toPrice(thing.tags.rate) ?? stored
}

/** The cost of some kWh, or "--" without a price. */
export const getPayable = (rate: number | undefined, kwh: number): string =>
  rate === undefined ? '--' : (rate * kwh).toFixed(2)

/** Moves a price that is stored only on this phone to the device's tags. */
export async function uploadRate(thing: Thing): Promise<void> {
  try {
    const rate = toPrice(await DataStorageUtils.get(getKey(thing)))
    if (rate === undefined || toPrice(thing.tags.rate) !== undefined) return
    const { record } = await changeRecord({
      key: `rate of ${thing.deviceid}`,
      read: async () => toPrice((await readItem(thing, 'tags.rate'))['tags'].rate),
      change: (price) => (price === undefined ? rate : undefined), // another phone may have set it since the home was loaded
      write: (next) => putTags(thing, { rate: next }),
    })
    if (record !== undefined) thing.tags.setRate(record)
  } catch (error) {
    LogUtil.error('price ', (error as Error).message)
  }
}
