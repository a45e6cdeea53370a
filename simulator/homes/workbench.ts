import type { HomeFile } from '../createWorld'
import { workbench as climate } from '../devices/climate'
import { workbench as heating, workbenchGroups } from '../devices/heating'
import { demoAccount } from './demo'

/** Devices that few homes have side by side. Each family adds its own. */
const describe: HomeFile = () => [
  { name: 'Workbench', owner: demoAccount.email, things: [...climate, ...heating], groups: workbenchGroups },
]

export default describe
