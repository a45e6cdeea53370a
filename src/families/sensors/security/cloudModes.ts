import { observable, runInAction } from 'mobx'
import type { Result } from '../../../core/result'
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { isRecord, toList, toNumber, toRecord } from '../../../core/util/outside'
import { sendOnce } from '../../../things/changes/makeOnce'
import { readItem } from '../../../things/changes/readItem'
import { isSame } from '../../../things/changes/mergeEdits'
import { type Stored, stored } from '../../../things/changes/stored'
import { findSubDevices } from '../../../things/kits/hub/subDevices'
import { writeWhen } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { errorType } from '../../../things/settings/security'
import type { Params } from '../../../things/templates/template'
import { buzzerForm, defaultAlarm, limitAlarm } from './alarmForm'
import { type Guard, type ModeSensor, nameMode, type SecurityMode } from './guard'

/** The cloud's names for the three modes: at home, away, asleep. */
const tags = ['defences_1', 'defences_2', 'defences_3'] as const

/** The scene in which the cloud stores all modes of a hub; undefined before the first was saved. */
export const getScene = (hub: Thing): Params | undefined => toCurrent(hub).deviceFeature.getDeviceSceneList()?.[0]

/** The number of the newest reading that pages show, for each hub. Readings are counted as they begin. */
const shownReadings = new Map<string, number>()
let lastReading = 0

/** When the cloud answered last, and how many requests have failed since, for each hub. */
const lastAnswers = observable.map<string, { at?: number; failures: number }>({}, { deep: false })
/** Remembers that the cloud has answered. */
const noteAnswer = ({ deviceid }: Thing): void =>
  runInAction(() => void lastAnswers.set(deviceid, { at: now(), failures: 0 }))
/** Counts a request that has failed. */
function noteFailure({ deviceid }: Thing): void {
  const { at, failures } = lastAnswers.get(deviceid) ?? { failures: 0 }
  runInAction(() => void lastAnswers.set(deviceid, { at, failures: failures + 1 }))
}
/** Says how old the shown modes are, such as "As of 14:05", once the cloud hasn't answered twice; else empty. */
function describeAge({ deviceid }: Thing): string {
  const { at, failures } = lastAnswers.get(deviceid) ?? { failures: 0 }
  if (failures < 2) return '' // a single failure isn't worth telling
  return at ? I18n.t('HISTORY_AS_OF', { time: writeWhen(at) }) : I18n.t('SECURITY_MAY_DIFFER')
}

/** Reads the modes from the cloud, which doesn't report changes. */
async function readScene(hub: Thing): Promise<void> {
  const reading = ++lastReading
  const { deviceFeature, params } = await readItem(hub, 'deviceFeature', 'params').catch((error: unknown) => {
    noteFailure(hub)
    throw error
  })
  noteAnswer(hub)
  if (reading < (shownReadings.get(hub.deviceid) ?? 0)) return
  shownReadings.set(hub.deviceid, reading)
  const thing = toCurrent(hub)
  const scenes: Params[] = deviceFeature
  runInAction(() => {
    if (!isSame(thing.deviceFeature.deviceSceneList ?? [], scenes)) thing.deviceFeature.deviceSceneList = scenes
    const { subDevices } = params
    if (subDevices && !isSame(thing.params['subDevices'], subDevices)) thing.params['subDevices'] = subDevices
  })
}

/** Sends a change of a hub's modes, then reads them again for all pages. */
async function changeScene(hub: Thing, request: () => Promise<Result<any>>): Promise<Result> {
  const refresh = () => readScene(hub).catch(() => undefined)
  const reply = await request().catch((error: unknown) => {
    void refresh()
    throw error
  })
  await refresh()
  return reply
}

/** Whether a sensor belongs to the hub, by the hub's own list or by the home's, as either may be incomplete. */
export function isBehind(hub: Thing, { id }: ModeSensor): boolean {
  const { params, subDevices } = toCurrent(hub)
  return !params['subDevices'] || [...subDevices, ...findSubDevices(hub)].some(({ deviceid }) => deviceid === id)
}

function readMode(hub: Thing, place: number): SecurityMode {
  const tag = tags[place]!
  const { trigger, operation } = toRecord(getScene(hub))
  const { name = '', notify = true, sensors } = toRecord(trigger?.[tag])
  const alarm = toList<Params | null>(operation?.[tag])[0]?.['buzzerAlarm']
  const toGuarding = ({ deviceid: id, ...more }: Params): ModeSensor => ({ id, ...more })
  return {
    name,
    notify,
    alarm: isRecord(alarm) ? alarm : defaultAlarm,
    sensors: toList(sensors)
      .filter(isRecord)
      .map(toGuarding)
      .filter((one) => isBehind(hub, one)),
  }
}

async function writeMode(hub: Thing, place: number, mode: SecurityMode) {
  const tag = tags[place]!
  const { sceneId, trigger, operation } = getScene(hub) ?? {}
  const [siren, ...others] = toList<Params>(operation?.[tag])
  const { deviceid } = hub
  const sensors = mode.sensors.map(({ id, ...more }) => ({ deviceid: id, ...more }))
  const name = nameMode(place, mode.name) // the cloud names the mode in its alarms
  return changeScene(hub, () =>
    sceneHttp.deviceFeatureSetting({
      deviceid,
      trigger: { [tag]: { ...trigger?.[tag], name, sensors, notify: mode.notify } },
      operation: { [tag]: [{ ...siren, deviceid, buzzerAlarm: mode.alarm }, ...others] },
      ...(sceneId && { sceneId }),
    }),
  )
}

/** Reads and changes one mode of a hub. */
const modeOf = (hub: Thing, place: number): Stored<SecurityMode> => ({
  ...stored<SecurityMode>({
    key: `security modes of ${hub.deviceid}`,
    getKnown: () => readMode(hub, place),
    async read() {
      await readScene(hub)
      return readMode(hub, place)
    },
    write: (mode) => writeMode(hub, place, mode),
    show: 'byItself',
  }),
  refresh: () => readScene(hub),
})

/** The index of the armed mode. */
function getArmed(hub: Thing): number | undefined {
  const place = [1, 2, 3].indexOf(toNumber(getScene(hub)?.['trigger']?.current))
  return place < 0 ? undefined : place
}

/** The security modes of hubs for which the cloud stores and runs them. */
export const cloudGuard: Guard = {
  tags,
  getArmed,
  isReported: (hub) => Boolean(getScene(hub) ?? lastAnswers.get(hub.deviceid)?.at), // there is no scene before the first mode is saved
  getMode: (hub, place) => modeOf(hub, place),
  async arm(hub, place, isOn) {
    try {
      const info = { defencesIndex: place + 1, status: Number(isOn) }
      const sceneId = getScene(hub)?.['sceneId']
      const isSet = async () => {
        await readScene(hub)
        return (getArmed(hub) === place) === isOn
      }
      const reply = await sendOnce(
        () => changeScene(hub, () => sceneHttp.deviceFeatureExecute({ sceneId, info })),
        isSet,
      )
      if (reply.error) throw reply
      return true
    } catch (error) {
      errorType(error)
      return false
    }
  },
  refresh: readScene,
  describeAge,
  alarm: buzzerForm,
  toSiren(hub) {
    const place = getArmed(hub)
    return { buzzerAlarm: place === undefined ? defaultAlarm : limitAlarm(buzzerForm, readMode(hub, place).alarm) }
  },
  routes: { mode: 'AlarmModeSettingScreen', alarm: 'ZigBeeAlarmRemindScreen' },
}
