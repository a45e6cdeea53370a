import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { Modal, type ModalProps } from '../../../../ui/overlays/Modal'
import { QXText } from '../../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'

interface Props extends ModalProps {
  /** Seconds that are left of the lock-out. */
  countDown: number
  /** The pattern is forgotten. */
  onPress(): void
}

function Content({ countDown, onPress }: Props) {
  const styles = modalStyles.use()
  const forgot = I18n.t('GESTURE_LOCK_SCREEN_FORGET_BUTTON')
  return (
    <View role="dialog" aria-label={I18n.t('GESTURE_LOCK_SCREEN_TITLE')} style={styles.fill}>
      <QXText style={styles.title}>{I18n.t('GESTURE_LOCK_SCREEN_TITLE')}</QXText>
      <QXText style={styles.message}>{I18n.t('GESTURE_LOCK_SCREEN_MESSAGE').replace('%d', String(countDown))}</QXText>
      <QXTouchableOpacity accessibilityLabel={forgot} onPress={onPress} style={styles.button}>
        <QXText style={styles.buttonText}>{forgot}</QXText>
      </QXTouchableOpacity>
    </View>
  )
}

/** Covers the pattern pad after too many wrong patterns, for as long as it is there. */
export class GestureLockModal extends Modal<Props> {
  override componentDidMount(): void {
    this.open()
  }
  override getContent() {
    return <Content {...this.props} />
  }
  protected override getBackdrop() {
    return 'rgba(0,0,0,0.8)'
  }
}

const modalStyles = createStyles(() => ({
  fill: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: VerticalSize(20) },
  title: { color: 'white', fontSize: Size(44), fontWeight: '700', textAlign: 'center' },
  message: { color: 'white', fontSize: Size(32), fontVariant: ['tabular-nums'], textAlign: 'center' },
  button: {
    position: 'absolute',
    start: HorizontalSize(80),
    bottom: VerticalSize(90),
    minHeight: 44,
    justifyContent: 'center',
  },
  buttonText: { color: 'white', fontSize: Size(32), fontWeight: '500' },
}))
