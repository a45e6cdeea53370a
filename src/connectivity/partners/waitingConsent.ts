/** The page that will ask the user, and the answer if that never happens. */
interface Waiting {
  route: string
  params: object
  refuse(): unknown
}

let waiting: Waiting | undefined
const take = (): Waiting | undefined => {
  const taken = waiting
  waiting = undefined
  return taken
}

/** Keeps another app's request for access to an account, while the user signs in with a different account. */
export const waitingConsent = {
  keep: (request: Waiting): void => void (waiting = request),
  /** Takes the request after the sign-in, to ask the user. */
  take,
  /** Refuses the request, as the user doesn't answer any more. */
  refuse: (): unknown => take()?.refuse(),
}
