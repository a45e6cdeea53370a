/*
 * Puts white text over a dark backdrop during a lock-out: a title, the seconds left and a button
 * for a forgotten pattern. The modal opens itself once it is mounted, so its parent shows it
 * simply by rendering it. It keeps no clock of its own: the seconds arrive as a prop and pass
 * through getContent to Content, so the parent has to do the counting.
 */
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { Modal, type ModalProps } from '../../../../ui/overlays/Modal'
import { QXText } from '../../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'

interface Props extends ModalProps {
  /** Seconds that are left of the lock-out. */
  countDown: number
  /** Called when the user has forgotten the pattern. */
  onPress(): void
}

function Content({ countDown, onPress }: Props) {
  const styles = modalStyles.use()
  const forgot = I18n.t('GESTURE_LOCK_SCREEN_FORGET_BUTTON')
  return (
    <View role="dialog" aria-label={I18n.t('GESTURE_LOCK_SCREEN_TITLE')} style={styles.fill}>
      <QXText role="title" style={styles.text}>
        {I18n.t('GESTURE_LOCK_SCREEN_TITLE')}
      </QXText>
      <QXText role="row" digits style={styles.text}>
        {I18n.t('GESTURE_LOCK_SCREEN_MESSAGE').replace('%d', String(countDown))}
      </QXText>
      <QXTouchableOpacity accessibilityLabel={forgot} onPress={onPress} style={styles.button}>
        <QXText role="row" style={styles.text}>
          {forgot}
        </QXText>
      </QXTouchableOpacity>
    </View>
  )
}

/** Covers the pattern pad during the lock-out that follows too many wrong patterns. */
export class GestureLockModal extends Modal<Props> {
  /**
   * PatternCheck renders this only while seconds are left, so mounting is the signal to open.
   */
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

/**
 * The text is white in both colour schemes because the backdrop is nearly black whichever of them
 * is in use.
 */
const modalStyles = createStyles(() => ({
  fill: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: VerticalSize(20) },
  text: { color: 'white', textAlign: 'center' },
  button: {
    position: 'absolute',
    start: HorizontalSize(80),
    bottom: VerticalSize(90),
    minHeight: 44,
    justifyContent: 'center',
  },
}))
