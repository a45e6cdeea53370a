import type { HomeFile } from '../createWorld'
import { workbench as air, workbenchGroups as airGroups } from '../devices/air'
import { workbench as cameras } from '../devices/cameras'
import { workbench as climate } from '../devices/climate'
import { workbench as fans } from '../devices/fans'
import { workbench as heating, workbenchGroups } from '../devices/heating'
import { workbench as motors, workbenchGroups as motorGroups } from '../devices/motors'
import { workbench as remotes } from '../devices/remotes'
import { demoAccount } from './demo'

/** Devices that few homes have side by side. Each family adds its own. */
const describe: HomeFile = () => [
  {
    name: 'Workbench',
    owner: demoAccount.email,
    things: [...climate, ...heating, ...air, ...fans, ...motors, ...remotes, ...cameras],
    groups: [...workbenchGroups, ...airGroups, ...motorGroups],
  },
]

export default describe
