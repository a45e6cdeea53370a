import { useEffect, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import { LiveLine } from './LiveLine'
import type { Viewer } from './Viewer'

/**
 * Keeps a camera's connection while its page exists, also below other pages. Mutes it while another page is in front.
 */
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
  useEffect(() => {
    const stops = [navigation.addListener('blur', line.onCovered), navigation.addListener('focus', line.onSeen)]
    return () => stops.forEach((stop) => stop())
  }, [navigation, line])
  return line
}
