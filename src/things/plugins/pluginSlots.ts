import { accountRequests } from './requests/account'
import { cloudRequests } from './requests/cloud'
import { deviceRequests } from './requests/device'
import { firmwareRequests } from './requests/firmware'
import { groupRequests } from './requests/group'
import { iconRequests } from './requests/icons'

/** The functions of this folder that answer plug-ins' requests. Other modules add their own. */
export const pluginRequests = [
  deviceRequests,
  groupRequests,
  accountRequests,
  cloudRequests,
  firmwareRequests,
  iconRequests,
]
