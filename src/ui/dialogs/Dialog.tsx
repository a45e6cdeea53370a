/*
 * Draws a dialog as a card with a header, a body and its buttons. A `Dialog` is a layer whose
 * content is a `Card`, which hands the props to `Header` and `Body` but the dialog itself to
 * `Buttons`, since a press may have to close it. Control runs from a press to the callback of that
 * operation and then, unless the callback returns 'stayOpen', to `close()`. The parts pick their
 * styles by the same scheme, so a dialog with its own scheme has one look throughout.
 */
import type { ReactNode } from 'react'
import { type ImageStyle, ScrollView, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { type Scheme, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { useIsLow } from '../../core/look/useIsLow'
import { Modal, type ModalProps } from '../overlays/Modal'
import { QXText } from '../text/QXText'
import { WarnPicture } from '../touch/drawings'
import { type Picture, QXImage } from '../touch/QXImage'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

/** Called for a press on a button. The dialog then closes, unless this returns 'stayOpen'. */
export type DialogCallback = () => void | Promise<unknown> | 'stayOpen'

/** One button of a dialog. */
export interface DialogOperation {
  text: string
  /**
   * Without a callback the button just closes the dialog.
   */
  onPress?: DialogCallback
  /** Highlights the recommended button. */
  isMain?: boolean
  /** Makes the button red, for what can't be undone. */
  isDanger?: boolean
}

export interface DialogProps extends ModalProps {
  title?: string
  titleStyle?: StyleProp<TextStyle>
  /** Replaces the title. Shown only if there is a title. */
  header?: ReactNode
  /**
   * Works only with `isWarn`: a plain title has no box around it that could take the style.
   */
  headerStyle?: StyleProp<ViewStyle>
  /** Shows a picture above the title. */
  isWarn?: boolean
  /**
   * Replaces the usual warning sign, and needs `isWarn`. A picture given here is kept on a low
   * screen too, where the usual sign gives way to the title.
   */
  warnIcon?: Picture
  warnIconStyle?: StyleProp<ImageStyle>
  desc?: ReactNode
  /**
   * Can change the colour of the text, but not the top margin of a text without a title, which is
   * applied later.
   */
  descStyle?: StyleProp<TextStyle>
  /**
   * Goes around `desc` only, not around `customBody` or `otherContent`.
   */
  bodyTextContainerStyle?: StyleProp<ViewStyle>
  /** Replaces `desc`. */
  customBody?: ReactNode
  /**
   * Goes around the whole body, and has no effect when there is nothing to show in it.
   */
  bodyWrapStyle?: StyleProp<ViewStyle>
  /** Shown below the text. */
  otherContent?: ReactNode
  customColorScheme?: Scheme
  /**
   * The order is that of a row. In a column the last one is on top, so [cancel, confirm] shows
   * confirm above cancel.
   */
  operations: readonly DialogOperation[]
  /** Places the buttons side by side (default) or one below the other. */
  operationsLayout?: 'row' | 'column'
}

/**
 * The hooks run in every render, even when a custom scheme makes the current one irrelevant,
 * because React needs the same hooks in the same order each time. The custom scheme wins if there
 * is one.
 */
function useDialogStyles(customColorScheme?: Scheme) {
  const scheme = useQXColorScheme()
  dialogStyles.use()
  return dialogStyles.get(customColorScheme ?? scheme)
}

function Header({ title, titleStyle, header, isWarn, ...props }: DialogProps) {
  const styles = useDialogStyles(props.customColorScheme)
  const isLow = useIsLow()
  // `!!` turns an empty title into false, since a bare string can't stand in a `View`. The
  // centring comes last in the list, so `titleStyle` can't undo it.
  const text = !!title && (
    <QXText role="title" accessibilityRole="header" style={[styles.title, titleStyle, styles.centred]}>
      {title}
    </QXText>
  )
  // A plain dialog shows `header`, else the title, and nothing at all without a title. The code
  // below is for `isWarn`, where the picture can stand alone and a title goes under it.
  if (!isWarn) return title ? (header ?? text) : null
  return (
    <View style={[styles.warnHeader, props.headerStyle]}>
      {/* on a phone held sideways the text needs the room */}
      {!(isLow && title && !props.warnIcon) && (
        <QXImage source={props.warnIcon ?? WarnPicture} style={[styles.warnIcon, props.warnIconStyle]} />
      )}
      {text}
    </View>
  )
}

/**
 * `desc` wins over `customBody`, while `otherContent` follows either. A text without a title takes
 * the title's colour and gets a margin above it, as it is then the first thing on the card.
 */
function Body({ title, desc, descStyle, customBody, otherContent, ...props }: DialogProps) {
  const styles = useDialogStyles(props.customColorScheme)
  return (
    <>
      {desc ? (
        <View style={props.bodyTextContainerStyle}>
          <QXText role="body" style={[styles.text, !title && styles.textAlone, descStyle, !title && styles.lower]}>
            {desc}
          </QXText>
        </View>
      ) : (
        customBody
      )}
      {otherContent}
    </>
  )
}

/**
 * The callback runs before `close()`, so an answer it gives comes ahead of what `onClosed` does.
 * Its result is compared at once and not awaited: a promise never equals 'stayOpen', so the dialog
 * closes while the work goes on. With both `isMain` and `isDanger` the red styles win, being later
 * in the list.
 */
function Buttons({ dialog }: { dialog: Dialog }) {
  const { operations, operationsLayout, customColorScheme } = dialog.props
  const styles = useDialogStyles(customColorScheme)
  return (
    <View style={[styles.buttons, operationsLayout === 'column' && styles.column]}>
      {operations.map(({ text, onPress, isMain, isDanger }, index) => (
        <QXTouchableOpacity
          key={index}
          onPress={() => void (onPress?.() !== 'stayOpen' && dialog.close())}
          style={[
            styles.button,
            operationsLayout !== 'column' && styles.sharing,
            isMain && styles.mainButton,
            isDanger && styles.dangerButton,
          ]}
        >
          <QXText role="heading" style={[styles.buttonText, isMain && styles.mainText, isDanger && styles.dangerText]}>
            {text}
          </QXText>
        </QXTouchableOpacity>
      ))}
    </View>
  )
}

function Card({ dialog }: { dialog: Dialog }) {
  const { props } = dialog
  const styles = useDialogStyles(props.customColorScheme)
  // Without this check a dialog that has only a title would still get the padding of an empty
  // body.
  const hasBody = props.desc || props.customBody || props.otherContent
  return (
    <View style={styles.layer}>
      <View
        role="dialog"
        aria-modal
        aria-label={props.title ?? (typeof props.desc === 'string' ? props.desc : undefined)}
        style={styles.card}
      >
        {/* all but the buttons: sideways, or with large letters, a question may be higher than the phone */}
        <ScrollView alwaysBounceVertical={false} keyboardShouldPersistTaps="handled" style={styles.scroll}>
          <Header {...props} />
          {!!hasBody && (
            <View style={[styles.body, props.bodyWrapStyle]}>
              <Body {...props} />
            </View>
          )}
        </ScrollView>
        <Buttons dialog={dialog} />
      </View>
    </View>
  )
}

/** A dialog in the middle of the screen. `DialogUtil` opens the usual ones. */
export class Dialog extends Modal<DialogProps> {
  override getContent(): ReactNode {
    return <Card dialog={this} />
  }
  protected override getMotion() {
    return 'grow' as const
  }
}

/**
 * The layer itself lets touches through ('box-none'); only the card takes them. `flexGrow: 0`
 * keeps the scrolling part as high as its content, so a short question makes a small card, and the
 * buttons stay in view below a long one. The button's background adds two hex digits of opacity to
 * `textColor`, 14 being 20 of 255 or about 8%, which needs a colour of the form #rrggbb.
 */
const dialogStyles = createStyles((colors) => ({
  layer: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: VerticalSize(24),
    paddingHorizontal: HorizontalSize(56),
    pointerEvents: 'box-none',
  },
  card: {
    width: '100%',
    maxWidth: 340,
    maxHeight: '90%',
    overflow: 'hidden',
    paddingTop: VerticalSize(48),
    borderRadius: radius.card,
    backgroundColor: colors.DialogBackColor,
  },
  title: {
    paddingBottom: VerticalSize(16),
    paddingHorizontal: HorizontalSize(44),
    color: colors.textColor,
  },
  centred: { textAlign: 'center' },
  warnHeader: { alignItems: 'center', gap: VerticalSize(28) },
  warnIcon: { width: HorizontalSize(106), height: HorizontalSize(106) },
  scroll: { flexGrow: 0 },
  body: { paddingHorizontal: HorizontalSize(44), paddingBottom: 2 }, // for the frame around a field
  text: { color: colors.descColor, textAlign: 'center' },
  textAlone: { color: colors.textColor },
  lower: { marginTop: VerticalSize(20) },
  buttons: {
    flexDirection: 'row',
    gap: HorizontalSize(20),
    padding: HorizontalSize(26),
    paddingTop: VerticalSize(40),
  },
  column: { flexDirection: 'column-reverse' },
  sharing: { flex: 1 },
  button: {
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: VerticalSize(12),
    paddingHorizontal: HorizontalSize(8),
    borderRadius: radius.round,
    backgroundColor: `${colors.textColor}14`, // shows on the dialog's surface in both schemes
  },
  buttonText: { color: colors.textColor, textAlign: 'center' },
  mainButton: { backgroundColor: colors.buttonBackgroundColor },
  mainText: { color: colors.buttonTitleColor },
  dangerButton: { backgroundColor: colors.errorBackgroundColor },
  dangerText: { color: colors.errorTextColor },
}))
