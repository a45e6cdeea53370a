import { useEffect, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import { LiveConnection } from './LiveConnection'
import type { Viewer } from './Viewer'

/**
 * Keeps a camera's connection while its page exists, also below other pages. Mutes it while another page is in front.
 */
export function useLiveConnection(
  navigation: ScreenNavigation,
  viewer: Viewer,
  thing: Thing,
  options: ConstructorParameters<typeof LiveConnection>[2],
): LiveConnection {
  const [connection] = useState(() => new LiveConnection(viewer, thing, options))
  useEffect(() => {
    connection.open()
    return () => connection.close()
  }, [connection])
  useEffect(() => {
    const stops = [
      navigation.addListener('blur', connection.onCovered),
      navigation.addListener('focus', connection.onSeen),
    ]
    return () => stops.forEach((stop) => stop())
  }, [navigation, connection])
  return connection
}
