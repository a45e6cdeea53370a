/*
 * Feeds odd values into the params of each device type in this family, one at a time, and checks
 * that its card, its row and its page all stay on the screen.
 */
import { act, cleanup, render, screen } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import * as http from '../../connectivity/http/request'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import climate from './module'
import templates from './templates'

/**
 * `'constructor'` is here because a plain object inherits that name: a lookup table without such
 * an entry still returns a function, not undefined.
 */
const odd: unknown[] = [null, {}, [], [null], [{ a: 1 }], 'constructor', '', -1, 1e9]
const running = { switch: 'on', power: 'on', state: 'on', mainswitch: 'on', deviceType: 'humidity' }
/** Params that some types read without a field for them. */
const others =
  'autoControl configure deviceType heating mon sensorType state sun switches target targets temperature volatility workMode'
afterEach(() => void vi.restoreAllMocks())

it.each(templates.map((row) => [row.uiid, row.default] as const))(
  '%i: no odd value takes its card, its row or its page away',
  async (uiid, { detailTemplate, listItemTemplate }) => {
    // Every request fails, so the views have to cope without the cloud as well.
    vi.spyOn(http, 'send').mockRejectedValue(new Error('no cloud'))
    vi.spyOn(console, 'error').mockReturnValue(undefined)
    const thing = aHome(templates, { uiid, params: running }).things[0]!
    // The cast only satisfies the type checker; at run time the name is that of the current type's
    // page.
    const load = climate.screens![detailTemplate.name as 'Uiid181_DetailScreen']!
    openPage((await load()).default, thing)
    render(<>{listItemTemplate.listItemComponent(thing, {} as never)}</>)
    render(<>{listItemTemplate.standaloneRowListItemComponent(thing, {} as never)}</>)
    // The device's name serves as the sign of life: a view that crashes takes its name with it,
    // and the count falls below `whole`.
    const count = () => screen.queryAllByText('Device 0').length
    const whole = count()
    const failed: string[] = []
    for (const key of new Set([...thing.protocol.reportedKeys, ...others.split(' ')]))
      for (const value of odd) {
        try {
          await act(async () => thing.updateParams({ [key]: value }))
        } catch {
          // the failed page isn't drawn any more
        }
        // Only the first failure is kept, since a lost view stays lost and would blame every later
        // value too.
        if (count() < whole && !failed.length) failed.push(`${key} ${JSON.stringify(value)}`)
      }
    cleanup()
    expect([whole >= 3, failed]).toEqual([true, []])
  },
  30_000, // each value is drawn
)
