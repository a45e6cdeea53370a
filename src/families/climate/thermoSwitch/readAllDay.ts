import { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'

/** Turns a time from midnight to midnight into "all day". */
export function readAllDay(window: SceneEffectiveDateTime): SceneEffectiveDateTime {
  const { startHour, startMin } = window.startTime
  const { endHour, endMin } = window.stopTime
  if (startHour || startMin || endHour || endMin) return window
  return Object.assign(new SceneEffectiveDateTime(window), { type: 'any' })
}
