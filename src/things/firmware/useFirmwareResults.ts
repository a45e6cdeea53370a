import { useEffect } from 'react'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { I18n } from '../../core/texts/I18n'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import type { Thing } from '../model/Thing'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'

/** For pages of devices behind a hub: tells how their firmware update ended, as long as the page is open. */
export function useFirmwareResults(thing: Thing): void {
  const takesFirmware = DeviceFunctionCreator.isSupportNewVersionSubDeviceOta(thing)
  useEffect(() => {
    if (!takesFirmware) return undefined
    const tell = (isDone: unknown) => ToastUtil.showToast(I18n.t(isDone ? 'DORRIK_OTA_SUCCESS' : 'FAILED_TRY_AGAIN'))
    const subscription = AppEventEmitter.addListener('ZIGBEE_SUBDEVICE_OTA_STATE', tell)
    return () => subscription.remove()
  }, [takesFirmware])
}
