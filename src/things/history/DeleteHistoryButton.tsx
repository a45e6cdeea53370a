import { useState } from 'react'
import type { Result } from '../../core/result'
import { I18n } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { DangerButton } from '../../ui/page/Buttons'
import { toast } from '../../ui/toasts/ToastUtil'
import type { Thing } from '../model/Thing'
import { isOwners } from '../settings/deviceRows'
import { AlarmHistoryApi } from './AlarmHistoryApi'
import { DeviceOperateRecordApi } from './DeviceOperateRecordApi'

interface Props {
  thing: Thing
  listData: readonly unknown[]
  /** The kind of alarms to delete; without it the history of operations is deleted. */
  type?: string
  onDeleted(): void
}

/** A button that deletes a device's history from the cloud, after a question. Only the device's owner sees it. */
export function DeleteHistoryButton({ thing, listData, type, onDeleted }: Props) {
  const [isBusy, setBusy] = useState(false)
  const { deviceid, name } = thing
  const remove = async () => {
    const isSure = await DialogUtil.askWarnDialog({
      title: I18n.t('HISTORY_DELETE_ASK', { name }),
      desc: I18n.t('HISTORY_DELETE_NOTE'),
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('HISTORY_DELETE'),
      isDanger: true,
    })
    if (!isSure) return
    setBusy(true)
    const reply = await (
      type
        ? AlarmHistoryApi.deleteAlarmHistory(deviceid, type)
        : DeviceOperateRecordApi.clearDeviceOperateRecordHttp({ deviceid })
    ).catch((error: unknown) => error as Result)
    setBusy(false)
    if (reply && reply.error === 0) onDeleted()
    else toast('OPERATE_FAIL')
  }
  // there is nothing to delete, or the device isn't the user's own
  if (!listData.length || !isOwners(thing)) return null
  return <DangerButton name={I18n.t('HISTORY_DELETE')} busy={isBusy} onPress={remove} />
}
