import { Component, type ReactNode } from 'react'
import { LogUtil } from '../../core/log/LogUtil'

interface Props {
  /** Names the guarded part in the log. */
  name: string
  children?: ReactNode
  /** Shown instead of what has failed. `retry` tries to render it again. */
  fallback?(retry: () => void): ReactNode
  onError?(): void
}

/** Keeps an error in rendering from breaking more than this part of the app. */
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
