/*
 * Edits the price of a kWh, which is kept in the device's tag `rate`. The stored price and the
 * typed one are held apart; the page compares them to know whether there is a draft, and saving
 * writes the typed one to the tag.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { tagOf } from '../../../things/changes/ofThing'
import { useFresh } from '../../../things/changes/useFresh'
import { NumberRow } from '../../../things/kits/readings/NumberField'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { toast } from '../../../ui/toasts/ToastUtil'
import { useRate } from './rate'

declare module '../../../core/module' {
  interface Routes {
    RateDetailScreen: { thing: Thing }
  }
}

/** Sets the price of a kWh. */
export default observer(function RateDetailScreen({ navigation, route }: ScreenProps<'RateDetailScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const rate = useRate(thing)
  // Created once in the state's initializer, so that refreshing and saving use the same accessor
  // for as long as the page is open.
  const [stored] = useState(() => tagOf<unknown>(thing, 'rate', (raw) => raw ?? ''))
  // The outer function is the initializer and the inner one the value, as React would call a
  // function passed directly. A failed refresh is ignored, and the price known so far stays.
  const [refresh] = useState(() => () => void stored.refresh!().catch(() => undefined))
  useFresh(refresh)
  // The object tells an emptied field, `{ price: undefined }`, from one that wasn't touched. With
  // a bare number, clearing the field would bring back the stored price.
  const [typed, setTyped] = useState<{ price: number | undefined }>()
  const price = typed ? typed.price : rate
  const save = async () => {
    // An empty field, 0 and negative numbers end in the message and `false`, without touching the
    // stored price.
    if (price && price > 0) return stored.change(() => price)
    toast('RATE_WRONG')
    return false
  }
  const name = I18n.t('POWER_PRICE')
  return (
    <Page navigation={navigation} title={name} draft={{ isChanged: price !== rate, save }}>
      <Group note={I18n.t('RATE_NOTE')}>
        <NumberRow
          label={name}
          unit={I18n.t('RATE_PER_KWH')}
          value={price}
          onChange={(next) => setTyped({ price: next })}
        />
      </Group>
    </Page>
  )
})
