import { reaction } from 'mobx'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { motorCalibrated } from '../../../families/switches/wallSwitch/protocol'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'

const longest = 120_000

const isCalibrated = (thing: Thing): boolean => {
  const { protocol } = findCurrent(thing) ?? thing
  return Boolean(protocol['calibState'] ?? protocol['CALIB_STATE'])
}

/**
 * Tells once how the measuring has ended: true when the device says that it knows its way. A motor that knew it before
 * either says so anew or has forgotten it in between. The answer stops listening.
 */
export function awaitCalibration(thing: Thing, onEnd: (isDone: boolean) => void): () => void {
  const end = (isDone: boolean) => {
    stop()
    onEnd(isDone)
  }
  const timer = setTimeout(() => end(false), longest)
  const stopReaction = reaction(
    () => isCalibrated(thing),
    (isDone) => isDone && end(true),
  )
  const subscription = AppEventEmitter.addListener(motorCalibrated, (id) => id === thing.deviceid && end(true))
  const stop = () => {
    clearTimeout(timer)
    stopReaction()
    subscription.remove()
  }
  return stop
}
