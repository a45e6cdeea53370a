import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import type { Result } from '../../../core/result'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { AlarmHistoryApi } from '../../../things/history/AlarmHistoryApi'
import { AlarmHistoryPagingUtil, OperationAlarmHistoryPagingUtil } from '../../../things/history/alarmPagers'
import { HistoryTimeLine } from '../../../things/history/HistoryTimeLine'
import type { HistoryPage } from '../../../things/history/PagingUtil'
import { isOwners } from '../../../things/settings/deviceRows'
import { toast } from '../../../ui/toasts/ToastUtil'
import { RfBridgeRemoteUtil } from '../../../things/model/RfBridgeRemoteUtil'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { DangerButton } from '../../../ui/page/Buttons'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { getChannels } from './records'

const noRemote = { name: '', remote_type: '', buttonName: [] }

/** Lists when a remote was pressed. The owner may clear the alarms. */
export default observer(function AlarmHistoryScreen({ navigation, route }: ScreenProps<'AlarmHistoryScreen'>) {
  const { thing, item = noRemote } = route.params
  const isOperationRecord = RfBridgeRemoteUtil.getIsOperationRecordByRemoteType(thing, item.remote_type)
  const rfChls = isOperationRecord ? RfBridgeRemoteUtil.getRfChlsStringFromZyxInfo(item) : undefined
  const [rfChl] = getChannels(item)
  const [pager] = useState(() => {
    const Pager = isOperationRecord ? OperationAlarmHistoryPagingUtil : AlarmHistoryPagingUtil
    const getHistoryMethod = async ({ deviceid, fromTimeStamp, pageSize }: HistoryPage) =>
      // without a channel the cloud would answer with the alarms of all remotes
      rfChl === undefined
        ? { error: 0, data: { alarmHistories: [] } }
        : AlarmHistoryApi.getAlarmHistoryMethod(deviceid, 'rf', fromTimeStamp, pageSize, rfChl, rfChls)
    return new Pager({ thing, getHistoryMethod })
  })

  const clearHistory = async () => {
    if (!netWorkStore.network.isNetConnected) return toast('NETWORK_DISABLE')
    if (!isOwners(thing)) return toast('SHARED_NOT_AUTH')
    const deleting = AlarmHistoryApi.deleteAlarmHistory(thing.deviceid, 'rf', rfChl, rfChls).catch(
      (failure: Result) => ({ error: failure?.error || 1 }),
    )
    const isAwaited = await LoadingUtil.during(deleting)
    if ((await deleting).error) return toast('OPERATE_FAIL')
    pager.clear()
    toast('SUCCED')
    if (isAwaited) closePage(navigation)
  }
  const askToClear = () =>
    DialogUtil.createWarnDialog({
      title: I18n.t('IS_CLEAR_RECORD_HISTORY'),
      cancelText: I18n.t('CLEAR_RECORD'),
      cancelCallBack: () => void clearHistory(),
      confirmText: I18n.t('CANCEL'),
    })
  const hasRows = pager.listData.length > 0
  return (
    <Page
      navigation={navigation}
      title={I18n.t(isOperationRecord ? 'PUSH_RECORD' : 'ALARM_RECORD')}
      scrolls={false}
      bottom={
        !isOperationRecord && <DangerButton name={I18n.t('CLEAR_RECORD')} disabled={!hasRows} onPress={askToClear} />
      }
    >
      <HistoryTimeLine pager={pager} empty={{ title: I18n.t('ZIGBEE_SUB_SENSOR_DATA_EMPTY') }} />
    </Page>
  )
})
