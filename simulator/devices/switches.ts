import type { DeviceFile } from '../createWorld'

const channels = (count: number, on: number[] = []) =>
  Array.from({ length: count }, (_, outlet) => ({ outlet, switch: on.includes(outlet) ? 'on' : 'off' }))

const file: DeviceFile = {
  behaviours: [
    { uiid: 1, params: { switch: 'off', startup: 'off', pulse: 'off', pulseWidth: 500 } },
    { uiid: 6, params: { switch: 'off', startup: 'off', pulse: 'off', pulseWidth: 500 } },
  ],
  things: [
    { name: 'Desk lamp', uiid: 1, room: 'Living room' },
    { name: 'Kettle', uiid: 6, room: 'Kitchen', params: { switch: 'on' } },
    { name: 'Bedside lamp', uiid: 1, room: 'Bedroom', online: false },
    { name: 'Ceiling lights', uiid: 9, room: 'Living room', params: { switches: channels(4, [0, 2]), lock: 0 } },
  ],
}

export default file
