/*
 * Describes the user interface as a module: its screens, what runs while it's started, and the
 * pages it adds to the `gallery` slot. The slot's type is declared here too, by extending `Slots`.
 */
import type { ComponentType } from 'react'
import type { Load, Module } from '../core/module'
import { startStatusBar } from './headers/statusBar'
import { pickerScreens } from './pickers/screens'
import { genericScreens } from './screens/screens'
import { followLessMotion } from './small/lessMotion'

/** A page of `/gallery`, with live components in their main states. */
export interface GalleryPage {
  name: string
  /**
   * Loaded through a dynamic import, so a gallery page's code is fetched when `load` is called and
   * not with the module.
   */
  load: Load<ComponentType>
}

declare module '../core/module' {
  interface Slots {
    gallery: GalleryPage
  }
}

const ui: Module = {
  name: 'ui',
  screens: { ...genericScreens, ...pickerScreens },
  start() {
    const stops = [startStatusBar(), followLessMotion()]
    // Undoes both starts; a new one belongs in `stops`, or it would go on after the module stops.
    return () => stops.forEach((stop) => stop())
  },
  adds: {
    gallery: [
      { name: 'Pages: text, rows and buttons', load: () => import('./page/Gallery') },
      { name: 'Text, touch and overlays', load: () => import('./overlays/Gallery') },
      { name: 'Sliders, wheels and colours', load: () => import('./sliders/Gallery') },
      { name: 'Light: shortcuts, scenes’ colours, modes', load: () => import('./colour/LightGallery') },
      { name: 'Rows, cards and sheets', load: () => import('./rows/Gallery') },
    ],
  },
}

export default ui
