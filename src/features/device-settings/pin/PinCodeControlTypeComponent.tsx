/*
 * Shows whether the device's own keys need a PIN and lets the user change that. The row reads the
 * state from the device's params, a sheet offers both choices, and choosing the PIN leads on to a
 * dialog for its digits. Both paths end in one save, which updates the local params only after the
 * device has accepted.
 */
import { observer } from 'mobx-react-lite'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { toPlainFigures } from '../../../core/util/plainFigures'
import { tellFailure } from '../../../things/command/tellFailure'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import type { SettingRowProps } from '../../../things/settings/SettingItem'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { Row } from '../../../ui/page/Row'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { sendSecret } from '../sendSecret'

const names = { none: 'PINCODE_DIRECT_CONTROL', pinCode: 'PINCODE_PWAAWORD_CONTROL' } as const
export type ControlType = keyof typeof names

/** Whether the device's own keys need a PIN; undefined if the device doesn't offer that. */
export function getControlType({ params }: Thing): ControlType | undefined {
  // Params come from outside, so another value counts as "not offered" and the row stays hidden.
  const type = params['controlType']
  return type === 'none' || type === 'pinCode' ? type : undefined
}

async function saveControlType(thing: Thing, params: { controlType: ControlType; pinCode?: string }): Promise<void> {
  // Kept from before the wait, to compare with the user afterwards.
  const { userId } = currentUserStore
  void LoadingUtil.loading()
  const result = await sendSecret(thing, params)
  LoadingUtil.hiddenLoading()
  // If the account changed while the command was under way, the answer belongs to the earlier
  // user: no toast, no update.
  if (userId !== currentUserStore.userId) return
  if (result.error !== 0) return tellFailure(thing, result)
  // Only the type is kept locally; the PIN itself is left out of the params.
  const { controlType } = params
  toCurrent(thing).updateParams({ controlType })
  toast('SUCCED')
}

const isValidPin = (pin: string): boolean => /^\d{4}$/.test(pin)

function askForPin(thing: Thing): void {
  let pinCode = ''
  DialogUtil.createInputDialog({
    title: I18n.t('PINCODE_ENTER', { name: thing.name }),
    // Figures are converted first because `\D` would drop all digits but 0-9. "12a345" becomes
    // "1234".
    rules: (text) => toPlainFigures(text).replace(/\D/g, '').slice(0, 4),
    inputLimitConfig: { ruler: isValidPin, text: I18n.t('PINCODE_DIGITS') },
    onChange: (text) => (pinCode = text),
    confirmCallBack() {
      // Confirming is possible with too few digits, so the rule is checked again here.
      if (!isValidPin(pinCode)) return 'stayOpen' // it has said why
      return void saveControlType(thing, { controlType: 'pinCode', pinCode })
    },
  })
}

/** Chooses whether the device's own keys need a PIN. */
export const PinCodeControlTypeComponent = observer(function PinCodeControlTypeComponent({
  name,
  thing,
}: SettingRowProps) {
  const now = getControlType(thing)
  if (!now) return null
  const choose = async () => {
    const type = await chooseInSheet<ControlType>({
      title: name,
      note: I18n.t('PINCODE_NOTE'),
      picked: now,
      choices: [
        { id: 'none', name: I18n.t(names.none) },
        { id: 'pinCode', name: I18n.t(names.pinCode), description: now === 'pinCode' && I18n.t('PINCODE_CHANGE') },
      ],
    })
    // Asked even if a PIN is already in force, as this is how it's replaced; choosing "none" again
    // sends nothing.
    if (type === 'pinCode') askForPin(thing)
    else if (type && type !== now) await saveControlType(thing, { controlType: type })
  }
  return <Row name={name} value={I18n.t(names[now])} onPress={() => void choose()} />
})
