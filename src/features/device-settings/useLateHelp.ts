import { reaction } from 'mobx'
import { useEffect, useState } from 'react'
import type { Platform } from '../../connectivity/partners/voiceAssistants'
import type { Thing } from '../../things/model/Thing'
import { getUserManual, loadUserManual } from './userManuals'
import { loadPlatforms } from './voice/platforms'

/** The page slides in: nobody presses anything yet. */
const slidingIn = 300
/** What takes longer is there the next time. */
const longestWait = 3000

/** What stands in its usual place, and what has come too late for it: below all that is there already. */
type Place = 'usual' | 'end' | undefined

/** The manual and the voice assistants of a device come from the cloud: they push nothing away that somebody is about to press. */
export function useLateHelp(thing: Thing) {
  const [platforms, setPlatforms] = useState<Platform[]>([])
  const [manualPlace, setManualPlace] = useState<Place>()
  const [voicePlace, setVoicePlace] = useState<Place>()
  /** Nothing more comes: what closes the page can take its place. */
  const [isComplete, setComplete] = useState(thing.groupThing)
  const { deviceid, uiid } = thing
  useEffect(() => {
    if (thing.groupThing) return
    const openedAt = Date.now()
    let isOpen = true
    const end = () => {
      if (isOpen) setComplete(true)
      isOpen = false
    }
    /** Once it stands somewhere it stays. */
    const choose = (set: typeof setVoicePlace) => {
      const place = Date.now() - openedAt < slidingIn ? 'usual' : 'end'
      set((before) => before ?? place)
    }
    const findManual = (isKnown: boolean) => isOpen && isKnown && choose(setManualPlace)
    const stop = reaction(() => Boolean(getUserManual(thing)), findManual, { fireImmediately: true })
    const show = (loaded: Platform[]) => {
      if (!isOpen) return
      setPlatforms(loaded)
      if (loaded.length) choose(setVoicePlace)
    }
    const timer = setTimeout(end, longestWait)
    void Promise.all([loadUserManual(thing), loadPlatforms(uiid, show)]).then(end)
    return () => {
      isOpen = false
      stop()
      clearTimeout(timer)
    }
  }, [deviceid]) // eslint-disable-line react-hooks/exhaustive-deps -- once for each device, not for each reload
  return { platforms, manualPlace, voicePlace, isComplete }
}
