import { ActivityIndicator, View } from 'react-native'
import { LogUtil } from '../../core/log/LogUtil'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { type Layer, openLayer } from '../overlays/layers'
import { QXText } from '../text/QXText'

const tag = 'LoadingUtil '
let current: Layer | undefined

function Loading({ text }: { text: string }) {
  const styles = loadingStyles.use()
  return (
    <View style={styles.layer}>
      <View accessibilityRole="progressbar" accessibilityLabel={text || I18n.t('LOADING')} style={styles.box}>
        <ActivityIndicator size="large" color="white" />
        {!!text && <QXText style={styles.text}>{text}</QXText>}
      </View>
    </View>
  )
}

/** Covers the app while it waits; the user can neither dismiss it nor go back. */
export const LoadingUtil = {
  /** Completes when the overlay is up. */
  async loading(text = ''): Promise<void> {
    LogUtil.info(tag, ' loading')
    const before = current
    // a new one, above whatever has opened meanwhile; only the first fades in
    current = openLayer(<Loading text={text} />, { motion: before ? undefined : 'fade' })
    before?.close({ atOnce: true })
  },
  hiddenLoading(): void {
    LogUtil.info(tag, ' hiddenLoading')
    current?.close()
    current = undefined
  },
}

const loadingStyles = createStyles((colors) => ({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  box: {
    minWidth: Size(200),
    maxWidth: '70%',
    alignItems: 'center',
    gap: Size(24),
    padding: Size(44),
    borderRadius: radius.card,
    backgroundColor: colors.ToastBackColor,
  },
  text: { ...typeStyle('value'), color: 'white', textAlign: 'center' },
}))
