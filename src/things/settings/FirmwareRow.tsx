import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { Row } from '../../ui/page/Row'
import { QXText } from '../../ui/text/QXText'
import { spoken } from '../../ui/text/spoken'
import type { FirewareEntity } from '../firmware/FirewareEntity'
import { fireWareEntityStore, isUpdating } from '../firmware/fireWareEntityStore'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { getReleaseNotes, updateFirmware } from './updateFirmware'

/** The firmware version of a partner's camera. It is known only for the camera that was opened last. */
function getCameraVersion({ deviceid, template }: Thing): string | undefined {
  const info = template.cameraType && DeviceHelper.meariCameraInfo
  return info && info['deviceid'] === deviceid ? (info['currentVersion'] ?? '') : undefined
}

/** What the row shows about newer firmware; `text` is empty until the cloud has answered. */
function readOffer(entity: FirewareEntity | undefined) {
  const isRunning = isUpdating(entity)
  const hasNew = !isRunning && Boolean(entity?.hasNewVersion())
  const version = hasNew ? entity?.upgradeFirewareInfo.firewareVersion : undefined
  const text = isRunning ? I18n.t('UPGRADING') : (version ?? (entity?.isChecked && I18n.t('current_latest_version')))
  return { isRunning, hasNew, text }
}

const Offer = observer(function Offer({ entity }: { entity: FirewareEntity | undefined }) {
  const styles = offerStyles.use()
  const { isRunning, hasNew, text } = readOffer(entity)
  if (!text) return null
  return (
    <>
      {hasNew && <View style={styles.dot} />}
      <QXText role="value" digits numberOfLines={1} style={isRunning ? styles.running : styles.text}>
        {text}
      </QXText>
    </>
  )
})

/** The installed firmware, and whether there is a newer one; a press updates it. */
export const OTASettingItemComponent = observer(function OTASettingItemComponent({ thing }: { thing: Thing }) {
  const entity = fireWareEntityStore.getFirmEntity(thing.deviceid)
  // loaded now, so that a press needn't wait for it
  const offered = entity?.upgradeFirewareInfo.firewareVersion
  useEffect(() => void getReleaseNotes(entity), [entity, offered])
  const cameraVersion = getCameraVersion(thing)
  const version = (cameraVersion ?? entity?.firewareVersion) || I18n.t('unknow')
  const name = `${I18n.t('CURRENT_VERSION')}  ${version}`
  const { hasNew, text } = readOffer(cameraVersion === undefined ? entity : undefined)
  return (
    <Row
      name={name}
      accessibilityLabel={spoken(name, hasNew && I18n.t('FILEWARE_UPGRADE_BUTTON'), text)} // for the eye there is only a red dot
      control={cameraVersion === undefined && <Offer entity={entity} />}
      onPress={() => void updateFirmware(thing)}
    />
  )
})

const offerStyles = createStyles((colors) => ({
  dot: {
    width: HorizontalSize(14),
    height: HorizontalSize(14),
    borderRadius: radius.round,
    backgroundColor: colors.errorTextColor,
  },
  text: { flexShrink: 1 },
  running: { flexShrink: 1, color: colors.highLightTextColor },
}))
