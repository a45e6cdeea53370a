import { paramsOf } from '../../../things/changes/ofThing'
import type { Thing } from '../../../things/model/Thing'
import { sendSetting } from '../../../things/settings/sendSetting'

/** Reads and changes a sensor's setting that is a single number. It is `defaultValue` until the sensor has reported it. */
export const valueOf = (thing: Thing, key: string, defaultValue?: number) =>
  paramsOf<{ value: number | undefined }>(
    thing,
    [key],
    ({ params }) => ({ value: Number(params[key]) || defaultValue }),
    ({ value }) => ({ [key]: value }),
    { send: (now, params) => sendSetting(now, params, { isQuiet: true }) },
  )
