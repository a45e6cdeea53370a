import { observer } from 'mobx-react-lite'
import type { ComponentType, FunctionComponent } from 'react'
import type { ScreenProps } from '../../core/module'
import { useCurrentThing } from '../model/useCurrentThing'
import type { PROTOCOL } from '../protocol/PROTOCOL'
import { type ProtocolClass, stateOf } from '../protocol/stateOf'
import { DetailContext, type DetailParams, type DetailProps } from './detailContext'
import { UnreadablePage } from './UnreadablePage'

/** Passed on for the device pages, which all import this file. */
export { type DetailParams, type DetailProps, useDetail } from './detailContext'

type DetailScreen = ComponentType<ScreenProps<any>>
type PageOf<P> = FunctionComponent<DetailProps & { protocol: P }>

/**
 * Turns a component that renders a `DetailPage` into a screen, and into an observer. If the first argument is the class of the
 * type's state object, the component gets that object as `protocol`.
 */
export function detailScreen(Page: FunctionComponent<DetailProps>): DetailScreen
export function detailScreen<P extends PROTOCOL>(Protocol: ProtocolClass<P>, Page: PageOf<P>): DetailScreen
export function detailScreen<P extends PROTOCOL>(
  ...options: [FunctionComponent<DetailProps>] | [ProtocolClass<P>, PageOf<P>]
): DetailScreen {
  const Content = options.length === 1 ? observer(options[0]) : observer(withProtocol(...options))
  return observer(function DetailScreen({ navigation, route }: ScreenProps<any>) {
    const params = route.params as DetailParams | undefined
    const thing = useCurrentThing(params?.thing, navigation)
    if (!params || !thing) return null
    const detail = { thing, navigation, params }
    return (
      <DetailContext value={detail}>
        <Content {...detail} />
      </DetailContext>
    )
  })
}

/** Passes the state object to the page, or shows `UnreadablePage` if the device's state couldn't be read. */
function withProtocol<P extends PROTOCOL>(Protocol: ProtocolClass<P>, Page: PageOf<P>): FunctionComponent<DetailProps> {
  const Content = observer(Page)
  return function PageWithProtocol(props) {
    const protocol = stateOf(props.thing, Protocol)
    return protocol ? <Content {...props} protocol={protocol} /> : <UnreadablePage />
  }
}
