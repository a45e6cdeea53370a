import type { DeviceFile } from '../createWorld'

/** Devices to try single transports with; `native/peers/presence.ts` decides on which a device answers. */
const file: DeviceFile = {
  things: [
    // its messages aren't encrypted
    { name: 'Workbench', uiid: 1, room: 'Conservatory room', extra: { isPlain: true } },
    {
      name: 'Color lamp',
      uiid: 30001,
      room: 'Living room',
      params: {
        matterNodeId: '30001001',
        endpointList: [{ endpointValue: 1, deviceType: ['269'], serverClusterList: [6, 8, 29, 768] }],
        switch: 'on',
        currentLevel: 180,
        currentHue: 20,
        currentSaturation: 200,
        colorTemperatureMireds: 300,
        colorMode: 0,
      },
    },
  ],
}
export default file
