import { getSceneBook } from '../cloud/scenes'
import type { HomeFile } from '../createWorld'
import type { Params } from '../world/types'
import type { World } from '../world/World'

const week = [1, 2, 3, 4, 5, 6, 7]
/** This machine's hours east of UTC. */
const zone = (0 - new Date().getTimezoneOffset()) / 60
const always = { optTime: 'any', startHour: 8, startMin: 0, endHour: 20, endMin: 0, week, zone }
const place = { latitude: 52.52, longitude: 13.4 }
const daily = (hour: number, minute = 0, days = week): Params => ({
  triggerType: 'timer',
  timerInfo: { type: 'dayOfWeek', days, hour, minute, zone },
})
const sun = (type: string, offsetMinutes: number): Params => ({
  triggerType: 'sun',
  sunInfo: { type, offsetMinutes, cityStr: 'Berlin', location: place },
})
const wait = (seconds: number): Params => ({ actionType: 'delay', delayInfo: { seconds } })
const tell = (text: string): Params => ({ actionType: 'pushNotify', customPushInfo: { text } })
const act = (id: string, action = 'operate'): Params => ({ actionType: 'scene', sceneInfo: { id, action } })

/** Builds triggers and actions for devices by their names. They are left out if the demo home lacks the device. */
const partsOf = (world: World) => {
  const withDevice = (name: string, make: (deviceid: string, hasChannels: boolean) => Params): Params[] => {
    const thing = world.things.find(({ itemData }) => itemData['name'] === name)
    return thing ? [make(thing.itemData['deviceid'], 'switches' in thing.itemData['params'])] : []
  }
  return {
    turn: (name: string, state: string, kind: 'device' | 'localDevice' = 'device') =>
      withDevice(name, (deviceid, hasChannels) => ({
        actionType: kind,
        [`${kind}Info`]: {
          deviceid,
          params: hasChannels ? { switches: [{ outlet: 0, switch: state }] } : { switch: state },
        },
      })),
    when: (name: string, state: string) =>
      withDevice(name, (deviceid, hasChannels) => ({
        triggerType: 'device',
        deviceInfo: { deviceid, expression: `update.params.${hasChannels ? 'switches[0].' : ''}switch=='${state}'` },
      })),
  }
}

/** A scene that the user runs. */
const tap = (name: string, iconIndex: number, operations: Params[], more: Params = {}): Params => ({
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
const auto = (name: string, triggers: Params[], operations: Params[], more: Params = {}): Params => ({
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
  const { turn, when } = partsOf(world)
  const lights = (state: string) => [...turn('Desk lamp', state), ...turn('Bedside lamp', state)]
  const addAll = (home: string, scenes: Params[]) => {
    const found = world.homes.find(({ name }) => name === home)
    // The newest scene comes first, so the last of a list goes in first.
    return found ? scenes.toReversed().map((scene) => book.add(found, scene)['id'] as string) : []
  }

  addAll('Leo’s flat', [
    tap('Studio light', 4, turn('Studio lamp', 'on')),
    tap('Leaving the studio', 3, turn('Studio lamp', 'off')),
  ])
  addAll('Leo’s flat', [auto('Studio by night', [daily(22, 30)], turn('Studio lamp', 'off'))])
  addAll('Lake cabin', [
    tap('Open the cabin', 2, [tell('Welcome to the lake')]),
    tap('Close the cabin', 3, [tell('See you soon')]),
    auto('Frost warning', [daily(21)], [tell('Check the heating')], { handlerType: 'local' }),
    auto('Weekend check', [daily(9, 0, [1, 7])], [tell('Somebody at the lake?')]),
  ])

  const [goodNight] = addAll('Maple Street', [tap('Good night', 1, lights('off'))])
  const [vacation] = addAll('Maple Street', [
    auto('Vacation lights', [sun('sunset', 15)], [...lights('on'), wait(7200), ...lights('off')]),
  ])
  addAll('Maple Street', [
    tap('Good morning', 0, [...turn('Desk lamp', 'on'), wait(5), ...turn('Kettle', 'on')]),
    tap('I’m home', 2, [...turn('Desk lamp', 'on'), tell('Welcome home')]),
    tap('Leaving', 3, [...turn('Desk lamp', 'off'), ...turn('Kettle', 'off'), act(vacation!, 'enable')]),
    tap('Night Light', 4, turn('Bedside lamp', 'on')),
    tap('Movie evening', 5, turn('Desk lamp', 'off')),
    tap('Tea time', 6, [...turn('Kettle', 'on'), wait(180), tell('Tea is ready')]),
    tap('Cooking', 7, turn('Kettle', 'on')),
    tap('Reading corner', 8, turn('Desk lamp', 'on')),
    tap('Party', 9, lights('on')),
    tap('Nap', 10, turn('Desk lamp', 'off')),
    tap('Everything off when we leave the house for long', 11, [...lights('off'), ...turn('Kettle', 'off')]),
    tap('Hub lamp', 4, turn('Desk lamp', 'on', 'localDevice')),
    tap('Old favourite', 11, [act('deleted-scene')]),
    tap('Bedtime', 1, [act(goodNight!)]),
  ])
  addAll('Maple Street', [
    auto('Evening light', [sun('sunset', -30)], turn('Desk lamp', 'on')),
    auto(
      'Wake up',
      [daily(6, 45, [2, 3, 4, 5, 6])],
      [...turn('Bedside lamp', 'on'), wait(600), ...turn('Kettle', 'on')],
    ),
    auto('Quiet hours', [daily(23)], turn('Kettle', 'off')),
    auto('Late lamp', [daily(23, 30, [7]), daily(5, 15, [2, 4])], turn('Desk lamp', 'off'), {
      optRanges: [
        { ...always, optTime: 'range', startHour: 22, endHour: 23, endMin: 45, week: [7] },
        { ...always, optTime: 'range', startHour: 5, endHour: 6 },
      ],
    }),
    auto('Kettle guard', when('Kettle', 'on'), [wait(900), ...turn('Kettle', 'off')], {
      handlerType: 'local',
    }),
    auto('Desk follows the kettle', [], turn('Desk lamp', 'on'), {
      condition: { type: 'and', triggers: [...when('Kettle', 'on'), ...when('Desk lamp', 'off')], disable: true },
    }),
    auto(
      'After good night',
      [{ triggerType: 'scene', otherSceneInfo: { id: goodNight, name: 'Good night' } }],
      turn('Kettle', 'off'),
    ),
    auto(
      'Warm bathroom',
      [daily(6)],
      [{ actionType: 'scent', scentInfo: { smell: 'pine', strength: 3 } }, ...turn('Kettle', 'on')],
      {
        associatedDevice: { deviceid: 'panel', params: { id: 1, isOnScene: true } },
        season: 'winter',
      },
    ),
    {
      ...tap('Tag at the door', 3, lights('off')),
      sceneType: 'nfc',
      nfc: { disable: false },
      nfcid: 'tag-1',
    },
  ])
  return []
}

export default describe
