import type { Thing } from '../../../things/model/Thing'

export const feedback = 'NewFeedBackScreen'
/** The form begins with the device that it is about. */
export const describeForFeedback = ({ name, deviceid, uiid, fwVersion }: Thing) => ({
  name,
  serverThing: { deviceid, uiid, fwVersion },
})
