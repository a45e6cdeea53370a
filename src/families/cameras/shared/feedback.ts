import type { Thing } from '../../../things/model/Thing'

/** The route of the page with the feedback form. */
export const feedbackPage = 'NewFeedBackScreen'
/** Describes a device for the feedback form, which opens with this device chosen. */
export const describeForFeedback = ({ name, deviceid, uiid, fwVersion }: Thing) => ({
  name,
  serverThing: { deviceid, uiid, fwVersion },
})
