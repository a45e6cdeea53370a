import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { TriangleAlert } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'

/** A warning on a device's page: says what is wrong, or what to do. Fault codes are shown in the settings. */
export function FaultLine({ text }: { text: string }) {
  const styles = faultStyles.use()
  return (
    <View accessible accessibilityRole="alert" accessibilityLabel={text} style={styles.box}>
      <TriangleAlert size={HorizontalSize(40)} color={styles.text.color as string} />
      <QXText role="note" style={styles.text}>
        {text}
      </QXText>
    </View>
  )
}

const faultStyles = createStyles((colors, scheme) => ({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(20),
    padding: HorizontalSize(24),
    borderRadius: radius.card,
    backgroundColor: scheme === 'dark' ? '#3A2E16' : '#FFF3D9',
  },
  text: { flexShrink: 1, color: colors.tipsTextColor },
}))
