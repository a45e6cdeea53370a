import type { ReactNode } from 'react'
import { View } from 'react-native'
import type { LayerOptions } from './layers'
import { Modal, type ModalProps } from './Modal'

export interface SlideModalProps extends ModalProps {
  /** "up" brings a sheet from the foot of the screen; "down" lays content over the whole screen. */
  direction?: 'up' | 'down'
  /** Bounds of the view that has opened it, for content that places itself beside that view. */
  fromViewMeasure?: { x?: number; y?: number; width?: number; height: number; pageX?: number; pageY: number }
  /** Distance of a sheet from the foot of the screen. */
  offsetY?: number
}

/** A sheet that slides in from the foot of the screen, or content that covers the screen: see `direction`. */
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
