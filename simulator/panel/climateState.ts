import type { PanelState } from './commands'

/** Types of sensors, which report hundredths. */
const sensors = [1770, 1771, 7001, 7014]
/** Whether devices of this type measure the temperature or humidity of their room. */
export const isClimateType = (uiid: number): boolean => [15, 181, ...sensors].includes(uiid)

type Thing = PanelState['things'][number]
/** Returns the temperature and humidity of a room, from its first device that has them. */
export function readRoom(things: readonly Thing[]): { temperature: number; humidity: number } {
  const read = (own: string, hundredths: string, defaultValue: number): number => {
    const values = things.map(({ uiid, params }) =>
      sensors.includes(uiid) ? Number(params[hundredths]) / 100 : params[own],
    )
    return values.find((value) => typeof value === 'number' && !Number.isNaN(value)) ?? defaultValue
  }
  return {
    temperature: read('currentTemperature', 'temperature', 20),
    humidity: read('currentHumidity', 'humidity', 50),
  }
}
