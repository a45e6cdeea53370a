import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, it, test, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import type { SceneOperationClass } from '../../../things/scenes/sceneContract'
import { OverlayHost } from '../../../ui/overlays/OverlayHost'
import { dayIds } from '../programs/days'
import templates from '../templates'
import { getBatteryText, getStatusText, getTempText, getWorkModeText } from './display'
import { toDegrees } from './kit/ColorCircleSlider'
import { getDurations, getTempColor, stringToSchedule } from './model'
import valvePage from './page'
import type { THERMOSTAT_7017_PROTOCOL } from './protocol'
import { valveScenes } from './scenes'
import { valveRows } from './settings'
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
  act(() => thing.updateParams({ wed: day, thur: '' }))
  draft.takeMissing(protocol)
  expect([draft.getNodes('wed')?.length, draft.getNodes('thur')?.length, draft.isModified]).toEqual([1, 1, false])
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

test('it starts scenes in degrees, and takes a target by hand alone', async () => {
  const { thing } = aValve()
  const { conditionOperations: conditions, taskOperations: tasks } = valveScenes
  const Temperature = conditions!['temperature'] as SceneOperationClass
  const expression = 'update.params.temperature>=195&&update.params.temperature<=220'
  const [warmth] = Temperature.createWithString(expression, thing)
  expect([warmth!.value, warmth!.getServerStr()]).toEqual([{ minValue: 19.5, maxValue: 22 }, expression])

  const stored = { workMode: '0', manTargetTemp: 225 }
  const [mode, target] = Object.entries(tasks as Record<string, SceneOperationClass>).map(
    ([key, Task]) => Task.createWithObject(stored, thing, key)[0]!,
  )
  expect([mode!.getDesc(), target!.getDesc(), target!.getServerParams()]).toEqual(['Manual', 'Set to 22.5°C', stored])
  target!.onChangeOperation('workMode', '1', false)
  expect([target!.getServerParams(), target!.verify().error]).toEqual([{}, 0])
})

test('the newest value stands last', () => {
  const { labels } = axes.monthly(new Date(2024, 4, 31).getTime())
  expect(toPoints(labels, [{ avg: 20.04 }, null])).toEqual([
    ...['23/12', '24/01', '24/02', '24/03', '24/04'].map((label) => ({ label, value: null })),
    { label: '24/05', value: 20 },
  ])
})

test('settings: what the valve keeps is on the wheel, which ends where the valve does', async () => {
  const { thing } = aValve({ childLock: true, ecoTargetTemp: 45, tempCorrection: -90 })
  const handle = vi.spyOn(OperatorUtils, 'handle').mockResolvedValue({ error: 0 })
  const rows = valveRows.filter(({ when }) => when(thing))
  render(
    <>
      {rows.map(({ Row, label }) => (
        <Row key={String(label)} name={String(label)} thing={thing} navigation={{} as never} />
      ))}
      <OverlayHost />
    </>,
  )
  for (const row of screen.getAllByRole('switch')) await act(async () => fireEvent.click(row))
  for (const row of ['ANTI_FROST_TEMP', 'TEMP_CALI']) {
    await act(async () => fireEvent.click(screen.getByText(row)))
    await act(async () => fireEvent.click(screen.getByText('Save')))
  }
  expect(handle.mock.calls.map((call) => call[1])).toEqual([
    { childLock: false },
    { windowSwitch: true },
    { ecoTargetTemp: 45 },
    { tempCorrection: -70 },
  ])
})
