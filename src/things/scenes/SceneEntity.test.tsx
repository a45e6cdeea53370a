/*
 * Checks the scene model by a round trip: a record as the cloud keeps it is read into a
 * SceneEntity or one of its parts, shown, copied or edited, and written out again. Most
 * expectations rest on one rule: a part that the user left alone goes back exactly as it came, and
 * a changed part is written anew in the phone's time zone. The tests share a lamp, some record
 * builders and a setup that fixes the phone's zone and replaces the device lookup in sceneWorld.
 * Later groups cover the checks before saving, the texts for the user and the logs of past runs.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { nameIcon } from '../../ui/small/nameIcon'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { DateTimeInfo } from '../timers/DateTimeInfo'
import { SceneCondition } from './SceneCondition'
import { readTerms, SceneOperation, VERIFY_CODE } from './sceneContract'
import { SceneDeviceTask } from './sceneDevices'
import { SceneEffectiveDateTime } from './SceneEffectiveDateTime'
import { SceneEntity } from './SceneEntity'
import { getIconArray } from './sceneIcons'
import { sceneWorld } from './sceneWorld'

/**
 * The smallest operation that the model can work with. Its description is the raw value, so a test
 * can read straight from a task's text which command it holds.
 */
class SwitchOperation extends SceneOperation<string> {
  override getDefaultValue() {
    return 'on'
  }
  override getDesc() {
    return this.value
  }
}
/**
 * Has just the fields that these tests need, hence the cast. The template knows the parameter
 * "switch" alone, so other parameters in a record have no operation to represent them.
 */
const lamp = {
  deviceid: 'lamp',
  groupId: '',
  name: 'Lamp',
  sceneTemplate: { conditionOperations: { switch: SwitchOperation }, taskOperations: { switch: SwitchOperation } },
} as unknown as Thing

/**
 * The template has no operation for "glow". The parameter must survive as long as the task is
 * unchanged, and it is gone once the task is written from its operations.
 */
const lampOn = { actionType: 'device', deviceInfo: { deviceid: 'lamp', params: { switch: 'on', glow: 3 } } }
const delay = (seconds: number) => ({ actionType: 'delay', delayInfo: { seconds } })
const local = { actionType: 'localDevice', localDeviceInfo: { deviceid: 'lamp', params: { switch: 'on' } } }
/** An automation as the cloud keeps it, with parts that the app has never heard of. */
const automation = (): Params => ({
  id: 'a1',
  name: 'Evening',
  familyid: 'home',
  familyName: 'Home',
  index: 4,
  sceneType: 'condition',
  season: 'winter',
  condition: {
    type: 'and',
    triggers: [
      { triggerType: 'device', deviceInfo: { deviceid: 'lamp', expression: "update.params.switch=='on'" } },
      { triggerType: 'weather', weatherInfo: { rain: true } },
      { triggerType: 'timer', timerInfo: { type: 'dayOfWeek', days: [1, 7], hour: 18, minute: 0, zone: 8 }, tag: 1 },
    ],
    strict: true,
    disable: false,
  },
  optRanges: [
    {
      optTime: 'day',
      week: [1, 2],
      zone: 8,
      sunRange: { location: '113.93,22.54', extraInfo: '{"locale": "Shenzhen"}', startOffsetMinutes: -30 },
    },
  ],
  operations: [lampOn, { actionType: 'sing', song: [1, 2] }, { actionType: 'pushNotify', customPushInfo: {} }],
  showOnHomepage: false,
  notify: false,
  associatedDevice: { deviceid: 'panel', params: { id: 7 } },
})
/**
 * `more` is spread last, so it can replace the kind "manual" as well as add fields.
 */
const createScene = (operations: Params[], more: Params = {}) =>
  SceneEntity.createFromServerData({ id: 's', sceneType: 'manual', operations, ...more })

/** Sets the phone's time zone, in hours east of UTC. */
const travelTo = (zone: number) => vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(-60 * zone)

// Zone 8 is also the zone of the records above, so their times are shown unshifted unless a test
// travels. Vitest runs the returned function after each test.
beforeEach(() => {
  travelTo(8)
  // A shallow copy is enough, as the setup replaces a member and changes nothing inside one. The
  // cleanup writes the members back into the same object, because other modules hold a reference
  // to it.
  const before = { ...sceneWorld }
  sceneWorld.findThing = (id) => (id === 'lamp' ? lamp : undefined)
  return () => Object.assign(sceneWorld, before)
})

describe('a record from the cloud', () => {
  it('is unchanged after the scene was turned off and on again', () => {
    const record = automation()
    // Goes through the copy constructor on purpose: a copy that lost the cloud's record would send
    // its parts rewritten, without fields such as "strict" or "season".
    const off = new SceneEntity(SceneEntity.createFromServerData(record))
    off.validity = false
    const offRecord = { ...record, ...off.createUpdateParams() }
    expect(offRecord['condition'].disable).toBe(true)
    const on = new SceneEntity(SceneEntity.createFromServerData(offRecord))
    on.validity = true
    // Comparing the texts also checks the order of the keys, which toEqual would ignore. A field
    // that the update added would show up at the end.
    expect(JSON.stringify({ ...offRecord, ...on.createUpdateParams() })).toBe(JSON.stringify(record))
  })

  it('keeps all parts that the user hasn’t changed', () => {
    const record = automation()
    const edited = SceneEntity.createFromServerData(record)
    // Skips the weather trigger in the middle, which has no reader and must come through
    // untouched.
    const [device, , timer] = edited.condition!.triggers
    const operations = [new SwitchOperation({ key: 'switch', device: lamp, value: 'off' })]
    edited.setDeviceTask(new SceneDeviceTask({ device: lamp, operations }), edited.taskList[0]!.id)
    timer!.timeInfo!.dayOfWeek.hour = 19 // the time editor changes the record it was given
    edited.condition!.removeTrigger(device!.id)
    const sent = edited.createUpdateParams()
    // The new lamp task has no "glow", since it was built from one operation. The unknown action
    // "sing" and the notification are returned as they were.
    expect(sent['operations']).toEqual([
      { actionType: 'device', deviceInfo: { deviceid: 'lamp', params: { switch: 'off' } } },
      ...record['operations'].slice(1),
    ])
    // The edited timer differs from what was read, so it is written anew and loses its "tag". The
    // weather trigger still equals its first reading, so its whole record is sent.
    expect(sent['condition'].triggers).toEqual([
      record['condition'].triggers[1],
      { triggerType: 'timer', timerInfo: { type: 'dayOfWeek', days: [1, 7], hour: 19, minute: 0, zone: 8 } },
    ])
  })

  // Days count from Sunday as 1, so 2 to 6 are Monday to Friday. In zone 9.5 the clock is 1.5
  // hours ahead of the record's zone 8: 22:30 becomes 00:00 of the next day, which moves the days
  // to Tuesday to Saturday, and 07:15 becomes 08:45. In zone -8 it is 16 hours behind, and 22:30
  // becomes 06:30 on the same day.
  it.each([
    { zone: 0, time: 'Weekend at 10:00', range: '14:30 – 23:15 · Monday to Friday' },
    { zone: -8, time: 'Weekend at 02:00', range: '06:30 – 15:15 · Monday to Friday' },
    { zone: 9.5, time: 'Weekend at 19:30', range: '00:00 – 08:45 · Tue, Wed, Thu, Fri, Sat' },
  ])('shows its times in the phone’s time zone, here $zone, and is sent back unchanged', ({ zone, time, range }) => {
    // Has to come before the record is read, as the times are converted to the phone's zone at
    // that moment.
    travelTo(zone)
    const window = {
      optTime: 'range',
      startHour: 22,
      startMin: 30,
      endHour: 7,
      endMin: 15,
      week: [2, 3, 4, 5, 6],
      zone: 8,
    }
    const record: Params = { ...automation(), optRanges: [window] }
    const { condition } = new SceneEntity(SceneEntity.createFromServerData(record))
    const timer = condition!.triggers[2]!
    expect([timer.getConditionDesc(), condition!.effectiveDateTimes[0]!.getDescStr(true)]).toEqual([time, range])
    // Saves the time editor's record without a change. The trigger is rebuilt in the phone's zone,
    // yet it must still be recognised as unchanged and go out with its old zone 8.
    condition!.setTimerTrigger(timer.timeInfo!, timer.id)
    expect(condition!.getServerCondition()['triggers']).toEqual(record['condition'].triggers)
    expect(condition!.getEffectiveDateTime()).toEqual([window])
    const info = timer.timeInfo!
    // One minute is enough to make the trigger count as changed. In zone 9.5, 19:30 becomes 19:31
    // and is sent with zone 9.5.
    info.dayOfWeek.minute += 1
    condition!.setTimerTrigger(info, timer.id)
    expect(timer.getServerData()['timerInfo']).toMatchObject({ zone, minute: info.dayOfWeek.minute })
  })

  // The type "constructor" is a trap: plain objects inherit a member of that name, so a bare index
  // into a table of kinds would find a function instead of nothing.
  it('with invalid values can be shown, and is sent back unchanged', () => {
    const rubbish = { a: 1 }
    const trigger = (triggerType: string, info: Params) => ({ triggerType, [`${triggerType}Info`]: info })
    const operation = (actionType: string, info: string, value: unknown) => ({ actionType, [info]: value })
    const record: Params = {
      ...automation(),
      name: rubbish,
      familyName: rubbish,
      condition: {
        type: 'or',
        triggers: [
          trigger('timer', { type: 'once', timestamp: 'soon' }),
          trigger('timer', { type: 'dayOfWeek', days: 'all', hour: rubbish }),
          trigger('sun', { type: 'sunset', cityStr: rubbish, offsetMinutes: 'x' }),
          { triggerType: 'constructor' },
        ],
        disable: false,
      },
      optRanges: [{ optTime: 'constructor', week: null, startHour: 'x' }],
      operations: [
        operation('constructor', 'x', 1),
        operation('pushNotify', 'customPushInfo', { text: rubbish }),
        operation('delay', 'delayInfo', { seconds: 'x' }),
        operation('scene', 'sceneInfo', { id: 'a', action: 'constructor' }),
      ],
    }
    const read = new SceneEntity(SceneEntity.createFromServerData(record))
    const { condition, taskList } = read
    const texts = [
      read.name,
      read.familyName,
      ...condition!.triggers.flatMap((one) => [
        one.getConditionTitle(),
        one.getConditionDesc(),
        one.getConditionSubtitle(),
      ]),
      ...condition!.effectiveDateTimes.map((one) => one.getDescStr(true)),
      ...taskList.flatMap((one) => [one.getOperationTitle(), one.getOperationDesc(), one.getTaskSubtitle()]),
    ]
    expect(texts.filter((text) => typeof text !== 'string')).toEqual([])
    // These are the traces of bad values put into text: an object gives "[object Object]", a
    // failed number "NaN" and a failed date "Invalid Date".
    expect(texts.join()).not.toMatch(/object|NaN|Invalid/)
    expect({ ...record, ...read.createUpdateParams() }).toEqual(record)
  })

  // Uses three generations, because a copy of a changed copy must take over the change and still
  // be independent of it. The first one's task also keeps "glow", while the changed ones have lost
  // it.
  it('can be copied; changing the copy’s actions doesn’t change the original', () => {
    const first = SceneEntity.createFromServerData(automation())
    const getParts = ({ taskList, condition }: SceneEntity) => [
      taskList[0]!.deviceTask!,
      condition!.triggers[0]!.deviceInfo!,
    ]
    const copy = new SceneEntity(first)
    for (const part of getParts(copy)) part.operations[0]!.value = 'off'
    const second = new SceneEntity(copy)
    for (const part of getParts(second)) part.operations[0]!.value = 'flip'
    const sent = [first, copy, second].map((one) => getParts(one).map((part) => part.getServerData()))
    const lampOff = { deviceid: 'lamp', params: { switch: 'off' } }
    expect(sent[0]).toEqual([lampOn.deviceInfo, automation()['condition'].triggers[0].deviceInfo])
    expect(sent[1]).toEqual([lampOff, { deviceid: 'lamp', expression: "update.params.switch=='off'" }])
    expect(sent[2]![0]).toEqual({ deviceid: 'lamp', params: { switch: 'flip' } })
  })

  // Such a record still yields a condition object of type "or", so that pages can show the scene
  // without checking for a missing one.
  it.each([
    ['no condition', { condition: undefined }],
    ['broken active times', { optRanges: 'day' }],
  ])('that has %s is shown, but can’t be edited', (_, broken) => {
    const read = SceneEntity.createFromServerData({ ...automation(), ...broken })
    expect(read).toMatchObject({ name: 'Evening', isReadable: false })
    expect(read.condition!.type).toBe('or')
    expect(read.toRecord()['operations']).toEqual(automation()['operations']) // kept for the next start
  })

  // An empty action is dropped, which leaves one task of two. The place's text isn't valid JSON,
  // so its name is read as empty, but the broken text itself is sent back.
  it('can be edited although one of its actions is empty, or the name of its place is broken', () => {
    const { isReadable, taskList } = createScene([null as never, { actionType: 'pushNotify' }])
    expect([isReadable, taskList.length]).toEqual([true, 1])
    const optRanges = [{ optTime: 'day', week: [1], sunRange: { location: '5,50', extraInfo: '{locale' } }]
    const scene = SceneEntity.createFromServerData({ ...automation(), optRanges })
    expect([scene.isReadable, scene.createUpdateParams()['optRanges']]).toEqual([true, optRanges])
  })

  // A missing "disable" means that the scene is on, and a missing tag id falls back to the scene's
  // own id. Tag scenes keep their switch under "nfc" instead of "condition".
  it('says whether the scene is on, and which tag it has', () => {
    expect(createScene([], { condition: {} })).toMatchObject({ validity: true, nfcid: 's' })
    expect(createScene([], { sceneType: 'nfc', nfc: { disable: true }, nfcid: 'tag' })).toMatchObject({
      validity: false,
      nfcid: 'tag',
    })
  })

  it('of a tag scene keeps the picture that it once had', () => {
    expect(createScene([], { sceneType: 'nfc', iconIndex: 3 }).createUpdateParams()).toMatchObject({ iconIndex: 3 })
  })

  // The lists are compared with their order. A new tag scene has no "iconIndex", unlike an old one
  // that came with a picture.
  it('has only the fields that its kind of scene needs', () => {
    const keys = (sceneType: string) => Object.keys(createScene([], { sceneType, condition: {} }).createAddParams())
    const common = ['name', 'familyid', 'sceneType', 'operations', 'showOnHomepage', 'notify']
    expect(keys('manual')).toEqual([...common, 'iconIndex', 'optRanges'])
    expect(keys('nfc')).toEqual([...common, 'nfc', 'nfcid', 'optRanges'])
    expect(keys('condition')).toEqual([...common, 'condition', 'optRanges'])
  })
})

// In the second case an action does follow the delay, but one of the kind "localDevice" doesn't
// count as its successor. In the last case an unknown action at the end does no harm.
it.each([
  [[delay(1), delay(2), lampOn], VERIFY_CODE.CONTINUOUS_DELAY_TASK],
  [[lampOn, delay(1), local], VERIFY_CODE.LAST_TASK_IS_DELAY],
  [[delay(0), lampOn], VERIFY_CODE.TASK_DELAY_SECOND_IS_NULL],
  [[delay(1), lampOn, { actionType: 'sing' }], VERIFY_CODE.SUCCESS],
])('checks the order of the actions %#', (operations, error) => {
  expect(createScene(operations).verifyTask()).toMatchObject({ error })
})

// 3725 seconds are 3600 + 120 + 5. A notification without its own text gets the standard one,
// whereas an empty text that was set stays empty.
it('describes in words what the actions do', () => {
  const tasks = createScene([
    delay(3725),
    { actionType: 'pushNotify' },
    { actionType: 'pushNotify', customPushInfo: { text: '' } },
    { actionType: 'scene', sceneInfo: { id: 'gone', action: 'disable' } },
    lampOn,
  ]).taskList.map((task) => [task.getOperationTitle(), task.getOperationDesc()])
  expect(tasks).toEqual([
    ['Wait', '1 h 2 min 5 s'],
    ['Notification', 'The scene has run'],
    ['Notification', ''],
    ['Deleted scene', 'Turn off'],
    ['Lamp', 'on'],
  ])
})

it('shows an old run as it was then, also with devices that were deleted since and commands it can’t read', () => {
  const ran = (deviceid: string, error: number, params: Params = { switch: 'off' }) => ({
    request: JSON.stringify({ deviceid, params }),
    response: JSON.stringify({ deviceid, error }),
  })
  const silent = { request: ran('lamp', 0).request }
  const empty = [{ request: 'null', response: 'null' }, {}]
  // Seven entries give six tasks, as the null is left out. An entry without a readable response
  // gets the result -1, so it can't pass for the success code 0.
  const operations = [ran('lamp', 0), null, ran('gone', 4), ran('lamp', 503, { glow: 3 }), silent, ...empty]
  const log = { sceneRec: { sceneType: 'manual', updateTime: 5 }, operations }
  // The scene now turns the lamp on, but the log's request says "off". The texts below must follow
  // the log.
  const { scene: then, createTime } = SceneEntity.createLogObjFromServerLog(createScene([lampOn]), log)
  expect(createTime).toBe(5)
  const told = then.taskList
    .slice(0, 2)
    .map((task) => [
      task.getOperationTitle(),
      task.getOperationDesc(),
      task.getTaskSubtitle(),
      task.deviceTask!.isSuccess(),
    ])
  expect(told).toEqual([
    ['Lamp', 'off', '', true],
    ['A device', '', '', false],
  ])
  expect(then.taskList.map(({ result }) => result)).toEqual([0, 4, 503, -1, -1, -1])
})

describe('a condition', () => {
  it('becomes an automation with its first trigger, and has no type after its last is removed', () => {
    const condition = new SceneCondition()
    condition.setTimerTrigger(new DateTimeInfo())
    expect(condition.getSceneType()).toBe('condition')
    expect(condition).toMatchObject({ type: 'or', effectiveDateTimes: [{ type: 'any' }] })
    // Two windows make a reset visible: replacing a trigger by its id must keep both, and only
    // removing the last trigger brings back the single all-day window.
    condition.effectiveDateTimes = [1, 2].map(() => new SceneEffectiveDateTime({ type: 'range' }))
    condition.setTimerTrigger(new DateTimeInfo(), condition.triggers[0]!.id)
    expect(condition.effectiveDateTimes).toHaveLength(2)
    condition.effectiveDateTimes = []
    condition.removeTrigger(condition.triggers[0]!.id)
    expect(condition).toMatchObject({ type: null, effectiveDateTimes: [{ type: 'any' }] })
    expect(condition.verify().error).toBe(VERIFY_CODE.CONDITION_HAVE_NO_TRIGGER)
  })

  // Missing ranges and an empty list differ: the first gives a window for the whole week, the
  // second stays empty and still passes the check.
  it('applies at any time if it has no time ranges; an empty list of them stays empty', () => {
    const triggers = [{ triggerType: 'timer', timerInfo: { type: 'dayOfWeek', days: [1], hour: 7 } }]
    const read = (ranges?: Params[]) =>
      SceneCondition.createFromServerData('condition', { type: 'or', triggers }, ranges)
    expect(read()!.effectiveDateTimes).toMatchObject([{ type: 'any', weeks: [1, 2, 3, 4, 5, 6, 7] }])
    expect(read([])!.effectiveDateTimes).toEqual([])
    expect(read([])!.verify().error).toBe(VERIFY_CODE.SUCCESS)
  })

  it('that requires two times of day at once can never be true', () => {
    const at = (hour: number) => ({ triggerType: 'timer', timerInfo: { type: 'dayOfWeek', days: [1], hour } })
    const verify = (type: string) =>
      SceneCondition.createFromServerData('condition', { type, triggers: [at(7), at(9)] })!.verify().error
    expect([verify('and'), verify('or')]).toEqual([VERIFY_CODE.SCENE_TRIGGER_CANNOT_BE_MEIDE, VERIFY_CODE.SUCCESS])
  })

  const [shenzhen, tromso] = [
    { longitude: 113.93, latitude: 22.54 },
    { longitude: 18.96, latitude: 69.65 },
  ]
  const sun = (type: string, offsetMinutes = 0, location = shenzhen) => ({
    triggerType: 'sun',
    sunInfo: { type, offsetMinutes, location },
  })
  const time = (hour: number) => ({ triggerType: 'timer', timerInfo: { type: 'dayOfWeek', days: [2], hour } })
  const clock = (startHour: number, endHour: number) => ({ optTime: 'range', startHour, endHour })
  const daylight = (optTime: string, endOffsetMinutes = 0) => ({
    optTime,
    sunRange: { location: '113.93,22.54', endOffsetMinutes },
  })
  // The check asks whether the start can fall into the window on some day of the year. Sunset in
  // Shenzhen lies between about 17:40 and 19:10, so four hours earlier it can come before 15:00. A
  // window by day ends at sunset and excludes that moment, until an offset of 30 minutes moves its
  // end. From 22 to 8 the window runs past midnight and holds the sunrise.
  it.each([
    [sun('sunset'), clock(8, 12), false],
    [sun('sunset', -240), clock(8, 15), true],
    [sun('sunrise'), clock(22, 8), true],
    [sun('sunrise', 0, tromso), clock(8, 10), true], // in summer, by the clock of Shenzhen
    [sun('sunset'), daylight('day'), false],
    [sun('sunset'), daylight('day', 30), true],
    [sun('sunset', 0, { ...shenzhen, latitude: 60 }), daylight('day'), true], // in winter it is dark earlier up there
    [time(12), daylight('night'), false],
    [time(23), daylight('night'), true],
    [time(12), daylight('day'), true],
  ])('that starts with %j in %j may happen: %s', (trigger, window, expected) => {
    // The window is spread last, so its hours join the minutes given here. Day 2 is also the day
    // of the timer triggers, so a refusal comes from the time and not from the day.
    const ranges = [{ week: [2], zone: 8, startMin: 0, endMin: 0, ...window }]
    const condition = SceneCondition.createFromServerData('condition', { type: 'or', triggers: [trigger] }, ranges)!
    expect(condition.verify().error).toBe(expected ? VERIFY_CODE.SUCCESS : VERIFY_CODE.OUTSIDE_ACTIVE_TIME)
  })
})

// A search that started again at each space would take billions of steps and run into the test's
// time limit. The first part has no comparison and "x" isn't under "update.params", so both are
// left out; the "=" inside the quotes belongs to the value.
it('finds the comparisons in a trigger, even among a hundred thousand spaces', () => {
  expect(readTerms(`update.params.a ${' '.repeat(100_000)}b&& update.params.list[0].on == 'a=b' &&x>=1`)).toEqual([
    { key: 'list[0].on', sign: '==', value: 'a=b' },
  ])
  expect(readTerms('update.params.heat>=20.5&&update.params.mode!=null')).toEqual([
    { key: 'heat', sign: '>=', value: 20.5 },
    { key: 'mode', sign: '!=', value: null },
  ])
})

describe('a window', () => {
  // Changes nested fields in place, since replacing them whole would pass even if both windows
  // shared the same objects.
  it('is copied completely', () => {
    const first = new SceneEffectiveDateTime()
    const copy = new SceneEffectiveDateTime(first)
    copy.startTime.startHour = 9
    copy.sunRange.extraInfo.locale = 'Oslo'
    copy.weeks.pop()
    expect([first.startTime.startHour, first.sunRange.extraInfo.locale, first.weeks.length]).toEqual([0, '', 7])
  })

  it('sends its location with the longitude first', () => {
    const range = { optTime: 'night', week: [1], sunRange: { location: '113.93,22.54' } }
    const window = SceneEffectiveDateTime.createFromServer(range)!
    expect(window.sunRange.location).toEqual({ longitude: 113.93, latitude: 22.54 })
    // Forces the window to be written anew. Unchanged, it would return the cloud's own text and
    // prove nothing about the order of the two numbers.
    window.weeks = [2]
    expect(window.getServerData()['sunRange'].location).toBe('113.93,22.54')
  })

  // Compares with plain numbers, so that renumbering the codes would fail here. The last window
  // lacks both days and place, and the days are checked first.
  it('returns numbers as the results of its check', () => {
    const day = new SceneEffectiveDateTime({ type: 'day' })
    expect([new SceneEffectiveDateTime().verify(), day.verify()]).toEqual([1, 3])
    day.weeks = []
    expect(day.verify()).toBe(2)
  })
})

it('each scene picture has a name of its own for screen readers', () => {
  const names = getIconArray().map(({ glyph }) => nameIcon(glyph))
  expect([new Set(names).size, names.includes('Picture')]).toEqual([names.length, false])
})
