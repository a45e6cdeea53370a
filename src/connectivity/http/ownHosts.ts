import { getHttpContext } from './context'

/** Whether an address leads to the cloud itself: nobody else may see the user's token. */
export function isOwnAddress(address: string): boolean {
  const { origin } = new URL(address)
  return Object.values(getHttpContext().config).some((base) => /^https?:/.test(base) && new URL(base).origin === origin)
}
