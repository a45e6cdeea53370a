/*
 * Draws the top row of a device's page: the way back, the device's name, and buttons at the end.
 * The parts take the thing and the navigation from `useDetail` instead of props. The width of the
 * end buttons is measured after layout and fed back as a minimum, so a long name can't squeeze
 * them.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { getSlot, hasRoute } from '../../core/registry'
import { I18n } from '../../core/texts/I18n'
import { HeaderBackButton } from '../../ui/headers/parts'
import { QXHeaderStyles } from '../../ui/headers/QXHeaderStyles'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { DEVICE_LIST_IMG } from './DEVICE_LIST_IMG'
import { useDetail } from './detailContext'

function SettingsButton() {
  const styles = QXHeaderStyles.use()
  const { thing, navigation } = useDetail()
  const settings = thing.isLocalThing ? 'LocalThingSettingScreen' : 'DeviceSettingScreen'
  // The same route name is checked here and opened below, so an app without that screen shows no
  // button.
  if (!hasRoute(settings)) return null
  const Icon = DEVICE_LIST_IMG.SINGLE_CHANNEL_SOCKET_SET
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('SETTING')}
      style={styles.rightComponentContainer}
      onPress={() => navigation.navigate(settings, { thing })}
    >
      <Icon size={styles.rightComponentImageStyle.width} color={styles.headerTitleStyle.color} />
    </QXTouchableOpacity>
  )
}

/** The buttons that features add to the header, and the one for the device's settings. */
function Entries() {
  const { thing, navigation } = useDetail()
  // The settings button comes last and so stays at the outer edge, however many entries the slot
  // has.
  return (
    <View style={headerStyles.use().entries}>
      {getSlot('detailHeader').map((Entry, place) => (
        <Entry key={place} {...{ thing, navigation }} />
      ))}
      <SettingsButton />
    </View>
  )
}

/** The header of a device's page: back button, name, and a button for the settings. */
export const DetailHeader = observer(function DetailHeader() {
  const { thing, navigation, params } = useDetail()
  const styles = headerStyles.use()
  const titleStyles = QXHeaderStyles.use()
  const { top } = useSafeAreaInsets()
  // Measured on the inner view, as the outer one also grows with the free space. It starts at 0,
  // which overrides the minimum from `side` until the first layout.
  const [endWidth, setEndWidth] = useState(0)
  // Has to follow the hooks above, which must run in the same order on every render.
  if (params.isHiddenHeader) return null
  // A page's `_renderRightComponent` replaces all entries, settings included; if it returns null
  // or undefined, `??` brings them back.
  return (
    <View style={[styles.header, { paddingTop: top }]}>
      <View style={styles.side}>
        <HeaderBackButton
          onLeftComponentPress={params.navOptions?.onLeftComponentPress}
          onPress={() => navigation.goBack()}
        />
      </View>
      <QXText accessibilityRole="header" level={1} numberOfLines={1} style={titleStyles.headerTitleStyle}>
        {thing.name}
      </QXText>
      <View style={[styles.side, styles.end, { minWidth: endWidth }]}>
        <View onLayout={({ nativeEvent }) => setEndWidth(nativeEvent.layout.width)}>
          {params._renderRightComponent?.() ?? <Entries />}
        </View>
      </View>
    </View>
  )
})

/**
 * With a basis of 0, the sides share what the name leaves: in a row of 400, a name of 100 gives
 * each 150, unless a minimum is larger.
 */
const headerStyles = createStyles(() => ({
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 64 },
  /** Both sides have the same width, so that the name is in the middle as long as there is room. */
  side: { flexGrow: 1, flexBasis: 0, minWidth: HorizontalSize(120), alignItems: 'flex-start' },
  end: { alignItems: 'flex-end' },
  entries: { flexDirection: 'row', alignItems: 'center' },
}))
