import { toList, toText } from '../../../core/util/outside'
import type { UpdatesItself } from '../../protocol/abilities'
import { reported, reportedNumber, reportedRecord, type Unread } from '../../protocol/PROTOCOL'
import { ADVERTISING_SWITCH_PROTOCOL } from './ADVERTISING_SWITCH_PROTOCOL'

type Upgrade = NonNullable<UpdatesItself['autoUpgrade']>
/** Reads the setting for automatic updates. Leaves out invalid values: pages then show their defaults. */
function readUpgrade({ enable, range, ...more }: Unread): Upgrade {
  const [from, to] = toList(range).map(toText)
  const read = { ...(enable !== undefined && { enable: Boolean(enable) }), ...(from && to && { range: [from, to] }) }
  return { ...more, ...read } as Upgrade
}

/** Switches that learn remotes. */
export class REMOTE_LEARNING_SWITCH_PROTOCOL extends ADVERTISING_SWITCH_PROTOCOL implements UpdatesItself {
  @reported accessor offBrightness: unknown = undefined
  /** The setting of the indicator's light. No page uses it. */
  @reported accessor backlight: unknown = undefined
  @reportedRecord(readUpgrade) accessor autoUpgrade: UpdatesItself['autoUpgrade']
}

/** Switches that learn remotes and have an input for a wired switch, whose type and effect on the relay can be set. */
export class TRIGGER_MODE_SWITCH_PROTOCOL extends REMOTE_LEARNING_SWITCH_PROTOCOL {
  /** 1 if the wired switch doesn't drive the relay, and only starts scenes. */
  @reportedNumber accessor relaySeparation: number | undefined
  /** How the wired switch drives the relay: an `id` in `triggerModes`. */
  @reportedNumber accessor swMode: number | undefined
  /** Whether the wired switch works the other way round. No page uses it. */
  @reported accessor swCtrlReverse: unknown = undefined
  /** Whether the device stays online while its light is off. No page uses it. */
  @reported accessor onlineWhenLightOff: unknown = undefined
}
