import { useEffect } from 'react'
import { AppState } from 'react-native'
import { mdnsPath } from '../../connectivity/lan/mdnsPath'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import type { ScreenNavigation } from '../../core/module'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { toCurrent } from '../model/useCurrentThing'

/** Milliseconds between two requests for reports; each request holds for `reportSeconds`. */
const period = 50_000
const reportSeconds = 60

/** Asks the device to report every change for the next minute. */
function askForReports(thing: Thing): void {
  const current = toCurrent(thing)
  if (!DeviceHelper.isOnline(current)) return
  const path = current.mdns ? mdnsPath.LAN_CONTRO_UIACTIVE : undefined
  void OperatorUtils.handle(current, { uiActive: reportSeconds }, path, Boolean(path))
}

/** Has a meter report every change while the page is in front. The meter does so only for a minute after each request. */
export function useLiveReports(thing: Thing, navigation: ScreenNavigation, isWanted = true): void {
  const { deviceid } = thing
  useEffect(() => {
    if (!isWanted) return
    let timer: ReturnType<typeof setInterval> | undefined
    const stop = () => clearInterval(timer)
    const start = () => {
      stop()
      askForReports(thing)
      timer = setInterval(() => askForReports(thing), period)
    }
    if (navigation.isFocused()) start()
    const app = AppState.addEventListener('change', (state) => {
      if (state !== 'active') stop()
      else if (navigation.isFocused()) start()
    })
    const stops = [navigation.addListener('focus', start), navigation.addListener('blur', stop), () => app.remove()]
    return () => [stop, ...stops].forEach((end) => end())
    // oxlint-disable-next-line react/exhaustive-deps -- each load of the home makes a new record of the same device
  }, [deviceid, navigation, isWanted])
}
