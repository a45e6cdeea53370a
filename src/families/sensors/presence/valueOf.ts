import { paramsOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { sendSetting } from '../../../things/settings/sendSetting'

/** A setting that is one number; `usual` until the sensor has reported it. */
export const valueOf = (thing: Thing, key: string, usual?: number) =>
  paramsOf<{ value: number | undefined }>(
    thing,
    [key],
    ({ params }) => ({ value: Number(params[key]) || usual }),
    ({ value }) => ({ [key]: value }),
    { send: (now, params) => sendSetting(now, params, { isQuiet: true }) },
  )
