import { observer } from 'mobx-react-lite'
import { Component, memo, type ReactNode } from 'react'
import { LogUtil } from '../../core/log/LogUtil'
import type { ScreenNavigation } from '../../core/module'
import { BrokenItem } from './BrokenItem'
import { openThing } from './openThing'
import type { Thing } from '../model/Thing'

interface Props {
  thing: Thing
  navigation: ScreenNavigation
  asCard: boolean
}

const Item = observer(({ thing, navigation, asCard }: Props) => {
  const { listItemComponent, standaloneRowListItemComponent } = thing.template.listItemTemplate
  return (asCard ? listItemComponent : standaloneRowListItemComponent)(thing, navigation, thing.isSplitChannelDevice)
})

/**
 * Shows `BrokenItem` if the thing can't be rendered; the rest of the list stays. A new record of the thing is tried again.
 */
class ItemErrorBoundary extends Component<Props & { children: ReactNode }, { thing?: Thing; hasFailed: boolean }> {
  override state = { hasFailed: false }
  static getDerivedStateFromError() {
    return { hasFailed: true }
  }
  static getDerivedStateFromProps({ thing }: Props, before: { thing?: Thing }) {
    return thing === before.thing ? null : { thing, hasFailed: false }
  }
  override componentDidCatch(error: Error): void {
    LogUtil.error('ThingItem ', this.props.thing.uiid, ' ', error.message)
  }
  override render(): ReactNode {
    const { thing, navigation, asCard, children } = this.props
    if (!this.state.hasFailed) return children
    return <BrokenItem asCard={asCard} onPress={() => openThing(navigation, thing)} />
  }
}

/** A thing in a list: the card or the row of its type. */
export const ThingItem = memo(function ThingItem(props: Props) {
  return (
    <ItemErrorBoundary {...props}>
      <Item {...props} />
    </ItemErrorBoundary>
  )
})
