/*
 * Edits one side of a rule, upper or lower, on a private copy that is made when the page opens.
 * Every tap and keystroke changes only this copy, so leaving without saving drops the edit. Saving
 * first checks the range of the limit, then hands the whole copy to `callBack` and closes the
 * page. The opener decides which values of the copy it keeps.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getSign } from '../../../things/kits/readings/format'
import { NumberRow } from '../../../things/kits/readings/NumberField'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { findRangeFault } from './range'
import type { Thing } from '../../../things/model/Thing'
import type { AutoMode } from './AutoMode'

declare module '../../../core/module' {
  interface Routes {
    TemperatureAndHumiditySwitchScreen: {
      name?: string
      AutoMode: AutoMode
      /** True for the upper limit, false for the lower. */
      operateMoreType: boolean
      /** Receives the edited rule when the user saves. */
      callBack(autoMode: AutoMode): void
      thing: Thing
      unit: 'c' | 'f'
    }
  }
}

const states = [
  ['on', 'POWER_ON_STATE_ITEM_ON'],
  ['off', 'POWER_ON_STATE_ITEM_OFF'],
] as const

/** Edits one limit of automatic control, and what the relay does beyond it. */
export default observer(function TemperatureAndHumiditySwitchScreen(
  props: ScreenProps<'TemperatureAndHumiditySwitchScreen'>,
) {
  const { navigation, route } = props
  const { name = '', AutoMode, operateMoreType, callBack, thing, unit } = route.params
  // The function form runs only in the first render. A copy made in each render would throw away
  // what the user has typed.
  const [edited] = useState(() => AutoMode.copy())
  // A text and not a second object, so later edits can't alter it. Changing 30 to 31 and back to
  // 30 gives the same text again, and the page then counts as unchanged.
  const [before] = useState(() => edited.describe())
  // Both keys are chosen together, so a limit is never edited with the relay state of the other
  // side.
  const [valueKey, stateKey] = operateMoreType
    ? (['highValue', 'highOperate'] as const)
    : (['lowValue', 'lowOperate'] as const)
  const value = edited[valueKey]
  const { controlType: quantity = 'temperature' } = edited
  // From the params and not from the device, so the check uses the unit in which the page was
  // opened.
  const isFahrenheit = unit === 'f'

  const save = () => {
    // An empty limit passes, because `findRangeFault` skips whatever isn't a number; this is how a
    // user removes a limit. With the default humidity range of 0 to 100, a value of 101 is refused
    // and the page stays open.
    const fault = findRangeFault(thing, quantity, [value], isFahrenheit)
    if (fault) return void ToastUtil.showToast(fault)
    callBack(edited)
    navigation.pop()
  }
  useHeader(navigation, name, I18n.t('Save'), save, edited.describe() !== before)
  return (
    <Page>
      <Group>
        <NumberRow
          title={I18n.t('AUTO_CTL_LIMIT')}
          label={name}
          unit={getSign(quantity, isFahrenheit)}
          isSigned={quantity === 'temperature'}
          value={value === '' ? undefined : value}
          onChange={(next) => edited.set({ [valueKey]: next ?? '' })}
        />
      </Group>
      <Group title={I18n.t('AUTO_CTL_THEN')}>
        {states.map(([state, text]) => (
          <Row
            key={state}
            name={I18n.t(text)}
            picked={edited[stateKey] === state}
            onPress={() => edited.set({ [stateKey]: state })}
          />
        ))}
      </Group>
    </Page>
  )
})
