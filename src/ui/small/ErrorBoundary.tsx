import { Component, type ReactNode } from 'react'
import { LogUtil } from '../../core/log/LogUtil'

interface Props {
  /** What it guards, for the log. */
  name: string
  children?: ReactNode
  /** Stands in place of what couldn't be drawn; `retry` draws it again. */
  fallback?(retry: () => void): ReactNode
  onError?(): void
}

/** Keeps a failure while drawing to the part of the app in which it happens. */
export class ErrorBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false }
  static getDerivedStateFromError() {
    return { hasFailed: true }
  }
  override componentDidCatch(error: Error): void {
    LogUtil.error('ErrorBoundary ', this.props.name, ' ', error?.message)
    this.props.onError?.()
  }
  private readonly retry = () => this.setState({ hasFailed: false })
  override render(): ReactNode {
    return this.state.hasFailed ? this.props.fallback?.(this.retry) : this.props.children
  }
}
