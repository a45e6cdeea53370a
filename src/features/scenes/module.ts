import { when } from 'mobx'
import type { Module } from '../../core/module'
import { currentUserStore } from '../../core/session/CurrentUserStore'

declare module '../../core/module' {
  interface Routes {
    SceneHomeScreen: undefined
  }
}

const scenes: Module = {
  name: 'scenes',
  screens: { SceneHomeScreen: () => import('./SceneHomeScreen') },
  /** Nobody needs scenes before the sign-in. */
  start() {
    let isWanted = true
    let stop = () => {}
    const stopWaiting = when(
      () => Boolean(currentUserStore.at),
      () =>
        void import('../../things/scenes/SceneStore').then(({ SceneStore }) => {
          if (isWanted) stop = SceneStore.init()
        }),
    )
    return () => {
      isWanted = false
      stopWaiting()
      stop()
    }
  },
}

export default scenes
