/*
 * Shows through which hubs a Matter device can be reached. `useHubs` asks the server when the
 * screen opens, after a reconnect, on a pull and on a retry, and keeps one value that is either
 * the hubs or the state of the search. The screen then splits the hubs into those that the app has
 * as devices, which get a full device row, and the others, of which it shows just the name.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useRef, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { MatterServerApi } from '../../../connectivity/matter/MatterServerApi'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { onReconnect } from '../../../core/session/onReconnect'
import { I18n } from '../../../core/texts/I18n'
import { isRecord, toList } from '../../../core/util/outside'
import { Router } from '../../../ui/icons'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import { IndicatorRowListItemComponent } from '../../cards/rows'
import type { Thing } from '../../model/Thing'
import { ThingsStore } from '../../model/ThingsStore'
import { useCurrentThing } from '../../model/useCurrentThing'

declare module '../../../core/module' {
  interface Routes {
    MatterHubCenterScreen: { thing: Thing }
  }
}

interface Hub {
  deviceid: string
  name: string
}
/** The result of the search for hubs. */
type Found = readonly Hub[] | 'searching' | 'failed'

/** The hubs that reach a device, also offline ones. Only the answer to the latest search counts. */
function useHubs(deviceid: string) {
  const [found, setFound] = useState<Found>('searching')
  const latestSearch = useRef(0)
  const search = useCallback(async () => {
    // Each search takes the next number. If a pull starts search 2 while 1 is still running, the
    // answer to 1 finds 2 in `latestSearch` and is dropped, even if it comes last.
    const own = ++latestSearch.current
    const answer = await MatterServerApi.getServeMatterReachableHubs({ deviceIds: deviceid, includeOfflineHub: true })
    if (own === latestSearch.current) setFound(answer ? toList<Hub>(answer.hubs).filter(isRecord) : 'failed')
  }, [deviceid])
  // Raising the number makes a running search outdated, so its answer sets no state after the
  // screen has closed or the device has changed.
  const giveUp = useCallback(() => void latestSearch.current++, [])
  // `search` changes with `deviceid`, so another device ends the old listener and starts a new
  // search.
  useEffect(() => {
    void search()
    const stop = onReconnect(search)
    return () => {
      stop()
      giveUp()
    }
  }, [search, giveUp])
  // Goes back to the spinner first. A pull or a reconnect calls `search` alone, which leaves the
  // present rows in place until the answer is there.
  const retry = () => {
    setFound('searching')
    void search()
  }
  return { found, search, retry }
}

/** The hubs that connect a Matter device with the cloud, for use away from home. */
export default observer(function MatterHubCenterScreen({ navigation, route }: ScreenProps<'MatterHubCenterScreen'>) {
  const styles = hubStyles.use()
  const { deviceid, name } = useCurrentThing(route.params.thing, navigation)
  const { found, search, retry } = useHubs(deviceid)
  const { indicator, list, around } = usePullToRefresh(search)
  // Empty while searching and after a failure too, so the empty state below must also check that
  // `found` isn't a text.
  const hubs = typeof found === 'string' ? [] : found
  // A hub that the store doesn't find becomes an empty list, which `flatMap` removes.
  const known = hubs.flatMap((hub) => ThingsStore.findDeviceEntityById(hub.deviceid) ?? [])
  const others = hubs.filter((hub) => !known.some((thing) => thing.deviceid === hub.deviceid))
  return (
    <Page navigation={navigation} title={I18n.t('MATTER_CNETER')} scrolls={false}>
      <View {...around} style={styles.fill}>
        {indicator}
        <ScrollView {...list} contentContainerStyle={styles.content}>
          {found === 'searching' && <Spinner accessibilityLabel={I18n.t('LOADING')} style={styles.fill} />}
          {found === 'failed' && <ErrorState desc={I18n.t('MATTER_HUBS_FAILED')} onRetry={retry} />}
          {typeof found !== 'string' && !hubs.length && (
            <EmptyState icon={Router} title={I18n.t('MATTER_HUBS_NONE')} desc={I18n.t('MATTER_HUBS_NONE_DESC')} />
          )}
          {hubs.length > 0 && <QXText role="note">{I18n.t('MATTER_HUBS_NOTE', { name })}</QXText>}
          {known.map((thing) => (
            <IndicatorRowListItemComponent key={thing.deviceid} {...{ thing, navigation }} isDetailPage />
          ))}
          {others.length > 0 && (
            <Group title={I18n.t('MATTER_HUBS_ELSEWHERE')}>
              {others.map((hub) => (
                <Row key={hub.deviceid} icon={Router} name={hub.name} />
              ))}
            </Group>
          )}
        </ScrollView>
      </View>
    </Page>
  )
})

/**
 * `flexGrow` stretches short content to the height of the scroll view, which gives the spinner's
 * `flex: 1` room to fill.
 */
const hubStyles = createStyles(() => ({
  fill: { flex: 1 },
  content: { flexGrow: 1, gap: VerticalSize(20), padding: HorizontalSize(28) },
}))
