import { useState } from 'react'
import { commandThing } from '../../../../things/command/commandThing'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'

/** Starts the scene of a card and opens the card; a press on an open one only closes it. */
export function useSceneCards(belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL, opensAlways: boolean) {
  const [opened, open] = useState<number>()
  const press = async (mode: number) => {
    if (opened === mode) return open(undefined)
    const isStarted = await commandThing(belt.thing, belt.getSetModeParams(mode))
    if (isStarted || opensAlways) open(mode)
  }
  return { opened, press: (mode: number) => void press(mode) }
}
