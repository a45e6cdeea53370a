/** The screen to open after the sign-in was confirmed. */
export const NavigationStore = {
  afterAuthRoute: { route: 'AppNavigator', params: {} as object },
  setAfterAuthRoute(route = 'AppNavigator', params: object = {}): void {
    this.afterAuthRoute = { route, params }
  },
}
