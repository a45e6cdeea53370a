import type { ReactElement } from 'react'
import { layers, openLayer } from '../overlays/layers'

const topview = {
  /** Shows an element above all screens; it brings its own backdrop and way out. Resolves with its key. */
  add: async (element: ReactElement): Promise<number> => openLayer(element).key,
  remove: (key: number | null | undefined): void => layers.find((layer) => layer.key === key)?.close(),
}
/** Shows elements above all screens. */
export const TopviewGetInstance = () => topview
