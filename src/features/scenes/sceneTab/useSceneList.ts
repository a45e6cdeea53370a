import { reaction } from 'mobx'
import { useCallback, useEffect, useRef, useState } from 'react'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { ScreenNavigation } from '../../../core/module'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { requestAllSceneList } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { loadNames } from '../../../things/scenes/thingsElsewhere'

/** In ms: how often the scenes are read, as the cloud doesn't report changes by other phones. */
const readInterval = 20_000
/** Reads the names of things in other homes, for the list of automations. The current home's are loaded with it. */
function loadDeviceNames(): Promise<void> {
  const isComing = ({ familyid }: SceneEntity) => !ThingsStore.isKnownWhole && familyid === homeStore.currentHome.id
  const automations = SceneStore.getInterSceneList(SceneStore.sceneList).filter((scene) => !isComing(scene))
  return loadNames(automations.flatMap((scene) => scene.getThingsElsewhere()))
}
const isInFront = (): boolean => AppStateStore.appState !== 'background'

/** Reads the scenes again and again while the tab is in front. */
export function useSceneList(navigation: ScreenNavigation) {
  const [isLoading, setLoading] = useState(true)
  const newest = useRef(0)
  /** Reads the scenes. A failure is shown only if the user has asked for the list, or sees none yet. */
  const read = useCallback(async (isAsked: boolean): Promise<boolean> => {
    const own = ++newest.current
    const showsFailure = isAsked || !SceneStore.isFinishRequest
    try {
      await requestAllSceneList()
      void loadDeviceNames()
      return true
    } catch (error) {
      if (showsFailure && own === newest.current) HttpErrorCodes.interceptorWithV2(error)
      return false
    } finally {
      // a newer load may still be under way
      if (own === newest.current) setLoading(false)
    }
  }, [])
  useEffect(() => {
    const readIfVisible = () =>
      void (navigation.isFocused() && isInFront() && SceneStore.isFinishRequest && read(false))
    const timer = setInterval(readIfVisible, readInterval)
    const stops = [
      () => clearInterval(timer),
      navigation.addListener('focus', () => void read(false)),
      reaction(isInFront, readIfVisible),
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
