import { observable } from 'mobx'
import { ActivityIndicator, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import type { ScreenPropsTemplate } from '../../../things/templates/template'
import { Bluetooth } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'

/** Lights that the phone looks for over Bluetooth at this moment. */
export const connecting = observable.set<string>()
/** Of the phone, as it was when a light was looked for last. */
export const bluetooth = observable({ isOff: false })

function ConnectingMask() {
  const styles = maskStyles.use()
  return (
    <View style={styles.mask}>
      <View style={styles.disc}>
        <Bluetooth size={HorizontalSize(88)} color={styles.mark.color} strokeWidth={1.6} />
      </View>
      <QXText role="heading" style={styles.text}>
        {I18n.t('BLUETOOTH_CONNECTING')}
      </QXText>
      <ActivityIndicator color={styles.mark.color} />
    </View>
  )
}

/** For the rows of such lights: while the phone tries, their page doesn't say yet that they are out of reach. */
export const linkedPage: Partial<ScreenPropsTemplate> = {
  getMask: ({ deviceid }: Thing) => (connecting.has(deviceid) ? <ConnectingMask /> : undefined),
  getCustomMaskDescs: () =>
    bluetooth.isOff
      ? [I18n.t('LIGHT_BLUETOOTH_OFF'), I18n.t('DEVICE_MASK_SCREEN_DESC_1'), I18n.t('DEVICE_MASK_SCREEN_DESC_2')]
      : [],
  tryAgain: async (thing: Thing) => (await import('./useBleLink')).tryToLink(thing),
}

const maskStyles = createStyles((colors) => ({
  mask: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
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
