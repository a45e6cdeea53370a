import { isRecord, toList, toText } from '../../../core/util/outside'
import { mayChangeHome, refuseGuests } from '../../../things/model/homeRights'
import { homeStore } from '../../../things/model/HomeStore'
import { awaitWholeHome } from '../../../things/model/wholeHome'
import { type Entry, isSame, toEntries, toIds } from '../../../things/changes/mergeEdits'
import { type Check, type Stored, stored } from '../../../things/changes/stored'
import { orNothing, readWhole } from '../../../connectivity/http/failure'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import { changes, showAndSave, setGroupId, createHomeCheck } from './caches'
import type { ModuleKey } from './modules'
import { httpResponseErrorHandler } from './report'
import { smartCenterHomeGet, smartCenterHomeUpdate, type SmartCenterRecord } from './smartCenterHttp'
import { type ModulePlace, readModules, type SmartCenterCache, smartCenterStore } from './smartCenterStore'

const readIds = (value: unknown): string[] => toList(value).map(toText).filter(Boolean)

/** Reads what a home's tab shows. Empty if nothing was ever set; a missing record is a failure. */
export async function askForRecord(familyId: string): Promise<SmartCenterRecord> {
  const reply = await smartCenterHomeGet({ familyId })
  return readWhole(reply, ({ smartCenter }) => isRecord(smartCenter)).smartCenter!
}

/** Turns the cloud's record into the content of the smart-centre tab. */
export const readRecord = (record: SmartCenterRecord): Omit<SmartCenterCache, 'groupData' | 'totalKwh'> => {
  const { sensor, cameras, deviceUsage, demPanel, presenceSimulation } = record
  const [temp, humi] = [sensor?.tempSource, sensor?.humSource].map(toText)
  const groupId = demPanel?.groupId // a number or a text, as in the cloud's list of groups
  return {
    arranged: readModules(record),
    sensor: { ...(temp && { temp }), ...(humi && { humi }) },
    cameras: readIds(cameras),
    hiddenDevices: readIds(deviceUsage?.hiddenDevices),
    demPanel: groupId ? { groupId } : {},
    presenceSimulationHomeInfo: { randomSwitches: readRuleNames(presenceSimulation?.randomSwitches) },
  }
}
/** Reads the names of the rules that simulate presence. Other clients may have written them in another form. */
export const readRuleNames = (rules: unknown): { name: string }[] =>
  toList(rules)
    .filter(isRecord)
    .map(({ name }) => ({ name: toText(name) }))

/** A part of the tab, such as its cameras, and how to read and write it in the cloud's record. */
interface RecordPart<T> {
  name: string
  getKnown(): T
  read(record: SmartCenterRecord): T | Promise<T>
  write(next: NonNullable<T>): SmartCenterRecord
  /** The changed content of the tab. */
  toContent(next: T): Partial<SmartCenterCache>
  check?: Check<T>
}

/** Describes a part of the current home's tab. Changes go to that home, even if the user switches to another. */
function partOfRecord<T>({ name, getKnown, read, write, toContent, check }: RecordPart<T>): Stored<T> {
  const { id: familyId } = homeStore.currentHome
  const isHere = createHomeCheck()
  return stored<T>({
    key: `${name} of the tab of ${familyId}`,
    getKnown,
    read: async () => read(await askForRecord(familyId)),
    write: (next) => smartCenterHomeUpdate({ familyId, ...write(next) }),
    show(next) {
      changes.count++
      if (isHere()) void showAndSave(toContent(next))
    },
    check: (next, fresh) => refuseGuests(familyId) ?? check?.(next, fresh),
    tell: httpResponseErrorHandler,
  })
}

/** The cameras that the tab shows. */
export const camerasOfHome = (): Stored<readonly Entry[]> =>
  partOfRecord({
    name: 'cameras',
    getKnown: () => toEntries(smartCenterStore.home.cameras),
    read: (record) => toEntries(readRecord(record).cameras),
    write: (next) => ({ cameras: toIds(next) }),
    toContent: (next) => ({ cameras: toIds(next) }),
    check: (next, fresh) =>
      next.length > smartCenterStore.MAX_COUNT_OF_LIVE_VIEWING && next.length > fresh.length
        ? 'MAX_COUNT_OF_LIVE_VIEWING_TIP'
        : undefined,
  })

/** The devices that "Still on" and "Turn all off" leave out. */
export const hiddenDevicesOfHome = (): Stored<readonly Entry[]> =>
  partOfRecord({
    name: 'hidden devices',
    getKnown: () => toEntries(smartCenterStore.home.hiddenDevices),
    read: (record) => toEntries(readRecord(record).hiddenDevices),
    write: (next) => ({ deviceUsage: { hiddenDevices: toIds(next) } }),
    toContent: (next) => ({ hiddenDevices: toIds(next) }),
  })

/** The devices whose temperature and humidity the tab shows. An empty text in the cloud's record means none. */
export const sensorOfHome = (): Stored<SmartCenterCache['sensor']> =>
  partOfRecord({
    name: 'sources',
    getKnown: () => smartCenterStore.home.sensor,
    read: (record) => readRecord(record).sensor,
    write: ({ temp = '', humi = '' }) => ({ sensor: { tempSource: temp, humSource: humi } }),
    toContent: (sensor) => ({ sensor }),
  })

/** The modules for a home without a choice of its own. Waits for all devices, as modules without any are hidden. */
async function findDefaultModules(): Promise<readonly ModulePlace[]> {
  if (!(await awaitWholeHome())) throw WsErrors.ERROR_HALF_HOME
  return smartCenterStore.modules
}
/** Which modules the tab shows, and their order. Each save writes all modules, as a record without one of them can't be read. */
export const modulesOfHome = (): Stored<readonly ModulePlace[]> =>
  partOfRecord({
    name: 'modules',
    getKnown: () => smartCenterStore.modules,
    read: (record) => readModules(record) ?? findDefaultModules(),
    write: (next) =>
      Object.fromEntries(next.map(({ id, hidden }, index) => [id, { index, hidden }])) as Record<
        ModuleKey,
        { index: number; hidden: boolean }
      >,
    // the usual order isn't saved: it follows the home's devices
    toContent: (next) =>
      smartCenterStore.home.arranged || !isSame(next, smartCenterStore.modules) ? { arranged: next } : {},
  })

/** Chooses the tab's group of meters. If the cloud can't be reached, the choice counts on this phone. */
export async function setGroupIdAndSyncToServer(groupId: string): Promise<void> {
  changes.count++
  const save = () => orNothing('energy group', smartCenterHomeUpdate({ demPanel: { groupId } }))
  await Promise.all([setGroupId(groupId), mayChangeHome() && save()])
  changes.count++
}
