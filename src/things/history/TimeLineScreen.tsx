/*
 * Shows a history as a page with a title, the list and, if wanted, something below it. Each of the
 * two screens makes a pager from its route's params and hands it to `TimeLinePage`, which does the
 * drawing. The pager holds the rows, so the list and the button below work on the same data.
 */
import { observer } from 'mobx-react-lite'
import { type ComponentProps, type ReactNode, useState } from 'react'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import type { TimeLineRecord } from '../../ui/lists/QXRecordTimeLine'
import { Page, useHeader } from '../../ui/page/Page'
import type { Thing } from '../model/Thing'
import { DeleteHistoryButton } from './DeleteHistoryButton'
import { DeviceOperateRecordApi } from './DeviceOperateRecordApi'
import { HistoryTimeLine } from './HistoryTimeLine'
import type { GetHistory, PagerOptions, PagingUtil } from './PagingUtil'
import { ZigbeePagingUtil } from './sensorPagers'

interface TimeLineParams {
  title: string
  thing: Thing
  /** How the records become rows. */
  pagingUtil: new (options: PagerOptions) => PagingUtil
  getHistoryMethod: GetHistory
  /** A button below the list; `clear` empties the list. */
  getBottomDeleteBtn?(listData: readonly TimeLineRecord[], clear: () => void): ReactNode
  onPressItem?(press: { item: TimeLineRecord; index: number }): void
}
/**
 * Adds both routes to the app's own, so that `ScreenProps` knows their params. The sensor's route
 * needs only the thing, as its screen chooses the pager and the request itself.
 */
declare module '../../core/module' {
  interface Routes {
    TimeLineScreen: TimeLineParams
    ZigBeeSubDeviceHistoryScreen: { thing: Thing }
  }
}

interface PageProps extends Pick<TimeLineParams, 'title' | 'onPressItem' | 'getBottomDeleteBtn'> {
  navigation: ScreenProps['navigation']
  pager: PagingUtil
  empty?: ComponentProps<typeof HistoryTimeLine>['empty']
}
/** The page of a history that `pager` reads. */
export const TimeLinePage = observer(function TimeLinePage(props: PageProps) {
  const { navigation, title, pager, empty, onPressItem, getBottomDeleteBtn } = props
  useHeader(navigation, title)
  return (
    <Page scrolls={false} bottom={getBottomDeleteBtn?.(pager.listData, () => pager.clear())}>
      <HistoryTimeLine {...{ pager, empty, onPressItem }} />
    </Page>
  )
})

/** The page of a history that the params of its route describe. */
export function TimeLineScreen({ navigation, route }: ScreenProps<'TimeLineScreen'>) {
  // What remains in `page` is the title and the optional callbacks, which go to `TimeLinePage`
  // unchanged.
  const { pagingUtil: Pager, thing, getHistoryMethod, ...page } = route.params
  // The function runs only at the first rendering, so the pager keeps its rows when the screen
  // renders again. Params that change later don't reach it.
  const [pager] = useState(() => new Pager({ thing, getHistoryMethod }))
  return <TimeLinePage {...{ navigation, pager }} {...page} />
}

/** The history of a hub's sensor. */
export function ZigBeeSubDeviceHistoryScreen({ navigation, route }: ScreenProps<'ZigBeeSubDeviceHistoryScreen'>) {
  const { thing } = route.params
  const getHistoryMethod = DeviceOperateRecordApi.getDeviceOperateRecordHttp
  const [pager] = useState(() => new ZigbeePagingUtil({ thing, getHistoryMethod }))
  // `clear` runs once the button reports the deletion; without it the deleted rows would stay in
  // the list.
  return (
    <TimeLinePage
      {...{ navigation, pager }}
      title={I18n.t('PUSH_RECORD')}
      empty={{ title: I18n.t('NOTHING_RECORDED') }}
      getBottomDeleteBtn={(listData, clear) => <DeleteHistoryButton {...{ thing, listData }} onDeleted={clear} />}
    />
  )
}
