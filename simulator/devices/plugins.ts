import type { DeviceFile } from '../createWorld'
import { curtainType } from '../plugins/curtainModel'
import { fanType } from '../plugins/fanModel'
import type { Params } from '../world/types'

const sockets = ['off', 'off'].map((word, outlet) => ({ outlet, switch: word }))
/** The state of a new desk fan. */
const fan: Params = {
  switch: false,
  level: 2,
  mode: 'steady',
  workMode: '1',
  targetTemp: 250,
  temperature: 236,
  fwVersion: '3.9.0',
  sound: 'on',
  sockets,
}
/** Returns the new word of a switch; "flip" toggles it. */
const getNextWord = (word: string, now: string): string => (word === 'flip' ? (now === 'on' ? 'off' : 'on') : word)

/** Removes actions that leave no state, and turns "toggle" into the new state. */
function applyCommand({ rinse: _, ASYNC: _answer, ...params }: Params, state: Params): Params {
  const switched = (params['sockets'] as typeof sockets | undefined)?.map(({ outlet, switch: word }) => ({
    outlet,
    switch: getNextWord(word, state['sockets'][outlet].switch),
  }))
  return {
    ...params,
    ...(params['sound'] && { sound: getNextWord(params['sound'], state['sound']) }),
    ...(switched && { sockets: switched }),
  }
}

/** Simulated devices of types that the app doesn't know, as plug-ins serve them. */
const plugins: DeviceFile = {
  behaviours: [
    { uiid: fanType, params: fan, update: (params, thing) => applyCommand(params, thing.itemData['params']) },
    { uiid: curtainType, params: { curtainAction: 'open', curPercent: 100, temperature: 21, humidity: 45 } },
  ],
  things: [
    { name: 'Desk fan', uiid: fanType, room: 'Study' },
    { name: 'Study curtain', uiid: curtainType, room: 'Study' },
  ],
}

export default plugins
