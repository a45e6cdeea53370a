/** What the sign-in needs from the rest of the app; the start of the app hands it in. */
export const accountPorts = {
  /** The work that follows every sign-in; the page doesn't wait for it. */
  finishSignIn: async (): Promise<unknown> => undefined,
  /** Names the user to the support desk; returns the id under which its notices come. */
  setIdentity: async (_isSignedOut: boolean): Promise<string | undefined> => undefined,
  /** The user has left the sign-in: a home-screen widget that waits for it gives up. */
  onPressBackFromLoginScreen: (): unknown => undefined,
}
