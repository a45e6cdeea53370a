import { useEffect, useRef, useState } from 'react'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { Glide } from '../../../ui/sliders/Glide'
import type { Thing } from '../../model/Thing'
import { type Drive, motorOf } from './drive'

/** How far something is closed, in percent. `isForward`: its own position counts that way; otherwise 100 is open. */
export const toClosed = (place: number, isForward = false): number => (isForward ? place : 100 - place)
/** How far something is open, in percent, as the app always shows it. */
export const toOpen = (place: number, isForward = false): number => 100 - toClosed(place, isForward)

/** "Fully closed", "40% open". */
export function describePlace(place: number | undefined, isForward = false): string {
  if (place === undefined) return I18n.t('MOTOR_PLACE_UNKNOWN')
  const percent = toOpen(place, isForward)
  if (percent === 0) return I18n.t('FULLY_CLOSED')
  if (percent === 100) return I18n.t('FULLY_OPENED')
  return I18n.t('MOTOR_PLACE', { percent })
}

/** The text for each `Movement`. */
const motionTexts: readonly (TextKey | undefined)[] = [
  undefined,
  'MOTOR_OPENS',
  'MOTOR_STOPS',
  'MOTOR_CLOSES',
  'MOTOR_GOES',
]
/** In ms. A motor that hasn't reported for so long stands still. */
const maxPause = 1500

/** "Opening…" while the motor runs, as this phone's command or the motor's reports show; else empty. */
export function useMotionWord(thing: Thing, { place }: Drive, reported: number | undefined): string {
  const movement = motorOf(thing)?.movement ?? 0
  const before = useRef({ reported, movement })
  const [seen, setSeen] = useState<TextKey>()
  useEffect(() => {
    const { reported: from, movement: last } = before.current
    before.current = { reported, movement }
    // this phone has moved it: `movement` says so, and the report after that only tells that it has arrived
    if (movement || last || reported === undefined || from === undefined || reported === from) return undefined
    const opens = reported > from !== Boolean(place?.isForward)
    const isAtEnd = reported === 0 || reported === 100
    setSeen(isAtEnd ? undefined : opens ? 'MOTOR_OPENS' : 'MOTOR_CLOSES')
    const timer = setTimeout(() => setSeen(undefined), maxPause)
    return () => {
      clearTimeout(timer)
      setSeen(undefined)
    }
  }, [thing, reported, place, movement])
  const word = motionTexts[movement] ?? seen
  return word ? I18n.t(word) : ''
}

/** In ms. */
const glideTime = 480
/** Moves smoothly to each new value, so that a drawing doesn't jump at the motor's reports. */
export function useGliding(value: number): number {
  const [shown, show] = useState(value)
  const [glide] = useState(() => new Glide())
  const latest = useRef(value)
  useEffect(() => {
    const from = latest.current
    if (from === value) return undefined
    glide.run((part) => show((latest.current = from + (value - from) * part)), glideTime)
    return glide.stop
  }, [glide, value])
  return shown
}
