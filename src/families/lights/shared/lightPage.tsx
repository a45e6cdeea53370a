import { type DetailProps, detailScreen } from '../../../things/detail/detailScreen'
import { UnreadablePage } from '../../../things/detail/UnreadablePage'
import { neverReports } from '../../../things/cards/state'
import type { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import { LightBody, type LightBodyProps } from './LightBody'
import { getShownKind, isLightState } from './LightState'

/** Returns the props in which the page of a device type differs from others. */
type More<P> = (protocol: P, props: DetailProps) => Partial<LightBodyProps>

/** The page of a light whose state object is a `LightState`; `getMore` returns what differs for this type. */
export const lightPage = <P extends PROTOCOL = PROTOCOL>(getMore?: More<P>) =>
  detailScreen(function LightPage(props) {
    const { protocol } = props.thing
    if (!isLightState(protocol)) return <UnreadablePage />
    const tabs = protocol.getTabs()
    return (
      <LightBody
        isOn={neverReports(props.thing) ? undefined : protocol.isOn()}
        {...tabs}
        shownKind={getShownKind(protocol, tabs)}
        light={protocol.sceneLight}
        {...getMore?.(protocol as unknown as P, props)}
      />
    )
  })
