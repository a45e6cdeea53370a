import { toJS } from 'mobx'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { families } from '../src/start/modules'
import type { Thing } from '../src/things/model/Thing'
import { ThingsStore } from '../src/things/model/ThingsStore'
import { toCurrent } from '../src/things/model/useCurrentThing'
import { DeviceTemplateRegistry } from '../src/things/templates/DeviceTemplateRegistry'
import type { ServerItem } from '../src/things/templates/template'
import { readKinds } from './simulatedTypes'

beforeAll(() => DeviceTemplateRegistry.load(families))
afterAll(() => ThingsStore.clear())

const load = (items: ServerItem[]): void => {
  ThingsStore.saveFirstPage(structuredClone(items))
  ThingsStore.onFinishPage()
}
const shareTo = [{ apikey: 'ann', permit: 15 }]
const later = new Date(Date.now() + 3_600_000).toISOString()
const timer = (mId: string, kind: string, more: object) => ({ mId, tessaly_timer_type: kind, enabled: 1, ...more })
const timers = [
  timer('schedule', 'repeat', { type: 'repeat', at: '30 6 * * 1,2', do: { switch: 'on' } }),
  timer('countdown', 'delay', { type: 'once', at: later, period: '60', do: { switch: 'off' } }),
  timer('cycle', 'duration', {
    type: 'duration',
    at: `${later} 30 10`,
    startDo: { switch: 'on' },
    endDo: { switch: 'off' },
  }),
]
const disabled = [timer('paused', 'repeat', { type: 'repeat', at: '0 7 * * 3', do: { switch: 'on' }, enabled: 0 })]

/** All that a thing holds, as pages read it. */
function describe(thing: Thing) {
  const { uiid, name, online, userSetting, rawTags, params, shareToUsers, timerData, deviceFeature, protocol } = thing
  return {
    uiid,
    name,
    online,
    userSetting,
    rawTags,
    params: toJS(params),
    people: shareToUsers?.map(({ getServerData }) => getServerData()),
    timers: timerData.enableTimerList.map((timer) => timer.toJson()),
    paused: timerData.disableTimerList.map((timer) => timer.toJson()),
    scenes: deviceFeature.getDeviceSceneList(),
    state: [...(protocol.reportedKeys ?? [])].map((key) => [key, toJS(protocol.getReported(key))]),
    isOn: protocol.isOn?.(),
  }
}
const describeAll = () => new Map(ThingsStore.thingsList.map((thing) => [thing.uiid, describe(thing)]))

test('after a visit to another home each device has all that it had', () => {
  const items = [...readKinds()].map(([uiid, { params = {}, tags = {} }]): ServerItem => {
    const deviceid = `at home ${uiid}`
    const itemData = { deviceid, name: deviceid, online: true, extra: { uiid }, userSetting: { opened: 1 }, shareTo }
    return {
      itemType: 1,
      itemData: { ...itemData, params: { ...params, timers }, tags: { ...tags, disable_timers: disabled } },
    }
  })
  load(items)
  const before = describeAll()
  const opened = [...ThingsStore.thingsList]
  expect(before.get(1)).toMatchObject({ timers: timers.map(({ mId }) => ({ mId })), paused: [{ mId: 'paused' }] })
  ThingsStore.empty()
  load([])
  load(items)
  for (const [uiid, thing] of describeAll()) expect(thing).toEqual(before.get(uiid))
  // a page that has stayed open finds the new record, and with it all of this
  for (const thing of opened) expect(describe(toCurrent(thing))).toEqual(before.get(thing.uiid))
})
