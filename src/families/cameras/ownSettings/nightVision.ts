import type { Thing } from '../../../things/model/Thing'

/** The modes of night vision, by the camera's numbers. */
export const visionModes = [
  { id: 0, name: 'VISION_MODE_SWITCH_AUTO' },
  { id: 1, name: 'VISION_MODE_SWITCH_ON' },
  { id: 2, name: 'VISION_MODE_SWITCH_OFF' },
] as const
export type VisionMode = (typeof visionModes)[number]['id']

/** The night vision mode that the camera reports. Unknown values count as automatic. */
export const readNightVision = ({ protocol }: Thing): VisionMode =>
  visionModes.find(({ id }) => id === Number(protocol.getReported('infraredSetting')))?.id ?? 0
