/*
 * Creates a thermostat in two places under one id: a pair of scenes that carries out its work, and
 * a record in the panel's list. The sensor and devices are related to the panel first, then the
 * scenes are added, and the record is written last. A failure before the scenes are stored
 * therefore returns at once, while a later one has to undo them.
 */
import { v4 as uuid } from 'uuid'
import type { Thing } from '../../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { loadSceneTypes } from '../../../../things/templates/later'
import { relationDeviceToMiravoPro } from '../relation'
import { showPage } from '../screen/shownPages'
import {
  writeRecords,
  type Code,
  Failed,
  Full,
  changeRecordAndScenes,
  RelationFaild,
  Silent,
  Success,
  writeRecordsQuietly,
} from './changes'
import { getThermostats, isEntry, maxThermostats, TempControlTriggerType, type Thermostat } from './record'
import { addPair, createPair, findSensor, removeScenes, type SourceInfo } from './scenePairs'
import { changeToTemperatureF, defaultTargets } from './units'

const { TempControlTypeManual: manual } = TempControlTriggerType

/** Builds the record of a new thermostat. */
function getCurrentTempControl(
  id: string,
  panel: Thing,
  sourceInfo: SourceInfo,
  devices: readonly Thing[],
  sensor: Thing,
): Thermostat {
  // `type` must be destructured before `targetTemp`, because the default of `targetTemp` reads it.
  // The default replaces only undefined, so a target of 0 is kept.
  const { name, deviceid: trigger, type, targetTemp = defaultTargets[type], precision } = sourceInfo
  return {
    id,
    name,
    enable: false,
    trigger,
    operations: devices.map(({ deviceid }) => deviceid),
    triggerType: manual,
    type,
    manualTemplate: targetTemp,
    precision,
    showChart: DeviceFunctionCreator.isSupportTemShowChart(sensor),
    ...(DeviceFunctionCreator.isSupportPanelUnit(panel) && { manualTemplateF: changeToTemperatureF(targetTemp) }),
  }
}

/**
 * Creates a thermostat, which is off at first and set by hand. If a part of it can't be created, the rest is removed
 * again.
 */
export const addTempControl = (
  panel: Thing,
  sourceInfo: SourceInfo,
  devices: readonly Thing[],
): Promise<Thermostat | Code> => {
  const id = uuid()
  return changeRecordAndScenes(panel, id, { plans: [] }, async () => {
    const sensor = await findSensor(sourceInfo.deviceid)
    await loadSceneTypes(devices)
    if (!(await relationDeviceToMiravoPro(panel, [sensor, ...devices]))) return RelationFaild
    const made = getCurrentTempControl(id, panel, sourceInfo, devices, sensor)
    const association = { id: made.id, sourceInfo, triggerType: manual }
    const pair = createPair({ panel, sensor, devices, association, isActive: false })
    if (!(await addPair(panel, pair))) return Failed
    let hasRoom = true
    const isMade = (one: unknown) => isEntry(one, made.id)
    // Works on the list it is handed and returns that same list if there is nothing to add. With a
    // limit of 8, seven entries become eight; eight without this id stay as they are and clear
    // `hasRoom`; eight that include it still count as success.
    const addThermostat = (fresh: readonly unknown[]) => {
      const isThere = fresh.some(isMade)
      hasRoom = isThere || fresh.length < maxThermostats // another phone may have added the last one
      return isThere || !hasRoom ? fresh : [...fresh, made]
    }
    const answer = await writeRecords(panel, addThermostat)
    // Success alone isn't enough, since writing an unchanged full list can succeed too.
    if (answer === Success && hasRoom) {
      if (getThermostats(panel).length < 2) void showPage(panel, 'thermostat')
      return made
    }
    const isClean = await removeScenes(panel, association)
    if (!hasRoom) return Full
    await writeRecordsQuietly(panel, (fresh) => fresh.filter((one) => !isMade(one))) // without an answer the panel may have added it
    // If the scenes couldn't be removed, `Silent` replaces the answer of the write.
    return isClean ? answer : Silent
  })
}
