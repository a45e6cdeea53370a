/*
 * Builds rows of the "device" section: the LED count, a hub's alarm pages, the history and the
 * experimental radio settings. Whether a row appears depends on the device's type, on functions
 * its protocol offers and on whether the app has the page. Each table entry brings its condition
 * and its rendering together, and the two alarm rows get both from one factory.
 */
import { observer } from 'mobx-react-lite'
import { hasRoute } from '../../../core/registry'
import { toText } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { hasHistory, openHistory } from '../../../things/history/openHistory'
import { opens } from '../../../things/settings/rows'
import { canSettingDefine, showUpgradeDialog } from '../../../things/settings/security'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import {
  checkUIIDTemplate,
  DeviceFunctionCreator,
  FUNCTION_TYPE,
} from '../../../things/templates/DeviceFunctionCreator'
import { Row } from '../../../ui/page/Row'
import { _onPressICNumber } from '../lampBeads'

/**
 * These names serve twice: as keys in a type's settings, where the value is the route to open, and
 * as the choice between the two alarm rows.
 */
type SecurityRoute = 'intellSecuritySettingsScreen' | 'intellSecurityLogsScreen'

/**
 * Adds both keys as optional strings to the shared settings type, so that `settingTemplate[name]`
 * type-checks in `security`.
 */
declare module '../../../things/templates/template' {
  interface SettingTemplate extends Partial<Record<SecurityRoute, string>> {}
}

/** The row for the modes or the log of a hub's alarm. The hub's type names their pages. */
const security = (name: SecurityRoute): Pick<SettingItem, 'when' | 'Row'> => {
  const getRoute = (thing: Thing) => thing.template.settingTemplate[name]
  // Only the settings page can ask for an upgrade. The log opens whatever `canSettingDefine` says.
  const needsUpdate = (thing: Thing) =>
    name === 'intellSecuritySettingsScreen' && !canSettingDefine(thing) && !thing.protocol.isMiravoPro
  return {
    // A type that names no page gives an empty string here and so depends on that not being a
    // registered route. A row that passes has a route, which is what the `!` in its `onPress`
    // relies on.
    when: (thing) => hasRoute(getRoute(thing) ?? ''),
    Row: ({ name: label, thing, navigation }: SettingRowProps) => (
      <Row
        name={label}
        onPress={() => (needsUpdate(thing) ? showUpgradeDialog(thing) : navigation.push(getRoute(thing)!, { thing }))}
      />
    ),
  }
}

/** The number of LEDs on a strip. */
const LampBeadsRow = observer(function LampBeadsRow({ name, thing, navigation }: SettingRowProps) {
  return <Row name={name} value={toText(thing.protocol.icNumber)} onPress={() => _onPressICNumber(navigation, thing)} />
})

const { isSupportTurboMode, isSupportTurboModeWallPenetration, isSupportZigbeeMode } = DeviceFunctionCreator
/** What the page "LaboratoryScreen" can set. It is offered to devices that support one of these. */
const radioTests = [isSupportTurboMode, isSupportTurboModeWallPenetration, isSupportZigbeeMode]

/** A borrower sees the history only if the device's type allows it. */
function showsHistory(thing: Thing): boolean {
  // Only an explicit false from the protocol hides the history. A protocol without the function
  // leaves the decision to the checks that follow.
  if (!thing.template.settingTemplate.historyAbility || thing.protocol.supportOperateHistory?.() === false) return false
  // For a device shared by someone else, `hasHistory` alone isn't enough; its type must also have
  // the feature for sharing.
  return hasHistory(thing) && (!thing.sharedBy || checkUIIDTemplate(thing, FUNCTION_TYPE.OPREATION_HISTORY_FOR_SHARE))
}
const HistoryRow = ({ name, thing, navigation }: SettingRowProps) => (
  <Row name={name} onPress={() => openHistory(navigation, thing)} />
)

export const deviceRows: readonly SettingItem[] = [
  {
    section: 'device',
    label: 'TOTAL_LAMP_BEADS',
    // Tests whether the protocol can build the command, not whether a count is known, so the row
    // can appear before `icNumber` has a value.
    when: ({ protocol }) => typeof protocol.getICNumberParams === 'function',
    Row: LampBeadsRow,
  },
  { section: 'device', label: 'SECURITY_SETTINGS', ...security('intellSecuritySettingsScreen') },
  { section: 'device', label: 'SECURITY_LOGS', ...security('intellSecurityLogsScreen') },
  { section: 'device', label: 'OPERATE_HISTORY', when: showsHistory, Row: HistoryRow },
  {
    section: 'device',
    label: 'PILOT_FEATURES',
    // One supported test is enough. Groups are ruled out before the tests run.
    when: (thing) => !thing.groupThing && radioTests.some((test) => test(thing)),
    ...opens('LaboratoryScreen'),
  },
]
