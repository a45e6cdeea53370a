import type { SettingItem } from '../../things/settings/SettingItem'
import { delayRow } from './delays/row'
import { noticeRow } from './notices/row'
import { lockRow } from './lock/row'
import { inchingRows } from './inching/rows'
import { modeRows } from './modes/rows'
import { powerOnRows } from './powerOn/rows'
import { basicRows } from './rows/basic'
import { deviceRows } from './rows/device'
import { infoRows } from './rows/info'
import { shortCutRows } from './rows/shortCut'
import { pinRow } from './pin/row'
import { nearWifiRow, wifiRow } from './wifi/row'
import { zigbeeRow } from './zigbee/row'

/** The rows for all types of devices. Each decides by itself for which devices it is shown. */
export default [
  ...basicRows,
  ...shortCutRows,
  ...deviceRows,
  ...infoRows,
  lockRow,
  ...modeRows,
  ...powerOnRows,
  ...inchingRows,
  wifiRow,
  nearWifiRow,
  zigbeeRow,
  pinRow,
  delayRow,
  noticeRow,
] satisfies SettingItem[]
