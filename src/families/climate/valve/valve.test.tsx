import { act, screen } from '@testing-library/react'
import { expect, it, test, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import { dayIds } from '../programs/days'
import templates from '../templates'
import { getBatteryText, getStatusText, getTempText, getWorkModeText } from './display'
import { toDegrees } from './kit/ColorCircleSlider'
import { getDurations, getTempColor, stringToSchedule } from './model'
import valvePage from './page'
import type { THERMOSTAT_7017_PROTOCOL } from './protocol'
import { axes, toPoints } from './usage'
import { WeekDraft } from './WeekDraft'

const day = '018600d2' // from 06:30 on 21 degrees
const week = Object.fromEntries(dayIds.map((id) => [id, day]))
const aValve = (params = {}, fields = {}) => {
  const [thing] = aHome(templates, { uiid: 7017, params: { ...week, ...params }, ...fields }).things
  return { thing: thing!, protocol: thing!.protocol as THERMOSTAT_7017_PROTOCOL }
}

test('colours go from cold to warm, on half degrees alone', () => {
  expect([215, 212, 30, 360, undefined].map(getTempColor)).toEqual(['#FEBC08', 'grey', 'grey', 'grey', 'grey'])
  expect([40, 55, 60, 335].map(getTempColor)).toEqual(['#1AD2E5', '#1AD2E5', '#1AD2E5', '#FB2C17'])
})

test('words for its state', () => {
  const { thing } = aValve()
  expect([getStatusText(thing), getWorkModeText('3'), getTempText(215), getTempText('')]).toEqual([
    'Heating',
    '',
    '21.5°C',
    '--°C',
  ])
  expect([29, 30, 50, undefined].map((level) => getBatteryText(level))).toEqual(['Low', 'Medium', 'High', 'High'])
})

test('the ring ends where it is open', () => {
  const at = (x: number, y: number) => toDegrees({ x, y }, 200)
  expect([at(100, 0), at(30, 170), at(170, 170), at(90, 200), at(110, 200)]).toEqual([19.5, 4, 35, 4, 35])
})

it('loses no day: each is read by itself, and the week goes out whole or not at all', async () => {
  const { thing, protocol } = aValve({ wed: 'what?' }, { tags: { scheduleIconIds: { mon: ['3'] } } })
  const draft = new WeekDraft(thing, protocol)
  expect([draft.getNodes('wed'), draft.getNodes('thur')?.length, draft.getMap()]).toEqual([undefined, 1, undefined])
  const night = { time: { hour: 22, minute: 0 }, temp: 170 }
  expect([draft.put('mon', night), draft.put('mon', { ...night, temp: 180 })]).toEqual([true, false])
  draft.copyDay('mon', ['tues', 'wed'])
  act(() => thing.updateParams({ mon: day })) // a report doesn't touch what is edited
  const params = protocol.getScheduleParams(draft.getMap()!)
  const edited = `${day}052800aa`
  expect(params).toEqual({ ...week, mon: edited, tues: edited, wed: edited })

  const save = vi.spyOn(ThingHttp, 'saveTags').mockResolvedValue({ error: 0 })
  await draft.saveDeviceScheduleIconIds(thing)
  expect(save.mock.lastCall![1]).toMatchObject({ scheduleIconIds: { wed: ['3', ''], sun: [''] } })
  save.mockRestore()
})

test('a node holds until the next, the last until midnight', () => {
  expect(getDurations(stringToSchedule('00000096016800d20528009600')?.slice(0) ?? [])).toEqual([])
  expect(getDurations(stringToSchedule('00000096016800d205280096')!)).toEqual([360, 960, 120])
})

test('a group has no target but by hand', () => {
  const { thing } = aValve({ workMode: '2', autoTargetTemp: 200 })
  Object.assign(thing, { groupThing: true })
  openPage(valvePage, thing)
  expect([screen.getByText('--°C'), screen.queryByText('Weekly schedule')]).toEqual([expect.anything(), null])
})

test('it describes itself for scenes', () => {
  const { thing } = aValve()
  expect(thing.dynamicDeviceJSON?.['funcsForSceneTask'].functions).toEqual(['workMode', 'manTargetTemp'])
})

test('the newest value stands last', () => {
  const { labels } = axes.monthly(new Date(2024, 4, 31).getTime())
  expect(toPoints(labels, [{ avg: 20.04 }, null])).toEqual([
    ...['23/12', '24/01', '24/02', '24/03', '24/04'].map((label) => ({ label, value: null })),
    { label: '24/05', value: 20 },
  ])
})
