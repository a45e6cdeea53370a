import { useEffect } from 'react'
import { orNothing } from '../../../connectivity/http/failure'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { putTags } from '../../changes/changeTag'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import type { MOTOR_PROTOCOL } from './MOTOR_PROTOCOL'

const done = { finishQuickSetting: true }

/**
 * The first setup of a curtain opens by itself on a new one. Done or skipped, it doesn't come back, on no phone; an
 * offline phone keeps that for itself.
 */
export function useQuickSetup(thing: Thing, motor: MOTOR_PROTOCOL, isCalibrated: boolean) {
  const { groupThing } = thing
  const isNew = !isCalibrated && !thing.tags.finishQuickSetting && thing.belongToCurrentUser() && !groupThing
  const isReached = DeviceHelper.isOnline(thing)
  useEffect(() => {
    if (isNew && isReached) motor.setQuickSetup(true)
  }, [motor, isReached]) // eslint-disable-line react-hooks/exhaustive-deps -- asked once for each opening
  const save = () => {
    if (netWorkStore.network.isNetConnected) void orNothing('first setup', putTags(thing, done))
  }
  const close = () => {
    motor.setQuickSetup(false)
    thing.tags.setQuickSetting(true)
  }
  return {
    isOpen: motor.quickSetup && !groupThing,
    close,
    onFinish: save,
    onSkip() {
      close()
      save()
    },
  }
}
