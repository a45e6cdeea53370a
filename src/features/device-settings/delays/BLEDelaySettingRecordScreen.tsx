/*
 * Shows the countdowns that the cloud has on record for a device, as a timeline. The pager fetches
 * records through `getHistoryMethod` and turns each into a line, worded by `describeDelay` just as
 * on the page that starts a countdown.
 */
import { useState } from 'react'
import { ThirdPartyDeviceApi } from '../../../connectivity/devices/ThirdPartyDeviceApi'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { type HistoryPage, PagingUtil } from '../../../things/history/PagingUtil'
import { TimeLinePage } from '../../../things/history/TimeLineScreen'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Params } from '../../../things/templates/template'
import type { TimeLineRecord } from '../../../ui/lists/QXRecordTimeLine'
import { describeDelay } from './delay'

/**
 * Translates the pager's request into the names that this cloud call uses.
 */
const getHistoryMethod = ({ deviceid, pageSize, fromTimeStamp }: HistoryPage) =>
  ThirdPartyDeviceApi.getDelaySettingRecord({ deviceid, num: pageSize, from: fromTimeStamp })

class DelayPagingUtil extends PagingUtil<Params> {
  /**
   * A record with outlet 1, delay 90 and switch “on” reads “<name>: on in 1 h 30 min”. Any switch
   * value other than “on” counts as off.
   */
  override createResultItem(record: Params): TimeLineRecord {
    const outlet = toNumber(record['outlet'])
    const delay = { outlet, minutes: toNumber(record['delay']), isOn: record['switch'] === 'on' }
    const name = this.thing ? DeviceHelper.getDeviceChannelName(this.thing, outlet) : ''
    return { ...super.createResultItem(record), bottomText: describeDelay(delay, name) }
  }
}

/** Lists the countdowns of a device that doesn't report them. */
export default function BLEDelaySettingRecordScreen(props: ScreenProps<'BLEDelaySettingRecordScreen'>) {
  const { navigation, route } = props
  const { thing } = route.params
  // Created once through `useState`, as a new pager on each render would forget what it has
  // loaded.
  const [pager] = useState(() => new DelayPagingUtil({ thing, getHistoryMethod }))
  return (
    <TimeLinePage
      {...{ navigation, pager }}
      title={I18n.t('DELAY_SETTING_RECORD')}
      empty={{ title: I18n.t('DELAY_RECORD_EMPTY') }}
    />
  )
}
