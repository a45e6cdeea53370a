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

/** Another app asks for an account, and the user has left to sign in with a different one. */
export const waitingConsent = {
  keep: (request: Waiting): void => void (waiting = request),
  /** The next user has signed in, and is asked. */
  take,
  /** The user won't answer any more. */
  refuse: (): unknown => take()?.refuse(),
}
