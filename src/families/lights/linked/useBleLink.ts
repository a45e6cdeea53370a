import { runInAction } from 'mobx'
import { createElement, useEffect } from 'react'
import { BLEManager } from '../../../connectivity/bluetooth/BLEManager'
import { checkHasOpenBlueTooth, hasScanPermission } from '../../../connectivity/bluetooth/permissions'
import { type ScanNeed, scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Thing } from '../../../things/model/Thing'
import { bluetooth, connecting } from './connecting'
import { ConnectingMask } from './ConnectingMask'

/** How long a page shows "Connecting". */
const connectingTimeout = 15_000

/** Number of open pages of each light; the link ends with the last one. */
const pages = new Map<string, number>()

const mask = createElement(ConnectingMask)
/** Shows or hides "Connecting" on the light's page. */
const setConnecting = (deviceid: string, isTrying: boolean): void =>
  runInAction(() => void (isTrying ? connecting.set(deviceid, mask) : connecting.delete(deviceid)))

const setLack = (lack: ScanNeed | undefined): void => runInAction(() => void (bluetooth.lack = lack))

/** Connects to a light over Bluetooth, and shows that on its page. */
async function connect({ deviceid, online }: Thing): Promise<void> {
  if (online && !(await hasScanPermission())) return // the light is reachable without Bluetooth, so don't ask for permissions
  const isBluetoothOn = await checkHasOpenBlueTooth()
  setLack(isBluetoothOn ? undefined : 'power')
  if (!pages.has(deviceid) || (online && !isBluetoothOn)) return
  if (isBluetoothOn) setConnecting(deviceid, true)
  const timer = setTimeout(() => setConnecting(deviceid, false), connectingTimeout)
  try {
    const result = await BLEManager.getInstance().connect(deviceid) // if Bluetooth is off, this waits until it is turned on
    if (result?.error === 0) return
    await scanAccess.look()
    setLack(scanAccess.needs[0] ?? (result ? undefined : 'location')) // no result: an iPhone's user has refused the location
  } finally {
    clearTimeout(timer)
    setConnecting(deviceid, false)
  }
}
/** Connects to a light over Bluetooth. A failure is only logged. */
export const tryToLink = (thing: Thing): Promise<void> =>
  connect(thing).catch((error: unknown) => LogUtil.warn('useBleLink ', thing.deviceid, ' ', nameFailure(error)))

/** "Try again": first leads to the phone's settings if a permission is missing. */
export async function linkAgain(thing: Thing): Promise<void> {
  const { lack } = bluetooth
  if (lack && lack !== 'power') await scanAccess.mend(lack)
  await tryToLink(thing)
}

/** Counts an open page. Returns a function for when it closes, which ends the link after the last page. */
function openLinkedPage({ deviceid }: Thing): () => void {
  pages.set(deviceid, (pages.get(deviceid) ?? 0) + 1)
  return () => {
    const left = pages.get(deviceid)! - 1
    if (left) return void pages.set(deviceid, left)
    pages.delete(deviceid)
    const manager = BLEManager.getInstance()
    manager.setReTurnCallBack(null)
    setConnecting(deviceid, false)
    void manager.disConnect(deviceid)
  }
}

/**
 * Keeps a Bluetooth link while a light's pages are open. Connects again when the link or the cloud loses the light, and when
 * the phone's Bluetooth is turned on.
 */
export function useBleLink(thing: Thing): void {
  const { deviceid, groupThing, online, bleControl } = thing
  useEffect(() => (groupThing ? undefined : openLinkedPage(thing)), [deviceid, groupThing]) // eslint-disable-line react-hooks/exhaustive-deps -- the same light after each reload
  useEffect(() => {
    if (groupThing) return
    BLEManager.getInstance().setReTurnCallBack(() => void tryToLink(thing))
    if (!bleControl) void tryToLink(thing)
  }, [deviceid, groupThing, online, bleControl]) // eslint-disable-line react-hooks/exhaustive-deps
}
