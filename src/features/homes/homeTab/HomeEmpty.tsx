import { observer } from 'mobx-react-lite'
import { freshness } from '../../../things/model/freshness'
import { laterView } from '../../../ui/later'
import type { EmptyProps } from './EmptyPlace'
import { HomeListSkeleton } from './HomePageSkeleton'

const EmptyPlace = laterView(async () => (await import('./EmptyPlace')).EmptyPlace)

/** Shown in place of the devices: a skeleton while they load, later the reason why there are none. */
export const HomeEmpty = observer(function HomeEmpty(props: EmptyProps) {
  return freshness.state === 'loading' ? <HomeListSkeleton /> : <EmptyPlace {...props} />
})
