/** The result of requests to the cloud and commands to devices. `error` 0 means success. */
export interface Result<T = any> {
  error: number
  msg?: string
  data?: T
}
