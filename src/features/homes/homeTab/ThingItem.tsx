/*
 * Draws a thing with the list template of its type, and with the template for unsupported things
 * if that throws. `Item` has to be a component below `Guard`, as an error boundary catches what
 * its descendants throw while rendering, not its own errors.
 */
import { observer } from 'mobx-react-lite'
import { Component, memo, type ReactNode } from 'react'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import { DeviceTemplateRegistry } from '../../../things/templates/DeviceTemplateRegistry'

interface Props {
  thing: Thing
  navigation: ScreenNavigation
  asCard: boolean
}

/**
 * `template` is the thing's own unless `Guard` passes its substitute. Cards and full rows have
 * separate components in the same template, and both get the same arguments.
 */
const draw = ({ thing, navigation, asCard }: Props, template = thing.template) => {
  const { listItemComponent, standaloneRowListItemComponent } = template.listItemTemplate
  return (asCard ? listItemComponent : standaloneRowListItemComponent)(thing, navigation, thing.isSplitChannelDevice)
}

/** One thing that can't be drawn must not take the list with it. */
class Guard extends Component<Props & { children: ReactNode }> {
  override state = { failed: false }
  static getDerivedStateFromError() {
    return { failed: true }
  }
  override componentDidCatch(error: Error): void {
    LogUtil.error('ThingItem ', this.props.thing.uiid, ' ', error.message)
  }
  override render(): ReactNode {
    return this.state.failed ? draw(this.props, DeviceTemplateRegistry.getUnSupport()) : this.props.children
  }
}

const Item = observer((props: Props) => draw(props))

/** A thing as its type draws it. */
export const ThingItem = memo(function ThingItem(props: Props) {
  return (
    <Guard {...props}>
      <Item {...props} />
    </Guard>
  )
})
