import { reaction } from 'mobx'
import { useCallback, useEffect, useRef, useState } from 'react'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { ScreenNavigation } from '../../../core/module'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { homeStore } from '../../../things/model/HomeStore'
import { requestAllSceneList } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { learnThingsElsewhere } from '../../../things/scenes/thingsElsewhere'

/** Nobody tells the phone when another one has changed a scene. */
const pause = 20_000
const isInFront = (): boolean => AppStateStore.appState !== 'background'

/** Keeps the scenes fresh while the tab is in sight. */
export function useSceneList(navigation: ScreenNavigation) {
  const [isLoading, setLoading] = useState(true)
  const newest = useRef(0)
  /** Who has asked for it, or sees nothing yet, is told what went wrong. */
  const read = useCallback(async (isAsked: boolean): Promise<boolean> => {
    const own = ++newest.current
    const isTold = isAsked || !SceneStore.isFinishRequest
    try {
      await requestAllSceneList()
      void learnThingsElsewhere()
      return true
    } catch (error) {
      if (isTold && own === newest.current) HttpErrorCodes.interceptorWithV2(error)
      return false
    } finally {
      // A newer load may still be on its way.
      if (own === newest.current) setLoading(false)
    }
  }, [])
  useEffect(() => {
    const look = () => void (navigation.isFocused() && isInFront() && SceneStore.isFinishRequest && read(false))
    const timer = setInterval(look, pause)
    const stops = [
      () => clearInterval(timer),
      navigation.addListener('focus', () => void read(false)),
      reaction(isInFront, look),
      reaction(
        () => Boolean(currentUserStore.at) && WsManager.isReady && homeStore.currentHome.id,
        (home) => home && void read(false),
      ),
    ]
    if (navigation.isFocused()) void read(false)
    return () => stops.forEach((stop) => stop())
  }, [navigation, read])
  const load = () => {
    setLoading(true)
    void read(true)
  }
  return { isLoading, load, refresh: () => read(true) }
}
