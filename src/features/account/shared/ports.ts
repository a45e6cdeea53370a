/** What the sign-in needs from the rest of the app; the start of the app hands it in. */
export const accountPorts = {
  /** The work that follows every sign-in; nobody waits for it. */
  finishSignIn: async (): Promise<unknown> => undefined,
  /** Names the user to the support desk; answers the id under which its notices come. */
  setIdentity: async (_isSignedOut: boolean): Promise<string | undefined> => undefined,
  /** The user has turned back at the sign-in: whoever waits for it, such as a home-screen widget, gives up. */
  onPressBackFromLoginScreen: (): unknown => undefined,
}
