import type { Thing } from '../../../things/model/Thing'

export const feedback = 'NewFeedBackScreen'
/** The feedback form starts with this device. */
export const describeForFeedback = ({ name, deviceid, uiid, fwVersion }: Thing) => ({
  name,
  serverThing: { deviceid, uiid, fwVersion },
})
