/*
 * Fills the scene book of a world whose homes and devices already exist, and creates no home
 * itself. Small builders make triggers and actions, `manualScene` and `automation` wrap them into
 * scenes, and `addAll` files these under a home found by name. Device parts are arrays, so a
 * device that no home has just drops out of its scene. Ids returned by earlier calls link later
 * scenes to them, which fixes the order of some calls.
 */
import { getSceneBook } from '../cloud/scenes'
import type { HomeFile } from '../createWorld'
import type { Params } from '../world/types'
import type { World } from '../world/World'

/**
 * Sunday is 1 and Saturday 7 here, unlike the cron days in `timers.ts`, where Sunday is 0.
 */
const week = [1, 2, 3, 4, 5, 6, 7]
/** This computer's time zone, as hours east of UTC. */
const zone = (0 - new Date().getTimezoneOffset()) / 60
/** The active time of a scene that may run at any time. */
const always = { optTime: 'any', startHour: 8, startMin: 0, endHour: 20, endMin: 0, week, zone }
const place = { latitude: 52.52, longitude: 13.4 }
// Parts of scenes, in the cloud's form

/** A trigger at a time of these weekdays: 1 is Sunday. */
const atTime = (hour: number, minute = 0, days = week): Params => ({
  triggerType: 'timer',
  timerInfo: { type: 'dayOfWeek', days, hour, minute, zone },
})
/** A trigger so many minutes after sunrise or sunset, or before it. */
const atSun = (type: string, offsetMinutes: number): Params => ({
  triggerType: 'sun',
  sunInfo: { type, offsetMinutes, cityStr: 'Berlin', location: place },
})
/**
 * The actions after it in the same list are meant to wait: 7200 seconds put two hours between
 * lights on and lights off.
 */
const wait = (seconds: number): Params => ({ actionType: 'delay', delayInfo: { seconds } })
const notify = (text: string): Params => ({ actionType: 'pushNotify', customPushInfo: { text } })
/** An action that runs another scene, or enables it. */
const runScene = (id: string, action = 'operate'): Params => ({ actionType: 'scene', sceneInfo: { id, action } })

/** Returns functions that create triggers and actions for a device, by its name. They return nothing if no home has it. */
const createDeviceParts = (world: World) => {
  // Returns an array of one part or none, so that callers can spread the result without a check.
  const withDevice = (name: string, make: (deviceid: string, hasChannels: boolean) => Params): Params[] => {
    // Searches the devices of all homes and takes the first match, so a name used twice reaches
    // just one of them.
    const thing = world.things.find(({ itemData }) => itemData['name'] === name)
    return thing ? [make(thing.itemData['deviceid'], 'switches' in thing.itemData['params'])] : []
  }
  return {
    // `kind` sets both the action type and the key of its details: 'localDevice' puts them under
    // `localDeviceInfo`. On a device with several channels only outlet 0 is switched.
    turn: (name: string, state: string, kind: 'device' | 'localDevice' = 'device') =>
      withDevice(name, (deviceid, hasChannels) => ({
        actionType: kind,
        [`${kind}Info`]: {
          deviceid,
          params: hasChannels ? { switches: [{ outlet: 0, switch: state }] } : { switch: state },
        },
      })),
    // Builds a condition as text. For 'on' it is "update.params.switch=='on'", or
    // "update.params.switches[0].switch=='on'" for a device with channels.
    when: (name: string, state: string) =>
      withDevice(name, (deviceid, hasChannels) => ({
        triggerType: 'device',
        deviceInfo: { deviceid, expression: `update.params.${hasChannels ? 'switches[0].' : ''}switch=='${state}'` },
      })),
  }
}

/** A scene that the user runs. */
const manualScene = (name: string, iconIndex: number, operations: Params[], more: Params = {}): Params => ({
  name,
  sceneType: 'manual',
  iconIndex,
  operations,
  optRanges: [],
  showOnHomepage: iconIndex < 4,
  notify: false,
  ...more,
})
/** A scene that runs by itself. */
const automation = (name: string, triggers: Params[], operations: Params[], more: Params = {}): Params => ({
  name,
  sceneType: 'condition',
  condition: { type: 'or', triggers, disable: false },
  optRanges: [always],
  operations,
  showOnHomepage: false,
  notify: false,
  ...more,
})

/** Scenes for the demo homes, some with parts that the app doesn't know. */
const describe: HomeFile = (world) => {
  const book = getSceneBook(world)
  const { turn, when } = createDeviceParts(world)
  const lights = (state: string) => [...turn('Desk lamp', state), ...turn('Bedside lamp', state)]
  // Returns the ids in the order of adding, the reverse of the list: for scenes A and B it gives
  // B's id first. Take an id by destructuring only from a list of one. An unknown home gives an
  // empty array.
  const addAll = (home: string, scenes: Params[]) => {
    const found = world.homes.find(({ name }) => name === home)
    // The newest scene comes first, so the last of a list goes in first.
    return found ? scenes.toReversed().map((scene) => book.add(found, scene)['id'] as string) : []
  }

  // The icon also decides about the homepage: 3 is below 4, so "Leaving the studio" is shown there
  // and "Studio light" is not.
  addAll('Leo’s flat', [
    manualScene('Studio light', 4, turn('Studio lamp', 'on')),
    manualScene('Leaving the studio', 3, turn('Studio lamp', 'off')),
  ])
  addAll('Leo’s flat', [automation('Studio by night', [atTime(22, 30)], turn('Studio lamp', 'off'))])
  addAll('Lake cabin', [
    manualScene('Open the cabin', 2, [notify('Welcome to the lake')]),
    manualScene('Close the cabin', 3, [notify('See you soon')]),
    automation('Frost warning', [atTime(21)], [notify('Check the heating')], { handlerType: 'local' }),
    automation('Weekend check', [atTime(9, 0, [1, 7])], [notify('Somebody at the lake?')]),
  ])

  // Added alone and before the rest, because "Bedtime" and "After good night" need its id.
  const [goodNight] = addAll('Maple Street', [manualScene('Good night', 1, lights('off'))])
  // Needs its own call too: "Leaving" enables this scene by its id.
  const [vacation] = addAll('Maple Street', [
    automation('Vacation lights', [atSun('sunset', 15)], [...lights('on'), wait(7200), ...lights('off')]),
  ])
  // `yesterday.ts` finds "Good night", "Old favourite" and the long "Everything off" scene by name
  // and reads their fields at once, so a rename here must be made there too.
  addAll('Maple Street', [
    manualScene('Good morning', 0, [...turn('Desk lamp', 'on'), wait(5), ...turn('Kettle', 'on')]),
    manualScene('I’m home', 2, [...turn('Desk lamp', 'on'), notify('Welcome home')]),
    manualScene('Leaving', 3, [...turn('Desk lamp', 'off'), ...turn('Kettle', 'off'), runScene(vacation!, 'enable')]),
    manualScene('Night Light', 4, turn('Bedside lamp', 'on')),
    manualScene('Movie evening', 5, turn('Desk lamp', 'off')),
    manualScene('Tea time', 6, [...turn('Kettle', 'on'), wait(180), notify('Tea is ready')]),
    manualScene('Cooking', 7, turn('Kettle', 'on')),
    manualScene('Reading corner', 8, turn('Desk lamp', 'on')),
    manualScene('Party', 9, lights('on')),
    manualScene('Nap', 10, turn('Desk lamp', 'off')),
    manualScene('Everything off when we leave the house for long', 11, [...lights('off'), ...turn('Kettle', 'off')]),
    manualScene('Hub lamp', 4, turn('Desk lamp', 'on', 'localDevice')),
    manualScene('Old favourite', 11, [runScene('deleted-scene')]),
    manualScene('Bedtime', 1, [runScene(goodNight!)]),
  ])
  // `yesterday.ts` also looks up "Evening light", "Wake up" and "Quiet hours", and searches back
  // in time until their triggers were due often enough, so they need triggers that do come due. In
  // "Late lamp" each trigger fits one range: Saturday 23:30 lies in 22:00 to 23:45, and 5:15 on
  // Monday and Wednesday in 5:00 to 6:00. "Desk follows the kettle" passes no triggers because its
  // `more` replaces the whole condition.
  addAll('Maple Street', [
    automation('Evening light', [atSun('sunset', -30)], turn('Desk lamp', 'on')),
    automation(
      'Wake up',
      [atTime(6, 45, [2, 3, 4, 5, 6])],
      [...turn('Bedside lamp', 'on'), wait(600), ...turn('Kettle', 'on')],
    ),
    automation('Quiet hours', [atTime(23)], turn('Kettle', 'off')),
    automation('Late lamp', [atTime(23, 30, [7]), atTime(5, 15, [2, 4])], turn('Desk lamp', 'off'), {
      optRanges: [
        { ...always, optTime: 'range', startHour: 22, endHour: 23, endMin: 45, week: [7] },
        { ...always, optTime: 'range', startHour: 5, endHour: 6 },
      ],
    }),
    automation('Kettle guard', when('Kettle', 'on'), [wait(900), ...turn('Kettle', 'off')], {
      handlerType: 'local',
    }),
    automation('Desk follows the kettle', [], turn('Desk lamp', 'on'), {
      condition: { type: 'and', triggers: [...when('Kettle', 'on'), ...when('Desk lamp', 'off')], disable: true },
    }),
    automation(
      'After good night',
      [{ triggerType: 'scene', otherSceneInfo: { id: goodNight, name: 'Good night' } }],
      turn('Kettle', 'off'),
    ),
    automation(
      'Warm bathroom',
      [atTime(6)],
      [{ actionType: 'scent', scentInfo: { smell: 'pine', strength: 3 } }, ...turn('Kettle', 'on')],
      {
        associatedDevice: { deviceid: 'panel', params: { id: 1, isOnScene: true } },
        season: 'winter',
      },
    ),
    {
      ...manualScene('Tag at the door', 3, lights('off')),
      sceneType: 'nfc',
      nfc: { disable: false },
      nfcid: 'tag-1',
    },
  ])
  // No homes to add: the work was done on the scene book.
  return []
}

export default describe
