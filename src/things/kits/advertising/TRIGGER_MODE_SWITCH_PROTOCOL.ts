import { toList, toText } from '../../../core/util/outside'
import type { UpdatesItself } from '../../protocol/abilities'
import { reported, reportedNumber, reportedRecord, type Unread } from '../../protocol/PROTOCOL'
import { ADVERTISING_SWITCH_PROTOCOL } from './ADVERTISING_SWITCH_PROTOCOL'

type Upgrade = NonNullable<UpdatesItself['autoUpgrade']>
/** Leaves out what can't be read: pages then show its default. */
function readUpgrade({ enable, range, ...more }: Unread): Upgrade {
  const [from, to] = toList(range).map(toText)
  const read = { ...(enable !== undefined && { enable: Boolean(enable) }), ...(from && to && { range: [from, to] }) }
  return { ...more, ...read } as Upgrade
}

/** Switches that learn remotes. */
export class REMOTE_LEARNING_SWITCH_PROTOCOL extends ADVERTISING_SWITCH_PROTOCOL implements UpdatesItself {
  @reported accessor offBrightness: unknown = undefined
  @reported accessor backlight: unknown = undefined
  @reportedRecord(readUpgrade) accessor autoUpgrade: UpdatesItself['autoUpgrade']
}

/** The same with an input for a wired switch: its type can be set, and it can be separated from the relay. */
export class TRIGGER_MODE_SWITCH_PROTOCOL extends REMOTE_LEARNING_SWITCH_PROTOCOL {
  @reportedNumber accessor relaySeparation: number | undefined
  @reportedNumber accessor swMode: number | undefined
  @reported accessor swCtrlReverse: unknown = undefined
  @reported accessor onlineWhenLightOff: unknown = undefined
}
