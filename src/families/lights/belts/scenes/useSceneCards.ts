import { useRef, useState } from 'react'
import { useAsked } from '../../../../things/command/useAsked'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { startScene } from './startScene'

/**
 * The state of a list of scene cards. A press starts the scene and opens its card; another press closes it while the scene
 * runs. `opensAlways`: the card also opens if the LED strip has refused the scene.
 */
export function useSceneCards(belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL, opensAlways: boolean) {
  const [opened, open] = useState<number>()
  const [asked, ask] = useAsked<number>()
  const lastPressed = useRef<number>(undefined)
  /** Marked as running from the press on, until the belt has answered. */
  const running = asked ?? (belt.isOn() ? belt.mode : undefined)
  const press = async (mode: number) => {
    if (mode === asked) return
    if (mode === opened && mode === running) return open(undefined)
    lastPressed.current = mode
    const isStarted = await ask(mode, startScene(belt, mode))
    const isLatest = lastPressed.current === mode // otherwise this late answer would close the card pressed since
    if (isLatest && (isStarted || opensAlways)) open(mode)
  }
  return { opened, running, press: (mode: number) => void press(mode) }
}
