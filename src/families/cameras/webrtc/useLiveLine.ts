import { useEffect, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import { LiveLine } from './LiveLine'
import type { Viewer } from './Viewer'

/** A camera's line for as long as its page is there, also below others. The microphone ends when another comes in front. */
export function useLiveLine(
  navigation: ScreenNavigation,
  viewer: Viewer,
  thing: Thing,
  options: ConstructorParameters<typeof LiveLine>[2],
): LiveLine {
  const [line] = useState(() => new LiveLine(viewer, thing, options))
  useEffect(() => {
    line.open()
    return () => line.close()
  }, [line])
  useEffect(() => navigation.addListener('blur', line.endTalk), [navigation, line])
  return line
}
