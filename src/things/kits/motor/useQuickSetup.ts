import { useEffect, useRef, useState } from 'react'
import { orNothing } from '../../../connectivity/http/failure'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { putTags } from '../../changes/changeTag'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { moveMotor } from './drive'
import type { MOTOR_PROTOCOL } from './MOTOR_PROTOCOL'

const done = { finishQuickSetting: true }

/**
 * Opens the first setup of a new curtain by itself. Done or skipped, it doesn't come back on any phone; an offline phone
 * remembers that for itself. While one phone is in the setup, others don't move the motor; after a restart that phone
 * continues it.
 */
export function useQuickSetup(thing: Thing, motor: MOTOR_PROTOCOL, isCalibrated: boolean) {
  const { groupThing, deviceid } = thing
  const key = `firstSetup_${deviceid}`
  /** Whether this phone has begun it; undefined until that has been read. */
  const [isOurs, setOurs] = useState<boolean>()
  const isRead = isOurs !== undefined
  useEffect(() => void DataStorageUtils.get<boolean>(key).then((isBegun) => setOurs(Boolean(isBegun))), [key])

  const isElsewhere = !isOurs && (motor.isLearning || isCalibrated)
  const isNew = !isCalibrated && !thing.tags.finishQuickSetting && thing.belongToCurrentUser() && !groupThing
  const isReached = DeviceHelper.isOnline(thing)
  const isUnasked = useRef(false)
  useEffect(() => {
    if (!isNew || !isReached || !isRead || isElsewhere) return
    isUnasked.current = true
    motor.setQuickSetup(true)
  }, [motor, isReached, isRead]) // eslint-disable-line react-hooks/exhaustive-deps -- asked once for each opening
  useEffect(() => {
    if (isElsewhere && isUnasked.current) motor.setQuickSetup(false)
  }, [motor, isElsewhere])

  const save = () => {
    void DataStorageUtils.delete(key)
    if (netWorkStore.network.isNetConnected) void orNothing('first setup', putTags(thing, done))
  }
  const close = () => {
    motor.setQuickSetup(false)
    thing.tags.setQuickSetting(true)
  }
  return {
    isOpen: motor.quickSetup && !groupThing,
    close,
    onBegin() {
      setOurs(true)
      void DataStorageUtils.save(key, true)
    },
    onFinish: save,
    onSkip() {
      close()
      save()
      // it would run on against an end that it doesn't know
      if (isOurs || motor.isLearning || motor.motion) void moveMotor(thing, motor.drive, 'pause')
    },
  }
}
