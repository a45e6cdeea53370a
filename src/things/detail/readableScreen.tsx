import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import type { ScreenProps } from '../../core/module'
import type { Thing } from '../model/Thing'
import { toCurrent } from '../model/useCurrentThing'
import { DetailContext } from './detailContext'
import { UnreadablePage } from './UnreadablePage'

/**
 * Wraps a further page of a device, so that `UnreadablePage` is shown while `hasState` is false. Even while a page is open, a
 * reload of the home may bring a state that can't be read.
 */
export function readableScreen(
  hasState: (thing: Thing) => unknown,
  Screen: ComponentType<ScreenProps<any>>,
): ComponentType<ScreenProps<any>> {
  return observer(function ReadableScreen(props: ScreenProps<any>) {
    const { navigation, route } = props
    const params = route.params as { thing: Thing }
    const thing = toCurrent(params.thing)
    if (hasState(thing)) return <Screen {...props} />
    return (
      <DetailContext value={{ thing, navigation, params: { thing } }}>
        <UnreadablePage />
      </DetailContext>
    )
  })
}
