import type { Thing } from '../../../things/model/Thing'

/** The page with the feedback form. */
export const feedback = 'NewFeedBackScreen'
/** Describes a device for the feedback form, which opens with this device chosen. */
export const describeForFeedback = ({ name, deviceid, uiid, fwVersion }: Thing) => ({
  name,
  serverThing: { deviceid, uiid, fwVersion },
})
