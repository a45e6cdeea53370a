/*
 * Wraps a promise-returning operation so that a rejection ends in a handler and the caller gets
 * undefined. The wrapper starts the operation first and then puts the overlay over the promise
 * that already has its catch, so the overlay never waits on one that rejects with the operation's
 * own error.
 */
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'

interface Guard {
  handleError?(error: unknown, errorMsg: string): unknown
  needLoading?: boolean
  errorMsg?: string
}

function tell(error: unknown, errorMsg: string): void {
  LogUtil.error('messages ', errorMsg, ' ', nameFailure(error))
  toast('HTTP_REQUEST_SERVER_FAIL_TEXT')
}

/**
 * The same operation, which waits under an overlay and tells of its failure instead of handing it on. Whoever goes on without
 * waiting gets nothing.
 */
export const errorCatchFn =
  <Args extends unknown[], T>(
    operation: (...args: Args) => Promise<T>,
    { handleError = tell, needLoading = true, errorMsg = '' }: Guard = {},
  ) =>
  async (...args: Args): Promise<T | undefined> => {
    const working = operation(...args).catch((error: unknown) => {
      handleError(error, errorMsg)
      return undefined
    })
    // With needLoading false the overlay is skipped and the result is simply passed on.
    const isAwaited = !needLoading || (await LoadingUtil.during(working))
    return isAwaited ? working : undefined
  }

/**
 * The options are spread last, so a needLoading given here replaces the false.
 */
export const errorCatchFnNoLoading = <Args extends unknown[], T>(
  operation: (...args: Args) => Promise<T>,
  options: Guard = {},
): ((...args: Args) => Promise<T | undefined>) => errorCatchFn(operation, { needLoading: false, ...options })
