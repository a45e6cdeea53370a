import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import type { DetailBarEntry } from './DetailBarEntry'
import { usePageStyles } from './pageScheme'

const pressGuard = 500

function Entry({ source: Icon, text, badge = 0, onPress }: DetailBarEntry) {
  const styles = usePageStyles(barStyles)
  return (
    <QXTouchableOpacity
      accessibilityLabel={badge ? `${text}, ${badge}` : text}
      timeOutInterval={pressGuard}
      style={styles.entry}
      onPress={onPress}
    >
      <View>
        <Icon size={HorizontalSize(48)} color={styles.icon.color as string} strokeWidth={1.8} />
        {badge > 0 && (
          <View style={styles.badge}>
            <QXText style={styles.count}>{badge}</QXText>
          </View>
        )}
      </View>
      <QXText numberOfLines={2} style={styles.text}>
        {text}
      </QXText>
    </QXTouchableOpacity>
  )
}

/** What else a device offers, at the foot of its page. */
export function DetailActionBar({ actionArray }: { actionArray: readonly DetailBarEntry[] }) {
  const styles = usePageStyles(barStyles)
  const { bottom } = useSafeAreaInsets()
  if (!actionArray.length) return null
  return (
    <View accessibilityRole="toolbar" style={[styles.bar, { marginBottom: bottom + HorizontalSize(30) }]}>
      {actionArray.map((entry) => (
        <Entry key={entry.text} {...entry} />
      ))}
    </View>
  )
}

const barStyles = createStyles((colors, scheme) => ({
  bar: {
    flexDirection: 'row',
    marginHorizontal: HorizontalSize(30),
    paddingHorizontal: HorizontalSize(8),
    borderRadius: HorizontalSize(44),
    backgroundColor: scheme === 'dark' ? 'rgba(255,255,255,0.07)' : 'rgba(23,33,30,0.045)',
  },
  entry: {
    flex: 1,
    alignItems: 'center',
    gap: HorizontalSize(14),
    minHeight: HorizontalSize(156),
    paddingTop: HorizontalSize(32),
    paddingBottom: HorizontalSize(20),
  },
  icon: { color: colors.textColor },
  text: { color: colors.descColor, fontSize: Size(22), textAlign: 'center' },
  badge: {
    position: 'absolute',
    top: -HorizontalSize(14),
    end: -HorizontalSize(18),
    minWidth: HorizontalSize(32),
    height: HorizontalSize(32),
    paddingHorizontal: HorizontalSize(8),
    borderRadius: HorizontalSize(16),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.buttonBackgroundColor,
  },
  count: { color: colors.buttonTitleColor, fontSize: Size(20), fontWeight: '600' },
}))
