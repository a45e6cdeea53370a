import type { ReactNode } from 'react'
import { SlideModal, type SlideModalProps } from '../overlays/SlideModal'
import { SheetContent } from './openSheet'
import { QXActionSheet } from './QXActionSheet'

export interface BottomSheetDialogProps extends SlideModalProps {
  title?: string
}

/** A sheet at the foot of the screen. Subclasses return its content from `getContent`, which may read observables. */
export class BottomSheetDialog<P extends BottomSheetDialogProps = BottomSheetDialogProps> extends SlideModal<P> {
  /** The sheet slides by itself; only what is behind it fades. */
  protected override getMotion() {
    return 'fade' as const
  }
  /** None, as the sheet dims the page itself. */
  protected override getBackdrop() {
    return undefined
  }
  override place(content: ReactNode): ReactNode {
    const close = () => this.close()
    return (
      <QXActionSheet title={this.props.title} onPressClose={close} onPressBlank={close}>
        <SheetContent>{content}</SheetContent>
      </QXActionSheet>
    )
  }
}
