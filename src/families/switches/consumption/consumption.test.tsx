/*
 * Tests the consumption pages and the upload of a price against a simulated meter. `aMeter`
 * replaces the operator's handler: questions take the next prepared answer from a list, while
 * commands are recorded in `sent`. A test may add answers to that list later, and an empty list
 * proves that the meter was asked. The date is fixed, because the charts derive the day of each
 * value from it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { createCipheriv, createHash } from 'node:crypto'
import { beforeEach, expect, it, onTestFinished, test, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { aHome } from '../../../things/kits/aHome'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import templates from '../templates'
import { CountView } from './CountView'
import { OutletHistory } from './OutletHistory'
import { PowerDetectionDetailView } from './PowerDetectionDetailView'
import { uploadRate } from './rate'

// Only `Date` is replaced. The timers stay real, as `waitFor` and `findBy` need them to try again.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-07-21T12:00'), toFake: ['Date'] }))

const navigation = { goBack: vi.fn(), isFocused: () => true, addListener: () => () => undefined } as never
/**
 * Each day is 0A = 10 whole kWh, then 05 and 07 as decimals: 10.0507, rounded to 10.05.
 */
const halfYear = '0A0507'.repeat(186)

/** A meter that answers each question with the next of `answers`, and accepts all commands. */
function aMeter(uiid: number, answers: object[], fields: Params = {}): { thing: Thing; sent: Params[] } {
  const { things, sent } = aHome(templates, { uiid, ...fields })
  // Taken before the handler is replaced; looked up later, it would be the new handler, which
  // would call itself without end.
  const accept = vi.mocked(OperatorUtils.handle).getMockImplementation()!
  vi.mocked(OperatorUtils.handle).mockImplementation(async (thing, params, ...rest) => {
    // A question is recognized by the value "get" among its parameters; everything else counts as
    // a command.
    if (!Object.values(params).includes('get')) return accept(thing, params, ...rest)
    // Takes the answer out of the caller's own array. Once that is empty, each further question
    // fails with error 500.
    return (answers.shift() ?? { error: 500 }) as never
  })
  return { thing: things[0]!, sent }
}
/** Adds the meter's next answers, and returns to the page from another app on the next day, until the meter was asked. */
async function returnNextDay(answers: object[], ...next: object[]): Promise<void> {
  // Sets a fixed date, so a second call in the same test stays on 22 July.
  vi.setSystemTime(new Date('2026-07-22T12:00'))
  answers.push(...next)
  const state = vi.spyOn(document, 'visibilityState', 'get')
  onTestFinished(() => state.mockRestore())
  // Leaves and returns again on each attempt, until the page has asked for all the answers. One
  // pair of events might come before the page is ready to ask.
  await vi.waitFor(async () => {
    for (const visibility of ['hidden', 'visible'] as const) {
      state.mockReturnValue(visibility)
      await act(async () => void document.dispatchEvent(new Event('visibilitychange')))
    }
    expect(answers).toEqual([])
  })
}
/** A device's answer in the form that only its key opens. */
const encipher = (key: string, text: string) => {
  const iv = '0123456789abcdef'
  // MD5 yields the 16 bytes that AES-128 needs as its key. `key` must equal the `devicekey` of the
  // meter, or the answer can't be opened.
  const cipher = createCipheriv('aes-128-cbc', createHash('md5').update(key).digest(), iv)
  return {
    encrypt: true,
    iv: Buffer.from(iv).toString('base64'),
    data: cipher.update(text, 'utf8', 'base64') + cipher.final('base64'),
  }
}

it('a history that arrived incomplete can be loaded again, also over the local network', async () => {
  const dialog = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({ close: vi.fn() } as never)
  onTestFinished(() => dialog.mockRestore())
  const config = { h186DaysKwhData: halfYear }
  // The first answer lacks one character. It still splits into entries, shifted to A0 50 70, and
  // only the five characters left at the end reveal the error. The second can be deciphered but
  // isn't JSON; the third is whole.
  const { thing } = aMeter(
    182,
    [
      { error: 0, config: { h186DaysKwhData: halfYear.slice(1) } },
      { error: 0, ...encipher('key', 'no JSON') },
      { error: 0, ...encipher('key', JSON.stringify({ config })) },
    ],
    { devicekey: 'key', tags: { rate: '0.5' }, params: { dayKwh: 10.05 } },
  )
  render(<PowerDetectionDetailView {...{ thing, navigation }} />)
  // Each unusable answer opens one more dialog, and confirming it asks the meter again. The count
  // makes sure that the second dialog is a new one.
  for (const count of [1, 2]) {
    await act(() => vi.waitFor(() => expect(dialog).toHaveBeenCalledTimes(count)))
    await act(async () => dialog.mock.lastCall![0].confirmCallBack!())
  }
  await screen.findByText('21 Jul')
  // The cost of today is 10.05 kWh at 0.5, which is 5.025 and shown as 5.03.
  expect([screen.getByText('July'), screen.getByText('5.03')]).toEqual([expect.anything(), expect.anything()])
})

it('“Start” and “Stop” begin and end a measurement, and “Refresh” shows its result', async () => {
  // The result is found by the key of outlet 1, next to another value in the same answer.
  const answer = (kwh: string) => ({ error: 0, config: { oneKwhData_01: kwh, other: 1 } })
  const { thing, sent } = aMeter(126, [answer('0.00'), answer('1.25')], { params: { workMode: 1 } })
  render(<CountView thing={thing} outlet={1} workMode={1} />)
  const press = (name: string) => act(async () => void fireEvent.click(screen.getByRole('button', { name })))
  await press('Start')
  // The empty end time marks the measurement as running.
  expect(sent).toEqual([{ startTime_01: expect.stringMatching(/^2026-.*Z$/), endTime_01: '' }])
  await press('Refresh')
  expect(screen.getByText('1.25')).toBeTruthy()
  await press('Stop')
  // "Stop" sends the start time once more along with the end, so both ends of the measurement
  // arrive together.
  expect(sent[1]).toMatchObject({ startTime_01: sent[0]!['startTime_01'], endTime_01: expect.stringMatching(/Z$/) })
  expect(screen.getByRole('button', { name: 'Start' })).toBeTruthy()
})

it('“Start” leaves a measurement alone that another phone has begun while this one had no connection', async () => {
  const startTime = '2026-07-01T07:00:00.000Z'
  // The cloud knows a start time that the device's record on this phone lacks.
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({
    thingList: [{ itemType: 1, index: 0, itemData: { params: { startTime } } }],
  })
  const isConnected = netWorkStore.network.isNetConnected
  netWorkStore.network.isNetConnected = true
  // The store is shared by the tests of this file, so its former state is put back.
  onTestFinished(() => void (netWorkStore.network.isNetConnected = isConnected))
  const { thing, sent } = aMeter(190, [])
  render(<CountView thing={thing} />)
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Start' })))
  await screen.findByRole('button', { name: 'Stop' })
  // No command went out, so the start time of the other phone isn't overwritten.
  expect(sent).toEqual([])
})

it('the page loads the result of a running measurement, and keeps it when the home is loaded again', async () => {
  const params = { startTime_02: '2026-07-21T07:00:00.000Z' }
  const { thing } = aMeter(130, [{ error: 0, config: { oneKwhData_02: '6.00' } }], { params })
  render(<CountView thing={thing} outlet={2} />)
  expect(screen.getByLabelText('Measure -- kWh')).toBeTruthy()
  await screen.findByText('6.00')
  // Imitates loading the home again. The new params hold only the start time, so the result has to
  // outlast them.
  act(() => void (thing.params = params))
  expect(screen.getByText('6.00')).toBeTruthy()
})

it('the sum of all outlets is shown, also when one was never used', async () => {
  const answer = (key: string, day: string) => ({ error: 0, config: { [key]: day.repeat(180) } })
  const answers = [
    answer('kwhHistories_00', '0110'),
    answer('kwhHistories_01', '0225'),
    answer('kwhHistories_02', '0005'),
  ]
  // The fourth outlet's answer has no history at all. `askOutlets` skips it, and the sum is made
  // of the other three.
  const { thing } = aMeter(130, [...answers, { error: 0, config: {} }])
  render(<OutletHistory {...{ thing, navigation }} outlets={[0, 1, 2, 3]} title="CONSUMPTION_STATISTICS" />)
  // 01 10 is 1.10, 02 25 is 2.25 and 00 05 is 0.05, together 3.40 a day.
  await screen.findByText('3.40')
  expect(screen.getByText('July · 71.40 kWh')).toBeTruthy() // 21 days
})

it('the next day the page shows the new history; the old one stays as long as the meter doesn’t answer', async () => {
  const dialog = vi.spyOn(DialogUtil, 'createWarnDialog')
  onTestFinished(() => dialog.mockRestore())
  const answer = (day: string) => ({ error: 0, config: { h186DaysKwhData: day.repeat(186) } })
  const answers: object[] = [answer('0A0507')]
  const { thing } = aMeter(182, answers)
  render(<PowerDetectionDetailView {...{ thing, navigation }} />)
  await screen.findByLabelText('Usage 10.05 kWh')
  // A failed question is silent once a history is shown: the old values stay and no dialog opens.
  await returnNextDay(answers, { error: 504 })
  expect(screen.getByLabelText('Usage 10.05 kWh')).toBeTruthy()
  expect(dialog).not.toHaveBeenCalled()
  await returnNextDay(answers, answer('0B0507'))
  await screen.findByLabelText('Usage 11.05 kWh')
  // The date moves on together with the new values, 0B = 11 and thus 11.05 kWh.
  expect(screen.getByText('22 Jul')).toBeTruthy()
})

it('the next day the sum of two outlets stays if only one of them answers', async () => {
  const answer = (outlet: number, day: string) => ({
    error: 0,
    config: { [`kwhHistories_0${outlet}`]: day.repeat(180) },
  })
  const answers: object[] = [answer(0, '0110'), answer(1, '0225')]
  const { thing } = aMeter(130, answers)
  render(<OutletHistory {...{ thing, navigation }} outlets={[0, 1]} title="CONSUMPTION_STATISTICS" />)
  await screen.findByText('3.35')
  // Outlet 0 now answers 5.10, but outlet 1 fails before `askOutlets` stores anything. Storing
  // each answer at once would mix two days into 5.10 + 2.25 = 7.35.
  await returnNextDay(answers, answer(0, '0510'), { error: 504 })
  expect([screen.getByText('3.35'), screen.getByText('21 Jul')]).toEqual([expect.anything(), expect.anything()])
})

// Each row holds the price stored on the phone, the tags this phone knows, the tags in the cloud
// and the prices expected to be uploaded. A rate of 0 counts as none, any other rate wins over the
// stored price, and a text that isn't a number is never sent.
test.each([
  ['0.5', {}, {}, [0.5]],
  [0.25, { rate: 0 }, { rate: 0 }, [0.25]],
  ['0.5', { rate: 0.3 }, { rate: 0.3 }, []],
  ['0.5', {}, { rate: 0.31 }, []], // set by another phone meanwhile
  ['Free', {}, {}, []],
  [null, {}, {}, []],
])('a price of %s that is stored on the phone goes to the cloud once', async (stored, tags, inCloud, uploaded) => {
  const save = vi.spyOn(ThingHttp, 'saveTags').mockResolvedValue({ error: 0 })
  // Keeps returning the price even after the upload, so the second call below can't rely on an
  // empty storage to stay quiet.
  const get = vi.spyOn(DataStorageUtils, 'get').mockResolvedValue(stored)
  const thingList = [{ itemType: 1, itemData: { tags: inCloud } }]
  const read = vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList })
  onTestFinished(() => [save, get, read].forEach((spy) => spy.mockRestore()))
  const { thing } = aMeter(7020, [], { tags })
  await uploadRate(thing)
  await uploadRate(thing)
  expect(save.mock.calls.map(([, data]) => data!.tags!['rate'])).toEqual(uploaded)
})
