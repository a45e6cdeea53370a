/*
 * Draws a notice while the firmware store says that the device is being updated, and nothing
 * otherwise. The entry is looked up by device id during the render, inside an observer, so a
 * change in the observable values read there draws the strip again without the caller passing
 * progress in.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n, writePercent } from '../../core/texts/I18n'
import { Download } from '../../ui/icons'
import { QXText } from '../../ui/text/QXText'
import { fireWareEntityStore, isUpdating } from '../firmware/fireWareEntityStore'
import type { Thing } from '../model/Thing'

/** Shows the progress of a device's firmware update. */
export const FirmwareStrip = observer(function FirmwareStrip({ thing }: { thing: Thing }) {
  const styles = stripStyles.use()
  const entity = fireWareEntityStore.getFirmEntity(thing.deviceid)
  // Stays below the `use` call for the styles, because hooks must run in the same order on every
  // render.
  if (!isUpdating(entity)) return null
  // Title and notice show as soon as the update counts as running; the pill waits for
  // `otaIngInfo`, so an update without progress data still has its strip.
  return (
    <View accessibilityRole="alert" style={styles.strip}>
      <Download size={HorizontalSize(40)} color={styles.title.color as string} />
      <View style={styles.texts}>
        <QXText role="value" style={styles.title}>
          {I18n.t('FIRMWARE_UPDATING')}
        </QXText>
        <QXText role="note">{I18n.t('FIRMWARE_UPDATING_NOTICE')}</QXText>
      </View>
      {entity?.otaIngInfo && (
        <View style={styles.pill}>
          <QXText role="small" digits style={styles.progress}>
            {writePercent(entity.otaIngInfo.progress)}
          </QXText>
        </View>
      )}
    </View>
  )
})

/**
 * The icon borrows its colour from `title`, so a change there recolours both.
 */
const stripStyles = createStyles((colors) => ({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(24),
    marginHorizontal: HorizontalSize(30),
    marginBottom: HorizontalSize(12),
    paddingVertical: HorizontalSize(20),
    paddingHorizontal: HorizontalSize(28),
    borderRadius: radius.field,
    backgroundColor: colors.introImgBackcolor,
  },
  texts: { flex: 1, gap: HorizontalSize(4) },
  title: { color: colors.highLightTextColor },
  pill: {
    minWidth: HorizontalSize(92),
    alignItems: 'center',
    paddingVertical: HorizontalSize(8),
    paddingHorizontal: HorizontalSize(16),
    borderRadius: radius.round,
    backgroundColor: colors.buttonBackgroundColor,
  },
  progress: { color: colors.buttonTitleColor },
}))
