/** A scene that somebody has composed, as the cloud keeps it. */
export interface OwnScene {
  name: string
  diySpeed: number
  diyBright: number
  /** 0 flashes, 1 breathes, 2 fades, 3 pulses. */
  diyMode: number
  diyRGB: (readonly [r: number, g: number, b: number])[]
  id?: number
}

export const mostOwnScenes = 8

export const readOwnScenes = (stored: unknown): readonly OwnScene[] => (Array.isArray(stored) ? stored : [])
/** Older apps have stored scenes without an id: their place stands for it. */
export const getSceneId = ({ id }: Pick<OwnScene, 'id'>, index: number): number => id ?? -1 - index
