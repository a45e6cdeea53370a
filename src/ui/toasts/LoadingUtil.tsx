import { useEffect, useState } from 'react'
import { ActivityIndicator, View } from 'react-native'
import { LogUtil } from '../../core/log/LogUtil'
import { createStyles } from '../../core/look/createStyles'
import { Size } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { type Layer, openLayer } from '../overlays/layers'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

const tag = 'LoadingUtil '
let current: Layer | undefined

/** After this time in ms users may go on without waiting for a silent cloud. */
const leaveDelay = 3000

interface Props {
  text?: string
  /** A button that is shown after a while, to go on without waiting. */
  leave?: { text: string; onPress(): void }
}

function Loading({ text, leave }: Props) {
  const styles = loadingStyles.use()
  const [isLong, setLong] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), leaveDelay)
    return () => clearTimeout(timer)
  }, [])
  return (
    <View style={styles.layer}>
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={text || I18n.t('LOADING')}
        style={styles.box}
      >
        <ActivityIndicator size="large" color="white" />
        {!!text && <QXText style={styles.text}>{text}</QXText>}
      </View>
      {leave && isLong && (
        <QXTouchableOpacity accessibilityLabel={leave.text} onPress={leave.onPress} style={styles.leave}>
          <QXText style={styles.text}>{leave.text}</QXText>
        </QXTouchableOpacity>
      )}
    </View>
  )
}

/** Covers the app with a spinner while it waits. */
export const LoadingUtil = {
  /** Covers the app until `hiddenLoading` is called. The user can neither dismiss this nor go back. */
  async loading(text = ''): Promise<void> {
    LogUtil.info(tag, ' loading')
    const before = current
    // a new one, above whatever has opened meanwhile; only the first fades in
    current = openLayer(<Loading text={text} />, { isBusy: true, motion: before ? undefined : 'fade' })
    before?.close({ atOnce: true })
  },
  hiddenLoading(): void {
    LogUtil.info(tag, ' hiddenLoading')
    current?.close()
    current = undefined
  },
  /**
   * Covers the app until this work has ended. After a while the user may go on without waiting: then this resolves with
   * false, and the caller must not change the page, but may show the outcome in a toast.
   */
  async during(work: Promise<unknown>, leaveText = I18n.t('LOADING_GO_ON')): Promise<boolean> {
    let layer: Layer | undefined
    const left = new Promise<false>((done) => {
      layer = openLayer(<Loading leave={{ text: leaveText, onPress: () => done(false) }} />, {
        isBusy: true,
        motion: 'fade',
      })
    })
    const end = () => true
    const isAwaited = await Promise.race([work.then(end, end), left])
    layer?.close()
    return isAwaited
  },
}

const loadingStyles = createStyles((colors) => ({
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: Size(24) },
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
  leave: {
    minHeight: 44,
    maxWidth: '80%',
    justifyContent: 'center',
    paddingHorizontal: Size(44),
    borderRadius: radius.round,
    backgroundColor: colors.ToastBackColor,
  },
}))
