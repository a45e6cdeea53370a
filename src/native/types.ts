/** A number, or its decimal text: read it with `Number(…)`. */
export type NumText = number | string
/** The result of an operation that only succeeds or fails: its value means nothing. */
export type Done = unknown
export type Callback<T> = (answer: T) => void

/** The error with which a native operation rejects. */
export interface NativeFailure {
  code?: NumText
  message?: string
}
