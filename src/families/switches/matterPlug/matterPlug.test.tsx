/*
 * Exercises a plug of type 30000 from its protocol up to its page. Commands go through the real
 * `matterTransport` to a mocked SDK connection, and what the node accepts is written back to the
 * plug, where `getChannels` reads it. In the other direction, `report` feeds changes into the
 * dispatcher, which reach the plug only after `listenToNodes` has been called. The page tests
 * render `PlugPage` and compare its switches and help links with the plug's state. Mocks,
 * listeners and the faked clock are undone by `onTestFinished`, so they don't leak into the next
 * test.
 */
import { act, fireEvent, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { expect, it, onTestFinished, test, vi } from 'vitest'
import { cleanSubsMatter } from '../../../connectivity/matter/MatterControlManager'
import { MatterClusterIds } from '../../../connectivity/matter/matterIds'
import { matterTransport } from '../../../connectivity/matter/matterTransport'
import { type MatterReport, MatterReportDispatcher } from '../../../connectivity/matter/MatterReportDispatcher'
import { MatterSdkBridge } from '../../../connectivity/matter/MatterSdkBridge'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { LanguageManager } from '../../../core/texts/LanguageManager'
import { openPage } from '../../../things/detail/openPage'
import { listenToNodes } from '../../../things/kits/matter/listenToNodes'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { aHome } from '../../../things/kits/aHome'
import templates from '../templates'
import PlugPage from './page'
import { getCustomViewDetails } from './Uiid30000Helper'

/** A Matter plug with two channels. */
const aPlug = (params = {}): Thing => {
  // Outlets are positions in this list: endpoint 11 is outlet 0 and endpoint 12 is outlet 1. As no
  // `switches` are given, `adopt` makes one channel per endpoint, both off.
  const endpointList = [{ endpointValue: 11 }, { endpointValue: 12 }]
  return aHome(templates, { uiid: 30000, params: { matterNodeId: '7', endpointList, ...params } }).things[0]!
}
/** Whether each of the plug's channels is on. */
const getChannels = ({ protocol }: Thing) => protocol.indexOnSwitches!(2)

/** A node that refuses commands for some of its endpoints. `onCall` is called with each command. */
function connectNode(refused: number[] = [], onCall: () => unknown = () => undefined) {
  const calls: string[] = []
  const answer = (name: string) => async (endpoint: number) => {
    // Recorded before a refusal is thrown, so `calls` also contains the commands that the node has
    // refused.
    calls.push(`${name} ${endpoint}`)
    onCall()
    if (refused.includes(endpoint)) throw new Error('refused')
  }
  const spy = vi
    .spyOn(MatterSdkBridge, 'createClusterAndConnect')
    .mockResolvedValue({ sendOn: answer('on'), sendOff: answer('off') } as never)
  onTestFinished(() => {
    spy.mockRestore()
    cleanSubsMatter()
  })
  // Only the accepted params are written back, with 'matter' as their source, so a refused channel
  // keeps its former state.
  const send = (thing: Thing, params: object) =>
    matterTransport.send({ thing, params, update: (target, accepted) => target.updateParams(accepted, 'matter') })
  return { calls, send }
}

it('a plug gets one command for each endpoint', async () => {
  const plug = aPlug()
  const { calls, send } = connectNode()
  // Two channels in one command take the path through `switchEach`, while the single toggle below
  // becomes one cluster call.
  expect(await send(plug, plug.protocol.turnAll!(true, 2))).toMatchObject({ error: 0 })
  await send(plug, plug.protocol.toggleIndex!(1))
  expect([calls, getChannels(plug)]).toEqual([
    ['on 11', 'on 12', 'off 12'],
    [true, false],
  ])
})

it('only channels that have accepted are shown as switched', async () => {
  const plug = aPlug()
  // Endpoint 11 refuses, but `switchEach` goes on to 12 and returns only outlet 1. One accepted
  // channel is enough for error 0.
  const { send } = connectNode([11])
  expect(await send(plug, plug.protocol.turnAll!(true, 2))).toMatchObject({ error: 0 })
  expect(getChannels(plug)).toEqual([false, true])
  // With both endpoints refusing, nothing is done and the last failure is thrown. The channels
  // stay as they were, although "off" was asked for.
  expect((await connectNode([11, 12]).send(plug, plug.protocol.turnAll!(false, 2))).error).not.toBe(0)
  expect(getChannels(plug)).toEqual([false, true])
})

it('if the phone sleeps between two channels, the other one isn’t switched an hour later', async () => {
  // Only `Date` is faked, so promises and timers run as usual while the clock can be moved by
  // hand.
  vi.useFakeTimers({ toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  const plug = aPlug()
  // Each command moves the clock on by 3,600,000 ms, one hour. Before the second channel
  // `isExpected` compares with the start of the first step, and the loop ends after 'on 11'.
  const { calls, send } = connectNode([], () => vi.setSystemTime(Date.now() + 3_600_000))
  await send(plug, plug.protocol.turnAll!(true, 2))
  expect(calls).toEqual(['on 11'])
})

it('channels are read from the node while it is connected, everything else from the cloud', () => {
  const plug = aPlug()
  const push = { switches: [{ outlet: 0, switch: 'on' }], online: false }
  // While `matter` is true, the cloud's `switches` are ignored but its `online` is still taken
  // over. The same push counts in full once `matter` is false.
  plug.matter = true
  plug.updateParams(push, 'updateFromDevice')
  expect([getChannels(plug), plug.online]).toEqual([[false, false], false])
  plug.matter = false
  plug.updateParams(push, 'updateFromDevice')
  expect(getChannels(plug)).toEqual([true, false])
})

const onOff = { clusterId: MatterClusterIds.ON_OFF_CLUSTER_ID, attributeId: 0 }
const reachable = {
  clusterId: MatterClusterIds.BASIC_INFO_CLUSTER_ID,
  attributeId: MatterClusterIds.REACHABLE_ATTRIBUTE_ID,
}
/** Reports a change of the node to the app: by default, that the plug's second channel is on. */
const report = (fields: object) =>
  MatterReportDispatcher.getInstance().dispatch({
    nodeId: '7',
    endpointValue: '12',
    clusterType: 'ClusterTypeOnOff',
    matterParams: onOff,
    value: true,
    ...fields,
  } as MatterReport)

it('reports from the node are shown at once', () => {
  // The function that `listenToNodes` returns ends the listening when the test is over.
  onTestFinished(listenToNodes())
  const plug = aPlug()
  // Each of these three reports differs from a matching one in a single field: another node, an
  // endpoint the plug lacks, another cluster type. They come before the matching report, as a
  // channel that is already on would hide a wrong match.
  report({ nodeId: '8' })
  report({ endpointValue: '13' })
  report({ clusterType: 'ClusterTypeLevelControl' })
  expect(getChannels(plug)).toEqual([false, false])
  // The endpoint arrives as the text '12' but is stored as a number, so the two must be compared
  // by `isSameId`.
  report({})
  expect(getChannels(plug)).toEqual([false, true])
})

test('a plug behind a bridge is one endpoint, which reports whether the plug is online', () => {
  onTestFinished(listenToNodes())
  // Without a list, endpoint 5 is the plug's only one and therefore outlet 0. `getChannels` asks
  // for two channels, hence the false at the end.
  const plug = aPlug({ endpointList: undefined, subDeviceEndpointValue: 5 })
  report({ endpointValue: '5', clusterType: 'BasicInfoCluster', matterParams: reachable })
  report({ endpointValue: '5' })
  expect([plug.matter, getChannels(plug)]).toEqual([true, [true, false]])
})

it.each([
  ['one socket', 1, ['Device 0']],
  ['five sockets', 5, ['Device 0', 'Channel 1', 'Channel 2', 'Channel 3', 'Channel 4', 'Channel 5']],
])('a plug with %s has these switches on its page', async (_, count, names) => {
  // Only the last outlet is on, so with five sockets `isOn` has to be true because of a single
  // channel.
  const switches = Array.from({ length: count }, (__, outlet) => ({
    outlet,
    switch: outlet === count - 1 ? 'on' : 'off',
  }))
  const plug = aPlug({ endpointList: undefined, switches })
  openPage(PlugPage, plug)
  expect(screen.getAllByRole('switch').map((one) => one.getAttribute('aria-label'))).toEqual(names)
  expect(screen.queryAllByRole('button', { name: /^All/ })).toHaveLength(count > 1 ? 2 : 0)
  expect([DeviceHelper.getDeviceChannelNumber(plug), plug.protocol.isOn!()]).toEqual([count, true])
  // Hiding the common switch affects only plugs with several sockets; a single one would otherwise
  // have no switch left.
  act(() => void (plug.hideAllOnOff = true))
  expect(screen.queryAllByRole('switch', { name: 'Device 0' })).toHaveLength(count > 1 ? 0 : 1)
})

test('an offline plug leads to an article in the user’s language, while the phone has a connection', () => {
  const tag = vi.spyOn(LanguageManager, 'getLanguageTag')
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  const setConnected = (is: boolean) => runInAction(() => (netWorkStore.network.isNetConnected = is))
  onTestFinished(() => {
    tag.mockRestore()
    toast.mockRestore()
    setConnected(true)
  })
  const { navigation } = openPage(PlugPage, Object.assign(aPlug(), { online: false }))
  const openArticle = (language: string, isNetConnected = true) => {
    tag.mockReturnValue(language)
    setConnected(isNetConnected)
    // Forgets earlier calls, so that the result is undefined if this call opens no article.
    navigation.navigate.mockClear()
    getCustomViewDetails(navigation as never)
    return navigation.navigate.mock.lastCall?.[1].webUrl.uri.split('/').at(-1)
  }
  expect(screen.getByText(/Matter hub is connected/)).toBeTruthy()
  fireEvent.click(screen.getByText('Show its hubs'))
  expect(navigation.push.mock.lastCall?.[0]).toBe('MatterHubCenterScreen')
  // Both Chinese scripts share an article, and Arabic gets the English one.
  expect(['en', 'zh-Hans', 'zh-Hant', 'ar'].map((language) => openArticle(language))).toEqual([
    '17540.html',
    '17543.html',
    '17543.html',
    '17540.html',
  ])
  // The article is requested before the toasts are counted. A total of 1 also shows that the four
  // calls with a connection caused none.
  expect([openArticle('en', false), toast.mock.calls.length]).toEqual([undefined, 1])
})
