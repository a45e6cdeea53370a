/** A number, or its decimal text: read it with `Number(…)`. */
export type NumText = number | string
/** Only whether it succeeded counts. */
export type Done = unknown
export type Callback<T> = (answer: T) => void

/** A failure of the native part, as a rejection carries it. */
export interface NativeFailure {
  code?: NumText
  message?: string
}
