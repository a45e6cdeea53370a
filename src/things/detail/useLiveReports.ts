import { useRef } from 'react'
import { mdnsPath } from '../../connectivity/lan/mdnsPath'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import type { ScreenNavigation } from '../../core/module'
import { useFront } from '../../core/navigation/useFront'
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

/** Has a meter report every change while the page is in front. After each request it does so for a minute. */
export function useLiveReports(thing: Thing, navigation: ScreenNavigation, isWanted = true): void {
  const timer = useRef<ReturnType<typeof setInterval>>(undefined)
  const start = () => {
    askForReports(thing)
    timer.current = setInterval(() => askForReports(thing), period)
  }
  useFront(
    navigation,
    () => isWanted && start(),
    () => clearInterval(timer.current),
  )
}
