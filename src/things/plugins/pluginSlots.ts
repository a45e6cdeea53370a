import { accountRequests } from './requests/account'
import { cloudRequests } from './requests/cloud'
import { deviceRequests } from './requests/device'
import { firmwareRequests } from './requests/firmware'
import { groupRequests } from './requests/group'
import { iconRequests } from './requests/icons'

/** What the app itself serves; other modules add their own groups. */
export const pluginRequests = [
  deviceRequests,
  groupRequests,
  accountRequests,
  cloudRequests,
  firmwareRequests,
  iconRequests,
]
