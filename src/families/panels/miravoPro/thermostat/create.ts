import { v4 as uuid } from 'uuid'
import type { Thing } from '../../../../things/model/Thing'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { loadSceneTypes } from '../../../../things/templates/later'
import { relationDeviceToMiravoPro } from '../relation'
import { type Code, Failed, oneByOne, RelationFaild, writeRecords } from './changes'
import { TempControlTriggerType, type Thermostat } from './record'
import { addPair, createPair, findSensor, removeScenes, type SourceInfo } from './scenePairs'
import { changeToTemperatureF } from './units'

const { TempControlTypeManual: manual } = TempControlTriggerType
const tries = 4

function getCurrentTempControl(
  panel: Thing,
  sourceInfo: SourceInfo,
  devices: readonly Thing[],
  sensor: Thing,
): Thermostat {
  const { name, deviceid: trigger, type, targetTemp: manualTemplate, precision } = sourceInfo
  return {
    id: uuid(),
    name,
    enable: false,
    trigger,
    operations: devices.map(({ deviceid }) => deviceid),
    triggerType: manual,
    type,
    manualTemplate,
    precision,
    showChart: DeviceFunctionCreator.isSupportTemShowChart(sensor),
    ...(DeviceFunctionCreator.isSupportPanelUnit(panel) && { manualTemplateF: changeToTemperatureF(manualTemplate) }),
  }
}

/** A new one is off and goes by hand. Nothing of it is left when any part of it can't be made. */
export const addTempControl = (
  panel: Thing,
  sourceInfo: SourceInfo,
  devices: readonly Thing[],
): Promise<Thermostat | Code> =>
  oneByOne(panel, async () => {
    const sensor = await findSensor(sourceInfo.deviceid)
    await loadSceneTypes(devices)
    if (!(await relationDeviceToMiravoPro(panel, [sensor, ...devices]))) return RelationFaild
    const made = getCurrentTempControl(panel, sourceInfo, devices, sensor)
    const association = { id: made.id, sourceInfo, triggerType: manual }
    const pair = createPair({ panel, sensor, devices, association, isActive: false })
    if (!(await addPair(panel, pair))) return Failed
    const add = (fresh: readonly Thermostat[]) => (fresh.some((one) => one?.id === made.id) ? fresh : [...fresh, made])
    if (await writeRecords(panel, add, tries)) return made
    await removeScenes(panel, association)
    await writeRecords(panel, (fresh) => fresh.filter((one) => one?.id !== made.id)) // it may have heard, and said nothing
    return Failed
  })
