/*
 * Draws a Bluetooth sign, a text and a spinner over a light's page. It takes no props, so
 * useBleLink can create one element and put it into connecting for every light.
 */
import { StyleSheet, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { Bluetooth } from '../../../ui/icons'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'

/** Covers the page of a light while the phone is connecting to it. */
export function ConnectingMask() {
  const styles = maskStyles.use()
  return (
    <View style={styles.mask}>
      <View style={styles.disc}>
        <Bluetooth size={HorizontalSize(88)} color={styles.mark.color} strokeWidth={1.6} />
      </View>
      <QXText role="heading" style={styles.text}>
        {I18n.t('BLUETOOTH_CONNECTING')}
      </QXText>
      <Spinner />
    </View>
  )
}

/**
 * The mask fills its parent and lies over the content there. The disc is round because its radius
 * of 95 is half of its side of 190. The entry mark is never used as a style: it only brings the
 * theme's colour to the icon, which takes it as a prop.
 */
const maskStyles = createStyles((colors) => ({
  mask: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(40),
    padding: HorizontalSize(60),
  },
  disc: {
    width: HorizontalSize(190),
    height: HorizontalSize(190),
    borderRadius: HorizontalSize(95),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.veilColor,
  },
  mark: { color: colors.highLightTextColor },
  text: { textAlign: 'center' },
}))
