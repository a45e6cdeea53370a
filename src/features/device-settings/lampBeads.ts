/*
 * Opens the shared page for editing a name to ask for a number instead, and sends the answer to
 * the device. The text is checked against the bounds from the device's config, or the defaults.
 * Only after a successful send does the page close and `onSaved` run, so a refused number leaves
 * the user on the page.
 */
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { toPlainFigures } from '../../core/util/plainFigures'
import type { Thing } from '../../things/model/Thing'
import { toCurrent } from '../../things/model/useCurrentThing'
import { closePage } from '../../ui/page/leaving'
import { sendSetting } from '../../things/settings/sendSetting'
import { ToastUtil } from '../../ui/toasts/ToastUtil'

interface Bounds {
  min: number
  max: number
}
const defaultBounds: Bounds = { min: 20, max: 200 }
const getBounds = ({ devConfig }: Thing): Bounds => (devConfig?.icNumber as Bounds | null | undefined) ?? defaultBounds

/** Asks how many beads a light strip has; `onSaved` gets the text once the device has accepted it. */
export function _onPressICNumber(navigation: ScreenNavigation, thing: Thing, onSaved?: (text: string) => void): void {
  const { min, max } = getBounds(thing)
  // `replace` with a string changes just the first match. The first call fills in the minimum, and
  // the second finds the placeholder that is left for the maximum.
  const outside = I18n.t('IC_NUMBER_SETTING_OUTSIDE').replace('%number', String(min)).replace('%number', String(max))
  const save = async ({ value, navigation: page }: { value: string; navigation: ScreenNavigation }) => {
    const text = toPlainFigures(value).trim()
    // The whole text must be an integer. `parseInt` alone would read "50a" as 50, whereas here it
    // becomes NaN, as does "20.5".
    const count = /^-?\d+$/.test(text) ? Number.parseInt(text, 10) : Number.NaN
    // Written as a negation because comparisons with NaN are false: NaN fails the test and gets
    // the toast. Both bounds are allowed.
    if (!(count >= min && count <= max)) return ToastUtil.showToast(outside)
    // The page may have been open for a while, so the command is built from the thing as it is
    // now.
    const current = toCurrent(thing)
    const params = current.protocol.getICNumberParams!(count)
    // `page` comes from the edit page's own callback and is the one to close, not the `navigation`
    // that opened it.
    const close = () => {
      closePage(page)
      onSaved?.(text)
    }
    await sendSetting(current, params, { byQueue: true, onSuccess: close })
  }
  navigation.push('EditNameScreen', {
    leftText: I18n.t('TOTAL_LAMP_BEADS'),
    defaultValue: String(thing.protocol.icNumber ?? ''),
    placeholder: `${min}-${max}`,
    keyboardType: 'numeric',
    emptyValueToast: outside,
    navOptions: { centerText: I18n.t('IC_NUMBER_SETTING_TITLE'), onRightComponentPress: save },
  })
}
