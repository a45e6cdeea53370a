/*
 * Checks how ranges are chosen, how limits are read and written, and what the page shows as ranges
 * come and go. The things come from aHome, which also gives the list of what was sent. The last
 * test renders a page with a mocked dialog; the others call limitsOf and the range functions
 * directly.
 */
import { act, screen } from '@testing-library/react'
import { expect, it, test, vi } from 'vitest'
import { openPage } from '../../../things/detail/openPage'
import { aHome, type Item } from '../../../things/kits/aHome'
import type { Thing } from '../../../things/model/Thing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import templates from '../templates'
import { type LimitKey, type LimitPlan, limitsOf, writeRange } from './limits'
import { getFlatRange, getModuleRange, getThreshold } from './ranges'
import { ReportedRangeLimitsScreen } from './screens'

/** A home with this power meter. */
const aMeter = (item: Item) => aHome(templates, item)
/**
 * Both parts count: the model must be in the list of large modules, and the version must be at
 * least 3.0.0 when compared as text.
 */
const large = { extra: { uiid: 5, model: 'ZGT-V03-JN' }, params: { fwVersion: '3.0.0' } }
const relay = { productModel: 'ZFEM8', extra: { uiid: 5, model: 'ZGW-Z30-M8' } }
const devConfig = { threshold: { maxActPow: { min: 5, max: 1800 }, voltage: { min: 1, max: 120 } } }

// Each row has a title, changes to the item, and the ranges expected for power, voltage and
// current. As text, 10.0.0 sorts before 3.0.0, since 1 comes before 3, so that module gets the
// ordinary ranges.
test.each<[string, Partial<Item>, string, string, string]>([
  ['any other', {}, '10–3300 W', '0.1–300 V', '0.1–15 A'],
  ['a relay sold as a meter', relay, '0.1–7500 W', '0.1–300 V', '0.1–25 A'],
  ['a large module', large, '10–500000 W', '0.1–1000 V', '0.1–500 A'],
  ['10.0.0 is lower, as text', { ...large, params: { fwVersion: '10.0.0' } }, '10–3300 W', '0.1–300 V', '0.1–15 A'],
  ['the cloud’s word, as far as it goes', { devConfig }, '5–1800 W', '1–120 V', '0.1–15 A'],
  ['both: the voltage goes by the cloud', { ...large, devConfig }, '10–500000 W', '1–120 V', '0.1–500 A'],
])('%s', (_, item, ...ranges) => {
  const { things } = aMeter({ uiid: 5, ...item })
  const write = (key: LimitKey, unit: string) => writeRange(getModuleRange(things[0]!, key), unit)
  expect([write('maxAP', 'W'), write('maxV', 'V'), write('maxC', 'A')]).toEqual(ranges)
})

const range = { min: 10, max: 1000 }
/**
 * In hundredths: power may be 10 to 4000 W, voltage and current 0.1 to 10.
 */
const threshold = { actPow: { min: 1000, max: 400_000 }, voltage: range, current: range }
const plan: LimitPlan = { keys: ['maxAP', 'minAP', 'maxV'], always: ['maxAP'], getRange: getThreshold }
/** The limits beyond which the meter switches off, as its page shows them. */
const readLimits = (thing: Thing) => limitsOf(thing, plan, [0]).getKnown()

it('proposes limits that were never set, and shows those as on that can’t be switched off', () => {
  expect(readLimits(aMeter({ uiid: 190 }).things[0]!)).toBeUndefined()
  const fresh = readLimits(aMeter({ uiid: 190, params: { threshold } }).things[0]!)
  expect(fresh).toEqual({
    maxAP: { en: 1, val: 400_000 },
    minAP: { en: 0, val: 1000 },
    maxV: { en: 0, val: 1000 },
    isStored: false,
  })
  // The plan has maxAP always on, so it is read with en 1 although the device holds 0, and that
  // difference makes isStored false. Its 57 is below the range but is kept, as it is neither
  // missing nor 0.
  const overload_00 = { maxAP: { en: 0, val: 57 }, minAP: { en: 0, val: 500 } }
  const { things, sent } = aMeter({ uiid: 190, params: { threshold, overload_00 } })
  expect(readLimits(things[0]!)).toMatchObject({
    maxAP: { en: 1, val: 57 },
    minAP: { en: 0, val: 500 },
    isStored: false,
  })
  expect(sent).toEqual([])
  // A stored 0 on a limit that is off counts as never set: maxAP gets the top of its range and
  // minAP the bottom.
  const never = { maxAP: { en: 0, val: 0 }, minAP: { en: 0, val: 0 } }
  things[0]!.protocol.updateParams({ overload_00: never })
  expect(readLimits(things[0]!)).toMatchObject({ maxAP: { en: 1, val: 400_000 }, minAP: { en: 0, val: 1000 } })
})

it('writes all limits of a channel, keeps its other fields, and refuses crossed limits', async () => {
  const overload_00 = { maxAP: { en: 1, val: 5000 }, minAP: { en: 0, val: 6000 }, maxV: { en: 0 }, own: 1 }
  const { things, sent } = aMeter({ uiid: 190, params: { threshold, overload_00 } })
  const limits = limitsOf(things[0]!, plan, [0])
  // Once on, 6000 isn't below the 5000 of maxAP, so the change is refused. The single entry in
  // sent shows that nothing went out for it.
  expect(await limits.change((now) => ({ ...now, minAP: { en: 1, val: 6000 } }))).toBe(false)
  expect(await limits.change((now) => ({ ...now, minAP: { en: 1, val: 4000 } }))).toBe(true)
  // The whole param is written: maxV had no val and gets the top of its range, and the field own,
  // which the plan doesn't know, is kept.
  expect(sent).toEqual([
    {
      overload_00: { maxAP: { en: 1, val: 5000 }, minAP: { en: 1, val: 4000 }, maxV: { en: 0, val: 1000 }, own: 1 },
    },
  ])
  expect(limits.getKnown()?.isStored).toBe(true)
})

it('a switch behind a hub has ranges once it has reported all of them', () => {
  const flat = { pUpRangeMin: 1, pUpRangeMax: 2, pLowRangeMin: 3, pLowRangeMax: 4, vRangeMin: 5, vRangeMax: 6 }
  const { things } = aMeter({ uiid: 7020, params: flat })
  // The range for current is missing, and that holds back the one for power too.
  expect(getFlatRange(things[0]!, 'maxAP')).toBeUndefined()
  things[0]!.protocol.updateParams({ cRangeMin: 7, cRangeMax: 8 })
  expect((['maxAP', 'minAP', 'maxC'] as const).map((key) => getFlatRange(things[0]!, key)?.max)).toEqual([2, 4, 8])
})

it('the page shows no limits while the device reports no ranges for them', () => {
  // The page closes its dialog when isKnown changes, so the mock has to return something with a
  // close.
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({ close: vi.fn() } as never)
  const { things } = aMeter({ uiid: 190, params: { threshold } })
  openPage(ReportedRangeLimitsScreen, things[0])
  // The page opens with ranges, loses them and gets them back, so each step changes isKnown and
  // asks for a new dialog.
  for (const [ranges, rows, words] of [
    [{}, 0, 'hasn’t reported yet'],
    [threshold, 1, 'cuts the power'],
  ] as const) {
    act(() => things[0]!.updateParams({ threshold: ranges }))
    expect(screen.queryAllByText('Highest power')).toHaveLength(rows)
    expect(ask.mock.lastCall![0].desc).toContain(words)
  }
  ask.mockRestore()
})
