/*
 * Compares the zone read from the camera with the phone's, and renders a row only if their offsets
 * differ. The zone is read again when the user comes back, as the row leads to the page where it
 * can be changed.
 */
import type { ScreenNavigation } from '../../../core/module'
import { useReturn } from '../../../core/navigation/useReturn'
import { I18n } from '../../../core/texts/I18n'
import { CustomCameraModule } from '../../../native/cameras'
import { getTimeZone } from '../../../native/services'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { useLoaded } from '../../../ui/page/useLoaded'
import { askLinked, findByLink } from '../p2p/askLinked'
import { cameraRead } from '../shared/cameraCalls'
import { getZoneOffset, writeZone } from './cameraZone'

/** A note below times that go by the camera's clock. Shows the camera's time zone if the phone has another one. */
export function ZoneNote({ did, navigation }: { did: string; navigation: ScreenNavigation }) {
  const readCameraZone = () => cameraRead(() => CustomCameraModule.getTimeZone(did))
  const { value: zone, refresh } = useLoaded(did, () => askLinked(did, readCameraZone))
  useReturn(navigation, refresh)
  const thing = findByLink(did)
  // Nothing is shown until a zone has been read. Offsets are compared in hours, so 5 hours and 30
  // minutes count as 5.5.
  if (!zone || getZoneOffset(zone) === getTimeZone().offset) return null
  return (
    <Group note={I18n.t('CAMERA_ZONE_DIFFERS')}>
      <Row
        name={I18n.t('IOT_CAMERA_TIME_ZONE_TITLE')}
        value={writeZone(zone.timeZoneHour, zone.timeZoneMinu)}
        onPress={thing && (() => navigation.push('IOTCameraMoreSettingScreen', { did, thing }))}
      />
    </Group>
  )
}
