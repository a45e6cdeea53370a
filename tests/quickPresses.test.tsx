/*
 * Clicks each switch of a type's list item two and then three times without a pause, and expects
 * an even number of presses to leave it as it was and an odd number to turn it over. The mocked
 * handler queues its answers, so the presses come faster than the device follows.
 */
import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { OperatorUtils } from '../src/connectivity/operator/OperatorUtils'
import { isBusy } from '../src/things/command/onItsWay'
import { aHome } from '../src/things/kits/aHome'
import type { Thing } from '../src/things/model/Thing'
import { readKinds } from './simulatedTypes'
import { rows } from './typeRows'

// A switch counts each press, however quickly they follow each other.

const kinds = readKinds()
/** Its lights show no state until their maker's bridge has been found. */
const behindBridge = 145
const known = rows.map(({ uiid }) => uiid).filter((uiid) => kinds.has(uiid) && uiid !== behindBridge)

/** Devices that answer one command after the other, each after a moment. */
function answerSlowly(): void {
  // A fresh queue for each test. If three commands are sent at once, the third is answered after
  // about 15 ms.
  let last: Promise<unknown> = Promise.resolve()
  vi.mocked(OperatorUtils.handle).mockImplementation((thing, params) => {
    const answer = last.then(async () => {
      await new Promise((done) => setTimeout(done, 5))
      thing.updateParams(params)
      return { error: 0 }
    })
    last = answer
    return answer
  })
}

beforeEach(() => void cleanup())

test.each(known)('%i: its switches in the list end as they were pressed last', async (uiid) => {
  const { params = {}, tags = {} } = kinds.get(uiid)!
  const [thing] = aHome(rows, { uiid, params, tags }).things as [Thing]
  answerSlowly()
  const { listItemComponent } = rows.find((row) => row.uiid === uiid)!.default.listItemTemplate
  render(<>{listItemComponent(thing, {} as never)}</>)
  const findSwitches = () => screen.queryAllByRole('switch')
  for (const [place] of findSwitches().entries())
    for (const presses of [2, 3]) {
      // Looks the switch up again by its place, since a redraw may replace the element.
      const read = () => findSwitches()[place]!.getAttribute('aria-checked')
      const before = read()
      for (let press = 0; press < presses; press++) fireEvent.click(findSwitches()[place]!)
      // The thing must be idle, too, so that the next round starts from a settled state.
      await vi.waitFor(() => expect([read() === before, isBusy(thing)]).toEqual([presses === 2, false]), 1000)
    }
})
