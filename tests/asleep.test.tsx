/*
 * Starts a command, moves only the clock on by an hour while the command waits, and checks that
 * nothing more is sent. The first table holds a press at the request to ThingHttp.getSingleThing,
 * which is refused after the jump; one toast and no command must follow. The second table sleeps
 * between two steps of a sequence and counts the calls of OperatorUtils.handle. Since only Date is
 * faked, promises and real timers go on and the waiting code can finish.
 */
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, it, onTestFinished, vi } from 'vitest'
import { ThingHttp } from '../src/connectivity/devices/ThingHttp'
import { OperatorUtils } from '../src/connectivity/operator/OperatorUtils'
import { operatorWorld } from '../src/connectivity/operator/operatorWorld'
import { RequestQueueOperator } from '../src/connectivity/operator/RequestQueueOperator'
import { WsManager } from '../src/connectivity/socket/WsManager'
import { HttpErrorCodes } from '../src/core/errors/HttpErrorCodes'
import { netWorkStore } from '../src/core/session/NetWorkStore'
import { sendCommand } from '../src/families/lights/radio/controls/sendCommand'
import type { LISTENING_LIGHT_PROTOCOL } from '../src/families/lights/radio/protocols/LISTENING_LIGHT_PROTOCOL'
import { playStoredScene } from '../src/families/lights/shared/playScene'
import { guard as hubGuard } from '../src/families/panels/dorrik/guard'
import { LockableDoorScreen } from '../src/families/remotes/doorRemote/pages'
import { slotsOf } from '../src/families/sensors/doorbell/slots'
import { switchAllOff } from '../src/features/smart-centre/operation/operation'
import { openPage } from '../src/things/detail/openPage'
import { aHome } from '../src/things/kits/aHome'
import { GroupEntity } from '../src/things/model/GroupEntity'
import type { Thing } from '../src/things/model/Thing'
import { PermissionUtils } from '../src/ui/permissions/PermissionUtils'
import { ToastUtil } from '../src/ui/toasts/ToastUtil'
import { aSimulatedHome } from './editors/simulatedHome'
import { readKinds } from './simulatedTypes'
import { rows } from './typeRows'

// The user presses and locks the phone at once, while the cloud is being asked. Its timers stand still for an hour: then
// the user doesn't expect the command any more. Gates and widgets have such a test beside them.

const hour = 3_600_000
const kinds = readKinds()

/**
 * Goes through the page and its button, in two acts, since the button can be found only once the
 * page is drawn.
 */
async function openDoor(door: Thing) {
  await act(async () => void openPage(LockableDoorScreen, door))
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Open' })))
}
const presses: [name: string, uiid: number, press: (thing: Thing) => unknown][] = [
  ['a door isn’t opened', 213, openDoor],
  ['the alarm isn’t armed', 204, (hub) => hubGuard.arm(hub, 0, true)],
  ['a lamp doesn’t play a scene', 103, (lamp) => playStoredScene(lamp, ['color'], () => ({ ltype: 'color' }))],
  ['a setting isn’t changed', 233, (doorbell) => slotsOf(doorbell).change((slots) => slots.slice(1))],
]

it.each(presses)('after an hour of sleep %s, and the user is told', async (_, uiid, press) => {
  // The network store outlives the test, so its old value is kept here before it is overwritten,
  // and put back at the end.
  const { isNetConnected } = netWorkStore.network
  netWorkStore.network.isNetConnected = true
  onTestFinished(() => {
    netWorkStore.network.isNetConnected = isNetConnected
    vi.useRealTimers()
    vi.restoreAllMocks()
  })
  const told = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  // ToastUtil.showToast is looked up at each call, so the text reaches the spy above.
  HttpErrorCodes.ports.showToast = (text) => ToastUtil.showToast(text)
  vi.spyOn(PermissionUtils, 'checkBlueToothState').mockResolvedValue(true)
  const [thing] = aSimulatedHome({ uiid, params: kinds.get(uiid)!.params! }).things
  const commands = [
    vi.spyOn(OperatorUtils, 'handle'),
    vi.spyOn(OperatorUtils, 'handleWithVibrate'),
    vi.spyOn(RequestQueueOperator, 'request'),
    vi.spyOn(WsManager, 'send'),
  ]
  // A promise runs its executor at once, so the next line has replaced this empty function before
  // the press begins.
  let fail: (reason: object) => void = () => undefined
  vi.spyOn(ThingHttp, 'getSingleThing').mockReturnValue(new Promise((_done, refuse) => (fail = refuse)))
  // Not awaited, as a command may hang until the request is refused further down.
  void press(thing!)
  await vi.waitFor(() => expect(ThingHttp.getSingleThing).toHaveBeenCalled())
  // The clock may jump only once the request is under way, or the press itself would count from
  // the later hour. Timers stay real, as waitFor needs them.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + hour })
  await act(async () => fail({ error: 5000 }))
  await vi.waitFor(() => expect(told.mock.calls).toEqual([['That didn’t work. Check your connection and try again.']]))
  // The spies cover several ways out, and listing their calls shows in a failure what was sent.
  expect(commands.flatMap(({ mock }): unknown[] => mock.calls)).toEqual([])
})

const fallAsleep = () => vi.setSystemTime(Date.now() + hour)
/** A group of two lamps that only the phone reaches. */
function aRadioGroup(): GroupEntity {
  const { things } = aHome(
    rows,
    { uiid: 184, params: { addr: '5a3c1e01' } },
    { uiid: 184, params: { addr: '5a3c1e02' } },
  )
  const group = new GroupEntity({ itemType: 3, itemData: { id: 'group', params: {} } })
  group.deviceList = [...things]
  group.updateWithDeviceEntity(things[0]!)
  return group
}
const sequences: [name: string, run: () => Promise<unknown>, sent: number][] = [
  [
    'the other devices stay on',
    async () => {
      // Not awaited yet: the code runs up to its first wait, then the clock jumps. Of the 12
      // devices 10 get a command, and the result lists the other 2.
      const ending = switchAllOff(aHome(rows, ...Array.from({ length: 12 }, () => ({ uiid: 1 }))).things)
      fallAsleep()
      expect(await ending).toHaveLength(2)
    },
    10,
  ],
  [
    'the other lamps of a group stay as they are',
    async () => {
      const { protocol } = aRadioGroup()
      const sending = sendCommand(protocol as LISTENING_LIGHT_PROTOCOL, 'AUXILIARY_LIGHT1')
      fallAsleep()
      expect(await sending).toBe(false)
    },
    1,
  ],
  [
    'a group that had to wait for its members stays as it is',
    async () => {
      const group = aRadioGroup()
      // Sleeps inside the wait for the members, so the clock has moved before the first command:
      // none may go out, and the error isn’t 0.
      vi.spyOn(operatorWorld, 'awaitMembers').mockImplementation(async () => {
        fallAsleep()
        return group as never
      })
      expect((await OperatorUtils.hanldeGroupOperator(group as never, { switch: 'on' })).error).not.toBe(0)
    },
    0,
  ],
]
it.each(sequences)('if the phone sleeps between two steps, %s an hour later', async (_, run, sent) => {
  vi.useFakeTimers({ toFake: ['Date'] })
  onTestFinished(() => {
    vi.useRealTimers()
    vi.restoreAllMocks()
  })
  await run()
  expect(OperatorUtils.handle).toHaveBeenCalledTimes(sent)
})
