import { afterAll, beforeAll, expect, test } from 'vitest'
import { families } from '../src/start/modules'
import type { Thing } from '../src/things/model/Thing'
import { ThingsStore } from '../src/things/model/ThingsStore'
import { DeviceTemplateRegistry } from '../src/things/templates/DeviceTemplateRegistry'
import type { ServerItem } from '../src/things/templates/template'
import { readKinds } from './simulatedTypes'

beforeAll(() => DeviceTemplateRegistry.load(families))
afterAll(() => ThingsStore.clear())

const load = (items: ServerItem[]): void => {
  ThingsStore.saveFirstPage(structuredClone(items))
  ThingsStore.onFinishPage()
}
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

const describe = ({ uiid, timerData }: Thing) => [
  uiid,
  timerData.enableTimerList.map(({ mId }) => mId),
  timerData.disableTimerList.map(({ mId }) => mId),
]

test('after a visit to another home each device has all that it had', () => {
  const items = [...readKinds()].map(([uiid, { params = {}, tags = {} }]): ServerItem => {
    const deviceid = `at home ${uiid}`
    const itemData = { deviceid, name: deviceid, online: true, extra: { uiid } }
    return {
      itemType: 1,
      itemData: { ...itemData, params: { ...params, timers }, tags: { ...tags, disable_timers: disabled } },
    }
  })
  load(items)
  const before = ThingsStore.thingsList.map(describe)
  expect(before).toContainEqual([1, ['schedule', 'countdown', 'cycle'], ['paused']])
  ThingsStore.empty()
  load([])
  load(items)
  expect(ThingsStore.thingsList.map(describe)).toEqual(before)
})
