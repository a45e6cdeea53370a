import { oneOfChannels, switchType } from '../switchType'

/** Sockets and wall switches as most homes have them. */
export const common = [
  switchType({ uiid: 1, name: 'Socket', look: 'socket' }),
  switchType({ uiid: 2, name: 'Socket, 2 channels', size: 2, look: 'socket' }),
  switchType({ uiid: 3, name: 'Socket, 3 channels', size: 3, look: 'socket' }),
  switchType({ uiid: 4, name: 'Socket, 4 channels', size: 4, look: 'socket' }),
  switchType({ uiid: 6, name: 'Switch', ...oneOfChannels }),
  switchType({ uiid: 7, name: 'Switch, 2 channels', size: 2 }),
  switchType({ uiid: 8, name: 'Switch, 3 channels', size: 3 }),
  switchType({ uiid: 9, name: 'Switch, 4 channels', size: 4 }),
]
