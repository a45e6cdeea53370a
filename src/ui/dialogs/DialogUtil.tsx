import { when } from 'mobx'
import type { StyleProp, TextInputProps, TextStyle } from 'react-native'
import { VerticalSize } from '../../core/look/measures'
import { typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import { EncouragePicture, ErrorPicture } from '../touch/drawings'
import { Dialog, type DialogCallback, type DialogProps } from './Dialog'
import { RuleTextInput, type RuleTextInputProps } from './RuleTextInput'

export interface DialogOptions extends Omit<DialogProps, 'operations'> {
  /** Without this text there is no cancel button. */
  cancelText?: string
  /** By default “OK”. */
  confirmText?: string
  cancelCallBack?: DialogCallback
  confirmCallBack?: DialogCallback
  /** Makes the confirm button red, as its action can't be undone. */
  isDanger?: boolean
  /** Replaces the cancel and confirm buttons. */
  operations?: DialogProps['operations']
  /** The dialog closes when this returns false. It may read observables. */
  isNeeded?(): boolean
}

type PresetOptions = Omit<DialogOptions, 'isWarn'>
export interface WarnDialogOptions extends PresetOptions {
  boldDesc?: boolean
  /** Style of `desc` with `boldDesc`. */
  otherDescStyle?: StyleProp<TextStyle>
}
export interface InputDialogOptions extends Omit<PresetOptions, 'desc' | 'customBody'> {
  rules?: RuleTextInputProps['rules']
  onChange?: RuleTextInputProps['onChange']
  inputLimitConfig?: RuleTextInputProps['inputLimitConfig']
  keyboardType?: TextInputProps['keyboardType']
  inputStyle?: StyleProp<TextStyle>
}

/** Opens a dialog with a confirm button and, with `cancelText`, a cancel button. */
function createDialog({ operations, isDanger, isNeeded, ...options }: DialogOptions): Dialog {
  const { cancelText, confirmText = I18n.t('DIALOG_CONFIRM'), cancelCallBack, confirmCallBack } = options
  const confirm = { text: confirmText, onPress: confirmCallBack, isDanger, isMain: !isDanger || !cancelText }
  const cancel = cancelText ? [{ text: cancelText, onPress: cancelCallBack, isMain: isDanger }] : []
  // a red button is where "cancel" usually is, so that users don't press it by habit
  const buttons = isDanger ? [confirm, ...cancel] : [...cancel, confirm]
  let stop: (() => void) | undefined
  const dialog = new Dialog({
    ...options,
    onClosed() {
      stop?.()
      options.onClosed?.()
    },
    cancelable: options.cancelable ?? false,
    operations: operations ?? buttons,
  })
  dialog.open()
  if (isNeeded)
    stop = when(
      () => !isNeeded(),
      () => dialog.close(),
    )
  return dialog
}

const createNormalDialog = (options: PresetOptions): Dialog => createDialog(options)

/** Opens a dialog with a picture above its title, by default a warning sign. */
const createWarnDialog = ({ boldDesc, otherDescStyle, descStyle, ...options }: WarnDialogOptions): Dialog =>
  createDialog({ ...options, isWarn: true, descStyle: boldDesc ? [typeStyle('heading'), otherDescStyle] : descStyle })

/** Opens dialogs from anywhere in the app. Most functions return the open dialog, which `close()` closes. */
export const DialogUtil = {
  createDialog,
  createNormalDialog,
  /** Opens a dialog with a long text. It is the same as others: all scroll when they have no room. */
  createScrollNormalDialog: createNormalDialog,
  createWarnDialog,
  createErrorDialog: (options: WarnDialogOptions): Dialog => createWarnDialog({ ...options, warnIcon: ErrorPicture }),

  /** Resolves with true when the user confirms, with false when the dialog closes in any other way. */
  askWarnDialog: (options: Omit<WarnDialogOptions, 'confirmCallBack' | 'onClosed'>): Promise<boolean> =>
    new Promise((answer) =>
      DialogUtil.createWarnDialog({ ...options, confirmCallBack: () => answer(true), onClosed: () => answer(false) }),
    ),

  /** Asks the user to rate the app. */
  createGradeDialog: (options: WarnDialogOptions): Dialog =>
    createWarnDialog({
      ...options,
      cancelable: options.cancelable ?? true,
      warnIcon: EncouragePicture,
      warnIconStyle: { width: '100%', height: VerticalSize(160) },
    }),

  /** Tells the user that local control is off, and offers to write to the makers of the app. */
  createLanModeDialog: ({ confirmCallBack }: Pick<DialogOptions, 'confirmCallBack'>): Dialog =>
    createWarnDialog({
      title: I18n.t('MDNS_LAN_CONTROL_OFF_DIALOG_CONTENT_TITLE'),
      desc: I18n.t('MDNS_LAN_CONTROL_OFF_DIALOG_CONTENT_MESSAGE'),
      confirmText: I18n.t('I_WANT_TO_RIDICULE'),
      confirmCallBack,
      cancelable: true,
      warnIcon: DEVICE_SETTING_IMAGE.MDNS_LAN_OFF_BG,
      warnIconStyle: { width: '100%', height: VerticalSize(320) },
      headerStyle: { marginTop: -VerticalSize(48) },
    }),

  createPrivacyPolicyDialog: (options: PresetOptions): Dialog =>
    createNormalDialog({
      descStyle: { textAlign: 'auto' },
      ...options,
      title: I18n.t('SERVER_PRIVACY'),
      desc: I18n.t('PRIVACY_CONTENT'),
    }),

  /** Asks for a number or a text. `onChange` gets what is typed. */
  createInputDialog({ rules, onChange, inputLimitConfig, keyboardType = 'numeric', ...options }: InputDialogOptions) {
    return createDialog({
      title: I18n.t('PLESAE_INPUT_NUMBER'),
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('SAVE'),
      ...options,
      customBody: <RuleTextInput {...{ rules, onChange, inputLimitConfig, keyboardType }} style={options.inputStyle} />,
    })
  },
}
