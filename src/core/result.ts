/** How every cloud, device and transport operation ends; `error` 0 is success. */
export interface Result<T = any> {
  error: number
  msg?: string
  data?: T
}
