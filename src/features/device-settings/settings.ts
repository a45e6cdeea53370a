import type { SettingItem } from '../../things/settings/SettingItem'
import { basicRows } from './rows/basic'
import { deviceRows } from './rows/device'
import { infoRows } from './rows/info'
import { shortCutRows } from './rows/shortCut'

/** What every device has, as far as it applies. */
export default [...basicRows, ...shortCutRows, ...deviceRows, ...infoRows] satisfies SettingItem[]
