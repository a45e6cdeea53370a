import { observable, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { afterAWhile, loadBehind } from '../../../../core/launch/firstPage'
import type { ScreenNavigation } from '../../../../core/module'
import { laterView } from '../../../../ui/later'

const List = laterView(async () => (await loadBehind(() => import('./ThirdPartSupportList'))).default)

const isDue = observable.box(false)
let waiting: Promise<void> | undefined

/** The row comes while nobody looks: until then it asks neither the phone nor the cloud. */
export const SuggestionPlace = observer(function SuggestionPlace(props: { navigation: ScreenNavigation }) {
  useEffect(() => void (waiting ??= afterAWhile().then(() => runInAction(() => isDue.set(true)))), [])
  return isDue.get() ? <List {...props} /> : null
})
