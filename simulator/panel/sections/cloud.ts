/*
 * Chooses which request gets a changed answer and what is wrong with it, and controls the long
 * connection. The chosen request, the “only next” switch and the held-back home are module
 * variables, while the trouble in force is read from the panel state. Picking a request or
 * flipping “only next” changes no answer by itself; a trouble is sent only when an answer is
 * chosen, and it then uses both settings.
 */
import type { RequestName, Trouble } from '../../world/types'
import { button, row, type Section, select, toggle } from '../section'

/** The requests whose answers can be changed. */
const requests: Partial<Record<RequestName, string>> = {
  POST: 'Any POST request',
  'GET FAMILY': 'The list of homes',
  THING_PAGE: 'The list of a home’s devices',
  THING: 'Single devices',
  DEVICE: 'Deleting a device',
  GROUP_DELETE: 'Deleting a group',
  ROOM_THINGS: 'Moving devices',
  'POST SHARE_DEVICE': 'Sharing one device',
  BATCH_SHARE_DEVICE: 'Sharing several',
  DELETE_SHARE: 'Ending a share',
  'POST SMART_SCENE_V2': 'A new scene',
  SMART_SCENE_V2_MY_SCNE: 'The list of all scenes',
  SMART_SCENE_V2_GET_HISTORY_NEW: 'What scenes have done',
  SMART_SCENE_V2_DEVICE_FEATURE_EXECUTE: 'Arming and disarming',
  GET_DEVICE_HISTORY: 'A device’s history',
  DEVICE_ALARM_HISTORY: 'A device’s alarms',
  GET_DEVICE_TEMP_HUM_HISTORY: 'Temperatures of the last days',
  DEVICE_USAGE: 'How long a thermostat has heated',
  'GET DEVICE_TIMER': 'The week of a thermostat',
  RHYTHM_GROUP: 'Groups of lights that follow sound',
  MATTER_REACHABLE_HUBS: 'Hubs that reach a Matter device',
  'POST DEVICE_RELATION': 'Devices for a wall panel',
  'GET PANEL_SCENE': 'Reading a wall panel’s thermostats',
  'PUT PANEL_SCENE': 'Changing them',
  'DELETE PANEL_SCENE': 'Deleting them',
  GET_CLIENT_AT: 'Tokens for a watch and the today widget',
  GET_ZENDESKID_ZENDESKPUSHID: 'The user’s name at the support desk',
}
/** What can go wrong with an answer. */
const answers: Record<string, Trouble> = {
  'All is well': {},
  Refused: { error: 500 },
  '3 seconds late': { delay: 3000 },
  'Never comes': { isLost: true },
  'Lacks states': { lacking: 'params' },
  'Lacks tags': { lacking: 'tags' },
  'Lacks scenes': { lacking: 'scenes' },
}
/**
 * Turns an object into options for `select`: its keys become the ids, its values the visible
 * names.
 */
const toOptions = (names: object) => Object.entries(names).map(([id, name]) => ({ id, name }))
/**
 * Maps each name to itself, because `toOptions` needs an id and a text, and the handler looks the
 * trouble up by its name.
 */
const answerOptions = Object.fromEntries(Object.keys(answers).map((name) => [name, name]))

let request = 'POST' as RequestName
/** Whether an answer, once it is chosen, changes only the next request or all that follow. */
let isOnce = true
/** Whether the cloud holds back all but the first page of a home's devices. */
let isHomeHeldBack = false

/** Makes the cloud's answers fail, and cuts the connection to it. */
const section: Section = {
  title: 'Cloud',
  order: 3,
  draw({ isCut, troubles }, run) {
    // `times` is set aside because the entries of `answers` don't have it: a trouble of { delay:
    // 3000, times: 1 } must still match “3 seconds late”. A request without a trouble becomes {}
    // and matches “All is well”.
    const { times: _, ...trouble } = troubles[request] ?? {}
    // Compares as JSON, since the objects are never identical. The order of keys counts, so an
    // entry with several fields would have to list them in the same order as the state. Without a
    // match `current` is undefined and no option is marked as chosen.
    const current = Object.keys(answers).find((name) => JSON.stringify(answers[name]) === JSON.stringify(trouble))
    return [
      row(
        'Long connection',
        button('Break it unnoticed', () => run('numb')),
        toggle('Long connection', !isCut, () => run('cut', { isCut: !isCut })),
      ),
      row(
        'Send only the first devices of a home',
        toggle('Send only the first devices of a home', isHomeHeldBack, () => {
          isHomeHeldBack = !isHomeHeldBack
          return run('halfHome', { isHeld: isHomeHeldBack })
        }),
      ),
      row(
        'Request',
        select('Request', toOptions(requests), request, (next) => {
          request = next as RequestName
          // Draws the section again, so that “Its answer” shows the trouble of the newly chosen
          // request.
          return run('state')
        }),
      ),
      row(
        'Change only its next answer',
        toggle('Change only its next answer', isOnce, () => {
          // Affects the next choice of an answer; one that was already sent keeps its `times`.
          isOnce = !isOnce
          return run('state')
        }),
      ),
      row(
        'Its answer',
        select('Its answer', toOptions(answerOptions), current, (name) =>
          run('answers', { of: request, ...answers[name], times: isOnce ? 1 : undefined }),
        ),
      ),
    ]
  },
}

export default section
