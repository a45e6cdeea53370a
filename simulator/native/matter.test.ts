/*
 * Runs the app's Matter transport against the simulated kit of `matter.ts`. A plain thing is first
 * made to act as a plug with two channels, then the app searches, connects and subscribes, and
 * only after that do commands go out. Values come back separately, as attribute reports. The last
 * test needs no home: it checks certificate chains directly.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { isAttested } from '../../src/connectivity/matter/attestation'
import { clearEmitterAndListener, startMatterSearchListener } from '../../src/connectivity/matter/MatterMdnsSearch'
import { MatterDeviceType } from '../../src/connectivity/matter/matterIds'
import { MatterReportDispatcher } from '../../src/connectivity/matter/MatterReportDispatcher'
import { matterTransport } from '../../src/connectivity/matter/matterTransport'
import { MatterSdkBridge } from '../../src/connectivity/matter/MatterSdkBridge'
import { MatterError } from '../../src/connectivity/socket/wsErrors'
import type { Thing } from '../../src/things/model/Thing'
import type { Params } from '../../src/things/templates/template'
import matter from './matter'
import { approvedCertificates, forged, genuine, paiAkid } from './peers/certificates'
import { getFabricId } from './peers/matterCloud'
import { getShown, openHome } from './testing/openHome'

const ends: (() => unknown)[] = []
afterEach(async () => {
  // One after the other, in the order of registration, as an end may return a promise.
  for (const end of ends.splice(0)) await end()
})

/**
 * The position in this list is the outlet: outlet 0 is endpoint 1, and outlet 1 is endpoint 2. The
 * simulator looks it up in the same way.
 */
const endpointList = [{ endpointValue: 1 }, { endpointValue: 2 }]
const switches = [0, 1].map((outlet) => ({ outlet, switch: 'off' }))
const plans = [{ name: 'Plug', uiid: 30000, params: { matterNodeId: '77', endpointList, switches } }]

/** Lets a device act as a Matter plug does in the app. */
function actAsMatterPlug(thing: Thing): void {
  const { protocol } = thing
  Object.assign(protocol, {
    matterNodeId: thing.params['matterNodeId'],
    matterType: MatterDeviceType.pluginMatterType,
    getOnOffEndpointInfo: () => endpointList,
    // Reads just the first channel. For example, outlet 1 with 'on' becomes `sendOn` with [2],
    // which the simulator turns back into outlet 1.
    parseMatterParams({ switches: [channel] }: Params) {
      const matterFuncParams = [endpointList[channel.outlet]!.endpointValue]
      return {
        clusterType: 'ClusterTypeOnOff',
        clusterMethod: channel.switch === 'on' ? 'sendOn' : 'sendOff',
        matterFuncParams,
      }
    },
  })
  // Reports go into params of their own, such as 'endpoint 2', so that a test can tell them from
  // the `switches` that a command sets.
  const remove = MatterReportDispatcher.getInstance().addHandler({
    filter: ({ nodeId }) => nodeId === protocol.matterNodeId,
    handler: ({ endpointValue, value }) =>
      thing.updateParams({ [`endpoint ${endpointValue}`]: value ? 'on' : 'off' }, 'matter'),
  })
  ends.push(remove)
}

async function openPlugHome() {
  const home = openHome([matter], plans)
  const [thing] = home.things
  actAsMatterPlug(thing!)
  ends.push(clearEmitterAndListener, home.close)
  // Must precede the search: the simulator announces devices as fabric id, hyphen and node number,
  // with the fabric id derived from this same `apikey`.
  await MatterSdkBridge.setControllerInfo({ adminSubject: '1', matterFabricId: getFabricId(thing!.apikey) })
  startMatterSearchListener()
  await vi.waitFor(() => expect(thing!.matter).toBe(true))
  return { ...home, thing: thing!, device: home.devices[0]! }
}
const turnOn = (outlet: number) => ({ switches: [{ outlet, switch: 'on' }] })

test('the app finds a simulated Matter device, switches it and gets its reports', async () => {
  const { world, thing, device, send } = await openPlugHome()
  expect(matterTransport.condition(thing)).toBe(true)
  expect(await send(matterTransport, thing, turnOn(1))).toMatchObject({ error: 0 })
  expect(device.itemData['params'].switches[1].switch).toBe('on')
  // The answer to the command doesn't bring this value; the report of the subscription does, so it
  // may come later.
  await vi.waitFor(() => expect(getShown(thing)['endpoint 2']).toBe('on'))
  world.report(device, turnOn(0))
  await vi.waitFor(() => expect(getShown(thing)['endpoint 1']).toBe('on'))
})

test('a refused command fails, and the app subscribes to the device again', async () => {
  const { thing, device, send } = await openPlugHome()
  device.fault = 'refuse'
  // The kit throws when the device refuses, and the transport has to turn that into an error
  // result.
  expect(await send(matterTransport, thing, turnOn(0))).toMatchObject(MatterError.DEFAULT_CATCH_ERROR)
  expect(getShown(thing)['switches']).toEqual(switches)
  // One failed command is enough to make the app treat the connection as lost.
  expect(matterTransport.condition(thing)).toBe(false)
  device.fault = undefined
  // Connecting anew takes a while, so this waits longer than the usual second.
  await vi.waitFor(() => expect(matterTransport.condition(thing)).toBe(true), 2000)
  expect(await send(matterTransport, thing, turnOn(0))).toMatchObject({ error: 0 })
})

test('only a device whose certificates lead to an approved root is genuine', () => {
  expect(isAttested(approvedCertificates, { paiAkid, ...genuine })).toBe(true)
  // `paiAkid` is the same as in the genuine case, so naming the right root isn't enough.
  expect(isAttested(approvedCertificates, { paiAkid, ...forged })).toBe(false)
  // A genuine intermediate certificate must not vouch for a device certificate that it didn't
  // sign.
  expect(isAttested(approvedCertificates, { paiAkid, pai: genuine.pai, dac: forged.dac })).toBe(false)
  // With no approved roots, even the genuine chain leads nowhere.
  expect(isAttested([], { paiAkid, ...genuine })).toBe(false)
})
