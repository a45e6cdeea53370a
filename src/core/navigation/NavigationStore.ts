/** Keeps which screen opens after the user has confirmed their identity. */
export const NavigationStore = {
  afterAuthRoute: { route: 'AppNavigator', params: {} as object },
  setAfterAuthRoute(route = 'AppNavigator', params: object = {}): void {
    this.afterAuthRoute = { route, params }
  },
}
