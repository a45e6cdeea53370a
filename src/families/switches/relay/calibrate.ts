/*
 * Waits for the end of a calibration from three sources at once: the device's state, an app event
 * and a timer. The first to fire ends the other two.
 */
import { reaction } from 'mobx'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { motorCalibrated } from '../../../things/kits/motor/motorCalibrated'
import { HBKN_M8_PROTOCOL } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { BASIC_W6_PROTOCOL } from '../wallSwitch/protocol'

const timeout = 120_000

/**
 * `??` falls through on null or undefined only, so a `calibState` of false or 0 counts and
 * `CALIB_STATE` isn't read.
 */
const isCalibrated = (thing: Thing): boolean => {
  const current = toCurrent(thing)
  return Boolean(stateOf(current, BASIC_W6_PROTOCOL)?.calibState ?? stateOf(current, HBKN_M8_PROTOCOL)?.CALIB_STATE)
}

/** Calls back once a motor has learned its end positions, or after two minutes. Returns what stops the waiting. */
export function awaitCalibration(thing: Thing, onEnd: (isDone: boolean) => void): () => void {
  const endCalibration = (isDone: boolean) => {
    // Comes before the callback, so `onEnd` can't be called a second time by another source.
    stopListening()
    onEnd(isDone)
  }
  const timer = setTimeout(() => endCalibration(false), timeout)
  // A reaction ignores the value it starts with. A motor that is already calibrated therefore
  // doesn't end the wait at once: the state has to turn true during it.
  const stopReaction = reaction(
    () => isCalibrated(thing),
    (isDone) => isDone && endCalibration(true),
  )
  const subscription = AppEventEmitter.addListener(
    motorCalibrated,
    (id) => id === thing.deviceid && endCalibration(true),
  )
  const stopListening = () => {
    clearTimeout(timer)
    stopReaction()
    subscription.remove()
  }
  return stopListening
}
