import { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { toast } from '../../../ui/toasts/ToastUtil'

/** Cameras count in quarter hours. */
export const quarter = 15

/** A period of a camera's time plan, as the plan's rows edit it. `from` and `to` are minutes of the day. */
export const createWindow = (from: number, to: number, more: Partial<SceneEffectiveDateTime> = {}) =>
  new SceneEffectiveDateTime({
    type: 'range',
    ...more,
    startTime: { startHour: Math.floor(from / 60), startMin: from % 60 },
    stopTime: { endHour: Math.floor(to / 60) % 24, endMin: to % 60 },
  })
export function getMinutes({ startTime, stopTime }: SceneEffectiveDateTime): { from: number; to: number } {
  return {
    from: startTime.startHour * 60 + startTime.startMin,
    to: stopTime.endHour * 60 + stopTime.endMin,
  }
}

/** Whether the period ends when it begins. */
export const isEmpty = (window: SceneEffectiveDateTime): boolean => {
  const { from, to } = getMinutes(window)
  return from === to
}
/** Checks that the period isn't empty. Otherwise tells the user. */
export function hasTime(window: SceneEffectiveDateTime): boolean {
  if (!isEmpty(window)) return true
  toast('RADAR_SWITCH_EFFECTIVE_CANT_SAME')
  return false
}
