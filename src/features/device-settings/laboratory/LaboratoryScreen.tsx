/*
 * Offers radio settings that take effect without a save button. The turbo modes come from a table,
 * filtered by what the device supports, and a toggle sends its param at once. The toggles show
 * what the device has reported and keep no state of their own. The Zigbee role is only displayed
 * here, and pressing its row opens the page that changes it.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { findZigbeeRole } from './zigbeeRoles'

/** Settings with which the radio reaches further. */
const turbo = [
  {
    param: 'turboMode',
    isOffered: DeviceFunctionCreator.isSupportTurboMode,
    name: 'TURBO_MODE',
    note: 'TURBO_MODE_DESC',
  },
  {
    param: 'wallPenetration',
    isOffered: DeviceFunctionCreator.isSupportTurboModeWallPenetration,
    name: 'TURBO_MODE_WALLS',
    note: 'TURBO_MODE_WALL_PENETRATION_DESC',
  },
] as const

/** Experimental settings for the radio of hubs and panels. */
export default observer(function LaboratoryScreen({ navigation, route }: ScreenProps<'LaboratoryScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  // Returns a handler for one param. The name becomes the key of the command: turning on
  // `turboMode` sends `{ turboMode: true }`.
  const createToggle = (param: string) => (isOn: boolean) => sendSetting(thing, { [param]: isOn }, quietOptions)
  // `isOffered` is called as a plain function, detached from `DeviceFunctionCreator`, so it can't
  // rely on `this`. The `param` of a mode that remains serves as React key, reported field and
  // sent field alike, so it must match the device's own name. A param that was never reported
  // shows as off.
  const modes = turbo.filter(({ isOffered }) => isOffered(thing))
  return (
    <Page navigation={navigation} title={I18n.t('PILOT_FEATURES')}>
      <Group>
        {modes.map(({ param, name, note }) => (
          <Row
            key={param}
            name={I18n.t(name)}
            description={I18n.t(note)}
            on={Boolean(thing.protocol.getReported(param))}
            onToggle={createToggle(param)}
          />
        ))}
        {DeviceFunctionCreator.isSupportZigbeeMode(thing) && (
          <Row
            name={I18n.t('ZIGBEE_MODE_SWITCH')}
            value={I18n.t(findZigbeeRole(thing).name)}
            onPress={() => navigation.push('ZigbeeModeScreen', { thing })}
          />
        )}
      </Group>
    </Page>
  )
})
