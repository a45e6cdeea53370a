import type { ReactNode } from 'react'
import { View } from 'react-native'
import type { LayerOptions } from './layers'
import { Modal, type ModalProps } from './Modal'

export interface SlideModalProps extends ModalProps {
  /** "up" brings a sheet from the foot of the screen; "down" lays content over the whole screen. */
  direction?: 'up' | 'down'
  /** Where the view stands that it belongs to, as measured on the page; for the content to place itself. */
  fromViewMeasure?: { x?: number; y?: number; width?: number; height: number; pageX?: number; pageY: number }
  /** Distance of a sheet from the foot of the screen. */
  offsetY?: number
}

export class SlideModal<P extends SlideModalProps = SlideModalProps> extends Modal<P> {
  protected override getMotion(): LayerOptions['motion'] {
    return this.props.direction ?? 'up'
  }
  protected override getBackdrop() {
    return this.props.direction === 'down' ? this.props.backdropColor : super.getBackdrop()
  }
  override place(content: ReactNode): ReactNode {
    if (this.props.direction === 'down') return content
    const style = { flex: 1, justifyContent: 'flex-end', paddingBottom: this.props.offsetY } as const
    return <View style={[style, { pointerEvents: 'box-none' }]}>{content}</View>
  }
}
