import { useEffect, useRef, useState } from 'react'
import { orNothing } from '../../../connectivity/http/failure'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { putTags } from '../../changes/changeTag'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { isOwners } from '../../settings/deviceRows'
import { DeviceFunctionCreator } from '../../templates/DeviceFunctionCreator'
import { moveMotor } from './drive'
import type { MOTOR_PROTOCOL } from './MOTOR_PROTOCOL'

const setupDone = { finishQuickSetting: true }

/**
 * Opens the first setup of a new curtain by itself. Once it is done or skipped, no phone opens it again. While one phone is in
 * the setup, it doesn't open on others; after a restart that phone continues it.
 */
export function useQuickSetup(thing: Thing, motor: MOTOR_PROTOCOL, isCalibrated: boolean) {
  const { groupThing, deviceid } = thing
  const key = `firstSetup_${deviceid}`
  /** Undefined until the phone's storage has been read. */
  const [isBegunHere, setBegunHere] = useState<boolean>()
  const isRestored = isBegunHere !== undefined
  useEffect(() => void DataStorageUtils.get<boolean>(key).then((isBegun) => setBegunHere(Boolean(isBegun))), [key])

  /** Another phone is in the setup, or has done it. */
  const isElsewhere = !isBegunHere && (motor.isLearning || isCalibrated)
  const isLeftToDo = isBegunHere || !thing.tags.finishQuickSetting
  const mayBegin = DeviceFunctionCreator.isSupportInitialSetup(thing) && isOwners(thing) && !groupThing
  const isNeeded = !isCalibrated && isLeftToDo && mayBegin
  const isReached = DeviceHelper.isOnline(thing)
  const hasOpenedItself = useRef(false)
  useEffect(() => {
    if (!isNeeded || !isReached || !isRestored || isElsewhere) return
    hasOpenedItself.current = true
    motor.setQuickSetup(true)
  }, [motor, isReached, isRestored]) // eslint-disable-line react-hooks/exhaustive-deps -- asked once for each opening
  useEffect(() => {
    if (isElsewhere && hasOpenedItself.current) motor.setQuickSetup(false)
  }, [motor, isElsewhere])

  /** Remembers that the setup was done or skipped, for all phones. */
  const save = () => {
    void DataStorageUtils.delete(key)
    if (netWorkStore.network.isNetConnected) void orNothing('first setup', putTags(thing, setupDone))
  }
  const close = () => {
    motor.setQuickSetup(false)
    thing.tags.setQuickSetting(true)
    setBegunHere(false)
  }
  return {
    isOpen: motor.quickSetup && !groupThing,
    close,
    onBegin() {
      setBegunHere(true)
      void DataStorageUtils.save(key, true)
    },
    onFinish: save,
    onSkip() {
      close()
      save()
      // it would run on against an end that it doesn't know
      if (isBegunHere || motor.isLearning || motor.movement) void moveMotor(thing, motor.drive, 'pause')
    },
  }
}
