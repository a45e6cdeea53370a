import type { DeviceFile } from '../createWorld'

/** Devices that are there for the sake of a road; `native/peers/presence.ts` tells when one answers on which. */
const file: DeviceFile = {
  things: [
    // Anybody on the network can read what this one is told.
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
