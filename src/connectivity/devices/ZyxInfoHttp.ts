import { LogUtil } from '../../core/log/LogUtil'
import type { Params } from '../device'
import { ThingHttp } from './ThingHttp'

async function merge(deviceid: string, tags: Params): Promise<boolean> {
  const reply = await ThingHttp.mergeTags({ deviceid }, tags)
  if (reply?.error !== 0) LogUtil.info('ZyxInfoHttp ', deviceid, ' ', reply?.error)
  return reply?.error === 0
}

/** Writes tags that a settings page keeps with its device; the caller's copy follows when this answers true. */
export const ZyxInfoHttp = {
  tagsSuffixHttp: ({ key, value, deviceid }: { key: string; value: unknown; deviceid: string }): Promise<boolean> =>
    merge(deviceid, { [key]: value }),
  /** An item is deleted by the whole new value of its tag. */
  deleteZyxInfoItem: (item: { deviceid: string; tagsList: readonly { tagskey: string; tagsval: unknown }[] }) =>
    merge(item.deviceid, Object.fromEntries(item.tagsList.map(({ tagskey, tagsval }) => [tagskey, tagsval]))),
}
