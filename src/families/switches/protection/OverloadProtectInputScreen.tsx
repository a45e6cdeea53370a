/*
 * Lets the user type one limit and hands the result back to the page that opened it. The value
 * comes in as hundredths, is edited as a plain number in the unit itself, and goes out as
 * hundredths again. Nothing is sent to a device from here: callBack gets the number once it is in
 * range and findFault has no objection.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { NumberRow } from '../../../things/kits/readings/NumberField'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { toast } from '../../../ui/toasts/ToastUtil'
import { fromHundredths, type Range, toHundredths, writeRange } from './limits'

/** The params of the page that edits one limit. */
export interface LimitInput {
  name: string
  unit: string
  /** In hundredths of the unit. */
  value: number
  inputRange: Range
  /** Why this value can't be used, although it is in range. */
  findFault?(value: number): TextKey | undefined
  callBack(value: number): void
}

/** Edits one limit of a device. */
export default function OverloadProtectInputScreen(props: ScreenProps<'OverloadProtectInputScreen'>) {
  const { navigation, route } = props
  const { name, unit, value, inputRange, findFault, callBack } = route.params
  const [typed, setTyped] = useState<number | undefined>(fromHundredths(value))
  const range = writeRange(inputRange, unit)
  const save = () => {
    // An empty field becomes NaN, which fails both comparisons below and so counts as outside the
    // range. A typed 12.5 becomes 1250.
    const next = toHundredths(typed ?? Number.NaN)
    const isInside = next >= inputRange.min && next <= inputRange.max
    const fault = isInside ? findFault?.(next) : 'LIMIT_OUTSIDE'
    if (fault) toast(fault, { range })
    else callBack(next)
    return !fault
  }
  return (
    <Page navigation={navigation} title={name} draft={{ isChanged: typed !== fromHundredths(value), save }}>
      <Group note={I18n.t('LIMIT_RANGE', { range })}>
        <NumberRow label={name} unit={unit} value={typed} onChange={setTyped} />
      </Group>
    </Page>
  )
}
