import { observer } from 'mobx-react-lite'
import { Component, type ReactNode } from 'react'
import { getQXColorScheme, getThemeColor } from '../../core/look/ColorSchemeUtil'
import { type Layer, type LayerOptions, openLayer } from './layers'

export interface ModalProps {
  children?: ReactNode
  backdropColor?: string
  /** Whether a press outside and the back key close it (true). */
  cancelable?: boolean
  /** See `LayerOptions`. */
  isForemost?: boolean
  onClosed?(): void
}

interface ContentProps {
  modal: Modal<any>
  /** The modal's own props: with new ones the content is rendered again. */
  given: ModalProps
}
/** Renders the content of a modal. As an observer it follows the observables that the content reads. */
const Content = observer(({ modal }: ContentProps) => modal.place(modal.getContent()))

/**
 * Anything that opens above the screens. Either `new Modal({…}).open()`, with the content of a subclass, or an element
 * that is opened through its ref and shows its children.
 */
export class Modal<P extends ModalProps = ModalProps> extends Component<P> {
  private layer?: Layer

  open(): void {
    if (this.layer) return
    const { cancelable = true, isForemost } = this.props
    this.layer = openLayer(this.renderContent(), {
      cancelable,
      isForemost,
      backdrop: this.getBackdrop(),
      motion: this.getMotion(),
      onClosed: () => {
        this.layer = undefined
        this.props.onClosed?.()
      },
    })
  }
  close(): void {
    this.layer?.close()
  }

  private renderContent(): ReactNode {
    return <Content modal={this} given={this.props} />
  }
  getContent(): ReactNode {
    return this.props.children
  }
  /** Puts the content where it belongs on the screen. */
  place(content: ReactNode): ReactNode {
    return content
  }
  protected getMotion(): LayerOptions['motion'] {
    return 'fade'
  }
  protected getBackdrop(): string | undefined {
    return this.props.backdropColor ?? getThemeColor(getQXColorScheme()).maskBackgroundColor
  }

  override componentDidUpdate(): void {
    this.layer?.setContent(this.renderContent())
  }
  override componentWillUnmount(): void {
    this.close()
  }
  override render(): ReactNode {
    return null
  }
}
