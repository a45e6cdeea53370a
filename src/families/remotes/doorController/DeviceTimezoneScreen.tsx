/*
 * Shows the zone as text and, for a zone with a rule for the start of summer time, a switch for
 * it. Both come from what the device has reported, and the switch sends `dstEnabled` alone.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toRecord } from '../../../core/util/outside'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { useZoneText } from './useZoneText'

/** Shows the device's time zone, and sets whether it has summer time. */
export default observer(function DeviceTimezoneScreen(props: ScreenProps<'DeviceTimezoneScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const zone = useZoneText(thing)
  // The start rule serves only as a sign that the zone has summer time; without it the switch is
  // left out.
  const { dstStartRule } = toRecord(thing.protocol.getReported('tzInfo'))
  const toggleSummerTime = (dstEnabled: boolean) =>
    sendSetting(thing, { dstEnabled }, { ...quietOptions, vibrates: true })
  // An empty zone text also counts as unknown here, whereas the title falls back only if the route
  // gives none.
  return (
    <Page navigation={navigation} title={route.params.title ?? I18n.t('DEVICE_TIME_ZONE')}>
      <Group>
        <Row name={I18n.t('DEVICE_TIME_ZONE')} value={zone || I18n.t('TIME_ZONE_UNKNOWN')} />
        {Boolean(dstStartRule) && (
          <Row
            name={I18n.t('STANDARD_TIME_TO_DST')}
            on={Boolean(thing.protocol.getReported('dstEnabled'))}
            onToggle={toggleSummerTime}
          />
        )}
      </Group>
    </Page>
  )
})
