import { useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { SecurityLogsPagingUtil } from '../../../things/history/alarmPagers'
import type { PagingUtil } from '../../../things/history/PagingUtil'
import { TimeLinePage } from '../../../things/history/TimeLineScreen'
import type { Thing } from '../../../things/model/Thing'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { getScene } from './cloudModes'

interface Props {
  navigation: ScreenNavigation
  route: { params: { thing: Thing } }
}

/** Creates the page that lists the alarms of a hub. */
export const securityLog = (createPager: (hub: Thing) => PagingUtil) =>
  function SecurityLog({ navigation, route }: Props) {
    const [pager] = useState(() => createPager(route.params.thing))
    const empty = { title: I18n.t('NOTHING_RECORDED'), desc: I18n.t('SECURITY_LOG_EMPTY') }
    return <TimeLinePage {...{ navigation, pager, empty }} title={I18n.t('SMART_SECURITY_LOG')} />
  }

/** Reads the alarms of a hub whose modes are stored by the cloud. */
export function createCloudLog(thing: Thing): PagingUtil {
  const sceneId = getScene(thing)?.['sceneId']
  return new SecurityLogsPagingUtil({
    thing,
    historyKey: 'histories',
    async getHistoryMethod(from) {
      const reply = await sceneHttp.deviceFeatureHistory({ sceneId, from, num: 15 })
      // the cloud may refuse a hub without saved modes, but no alarm can have been raised there
      return sceneId || !reply.error ? reply : { error: 0, data: { histories: [] } }
    },
  })
}
