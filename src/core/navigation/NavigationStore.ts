/** Where to go once a signed-in user is confirmed. */
export const NavigationStore = {
  afterAuthRoute: { route: 'AppNavigator', params: {} as object },
  setAfterAuthRoute(route = 'AppNavigator', params: object = {}): void {
    this.afterAuthRoute = { route, params }
  },
}
