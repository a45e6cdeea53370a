import { ActivityIndicator, Keyboard, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { QXText } from '../text/QXText'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { AtFoot } from './AtFoot'

interface Props {
  name: string
  onPress(): unknown
  disabled?: boolean
  /** Called for a press on the disabled button, to say why it can't be used. */
  onDisabled?(): void
  /** True while the action is running: a spinner replaces the name, and further presses are ignored. */
  busy?: boolean
  /** Greys the button while something is still to be filled in. It can be pressed, to say what is missing. */
  isIdle?: boolean
}

/** Makes the component for one kind of button. */
const button =
  (kind: 'main' | 'quiet' | 'danger') =>
  ({ name, onPress, disabled, onDisabled, busy, isIdle }: Props) => {
    const styles = buttonStyles.use()
    const isGrey = isIdle || disabled
    const text = isGrey ? styles.idleText : styles[`${kind}Text`]
    const press = () => {
      if (busy) return
      Keyboard.dismiss()
      onPress()
    }
    return (
      <QXTouchableOpacity
        accessibilityLabel={name}
        aria-busy={busy}
        timeOutInterval={-1} // the user may have corrected a field at once
        disabled={disabled}
        disabledStyle={{}} // the grey colour is enough
        disabledCallBack={onDisabled}
        onPress={press}
        style={[styles.button, styles[kind], isGrey && styles.idle]}
      >
        <QXText role="heading" digits numberOfLines={2} style={[styles.text, text, busy && styles.hidden]}>
          {name}
        </QXText>
        {busy && (
          <View style={styles.ring}>
            <ActivityIndicator color={text.color} />
          </View>
        )}
      </QXTouchableOpacity>
    )
  }

const Main = button('main')
/** The main button of a page or a sheet, which has no more than one. */
export const MainButton = (props: Props) => (
  <AtFoot>
    <Main {...props} />
  </AtFoot>
)
/** A button for anything but the main action of a page or sheet. */
export const QuietButton = button('quiet')
/** A quiet button that adds an entry to the list above it. */
export const AddButton = ({ name = I18n.t('ADD'), ...props }: Omit<Props, 'name'> & Partial<Props>) => (
  <QuietButton name={name} {...props} />
)
/** A button for what can't be undone, such as deleting. Ask first, and name what would be deleted. */
export const DangerButton = button('danger')

const buttonStyles = createStyles((colors) => ({
  button: {
    alignSelf: 'stretch',
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 6, // for names with two lines
    paddingHorizontal: HorizontalSize(32),
    borderRadius: radius.round,
  },
  main: { backgroundColor: colors.buttonBackgroundColor },
  quiet: { backgroundColor: colors.secondaryButtonBackgroundColor },
  danger: { backgroundColor: colors.errorBackgroundColor },
  text: { textAlign: 'center' },
  mainText: { color: colors.buttonTitleColor },
  quietText: { color: colors.highLightTextColor },
  dangerText: { color: colors.errorTextColor },
  idle: { backgroundColor: colors.disableBtnBg },
  idleText: { color: colors.descColor },
  hidden: { opacity: 0 },
  ring: { position: 'absolute' },
}))
