/*
 * Shows the pictures to choose from as a grid of radio buttons and stores the one that is pressed.
 * The current choice is read from the thing, for the whole device or for the channel given by
 * `outlet`. A different choice is saved first, then reported to the page that opened this one
 * through its two callbacks, and then the page closes. Pressing the current one just closes it.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ask } from '../../../things/model/askCloud'
import type { DeviceIconType } from '../../../things/model/DeviceTags'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { closePage } from '../../../ui/page/leaving'
import { getDeviceIcon, getDeviceIconName } from '../../../things/templates/pictures'
import { Page, useHeader } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { getIconType, saveIconType } from './icons'

/** Chooses the picture of a device or a channel; that of its type comes first. */
export default observer(function ShowIconTypeScreen({ navigation, route }: ScreenProps<'ShowIconTypeScreen'>) {
  const { supportIconTypeArr, outlet, setValue, onPressSave } = route.params
  const styles = iconStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const now = getIconType(thing, outlet)
  useHeader(navigation, outlet === undefined ? I18n.t('SHOW_TO') : (thing.tags.channelName[Number(outlet)]?.name ?? ''))

  const choose = async (iconType: DeviceIconType) => {
    // Compared as text, because an icon type may be a number in one place and a string in another:
    // 5 and '5' are the same choice, while `!==` on the raw values would save it again.
    if (String(iconType) !== String(now)) {
      // After a failed save the page stays open and neither callback runs, so the opener never
      // hears of a picture that wasn't stored.
      if (!(await ask(() => saveIconType(thing, iconType, outlet)))) return
      setValue(iconType, outlet)
      onPressSave?.()
    }
    // Reached after a successful save and also when the choice was the current one.
    closePage(navigation)
  }
  return (
    <Page>
      <View accessibilityRole="radiogroup" style={styles.grid}>
        {['default', ...(supportIconTypeArr?.iconTypes ?? [])].map((iconType) => {
          // 'default' heads the list and is there even when no icon types were passed, so the grid
          // is never empty.
          const Picture = getDeviceIcon(iconType, thing.icon)
          const { name } = getDeviceIconName(iconType)
          const isPicked = String(iconType) === String(now)
          return (
            <QXTouchableOpacity
              key={iconType}
              accessibilityRole="radio"
              accessibilityLabel={name}
              aria-checked={isPicked}
              onPress={() => void choose(iconType)}
              style={[styles.tile, isPicked && styles.picked]}
            >
              <Picture size={HorizontalSize(120)} on online />
              <QXText role="note" numberOfLines={2} style={[styles.name, isPicked && styles.pickedName]}>
                {name}
              </QXText>
            </QXTouchableOpacity>
          )
        })}
      </View>
    </Page>
  )
})

/**
 * Three tiles make a row: 3 × 31% is 93%, which leaves 7% for the two gaps, and a fourth no longer
 * fits. Every tile has the 2-wide border, transparent until picked, so that picking one changes a
 * colour and moves nothing.
 */
const iconStyles = createStyles((colors) => ({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: HorizontalSize(20) },
  tile: {
    width: '31%',
    alignItems: 'center',
    gap: VerticalSize(14),
    paddingVertical: VerticalSize(28),
    paddingHorizontal: HorizontalSize(4),
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  picked: { borderColor: colors.highLightTextColor },
  name: { textAlign: 'center' },
  pickedName: { color: colors.highLightTextColor },
}))
