import { CommonActions } from '@react-navigation/native'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import type { PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import type { Routes, ScreenNavigation } from '../../../core/module'
import { closeAll, closeFrom, goBackWithRouteName } from '../../../core/navigation/navigation'

interface State {
  index: number
  routes: { key: string; name: string; params?: object }[]
}
type Stack = ScreenNavigation & { dispatch(action: (state: State) => unknown): void }

/** Opens a page in place of this one and of all that has been opened above it. */
export function replaceFrom<R extends keyof Routes>(
  navigation: ScreenNavigation,
  key: string,
  name: R,
  params: Routes[R],
): void {
  ;(navigation as Stack).dispatch((state) => {
    const place = state.routes.findIndex((route) => route.key === key)
    const below = place < 0 ? state.routes : state.routes.slice(0, place)
    const routes = [...below, { name, params: params as object }]
    return CommonActions.reset({ ...state, routes, index: routes.length - 1 } as never)
  })
}

/** The page that failed makes room for what has gone wrong. */
export const handlePairError = (
  navigation: ScreenNavigation,
  key: string,
  { entry, code }: { entry: PairErrorEntry; code: number },
  options: Pick<Routes['PairErrorScreen'], 'account' | 'fromLab' | 'pairInfo'> = {},
): void => replaceFrom(navigation, key, 'PairErrorScreen', { entry, code, ...options })

/** Whoever gives up goes back to the ways of adding a device, if that is where they came from. */
export function leavePairing(navigation: ScreenNavigation): void {
  if (PairUtils.getBackRouterKey(navigation) === 'AddDeviceScreen') goBackWithRouteName(navigation, 'AddDeviceScreen')
  else closeAll(navigation)
}

const forms = ['ChooseWifiScreen', 'FastPairingChooseWifiScreen']
/**
 * The next try begins with the home Wi-Fi, which may have been the reason. What a code has told of a device is used up: it
 * is read again, below the form.
 */
export function tryAgain(navigation: ScreenNavigation, pairType?: number): void {
  const { routes } = (navigation as ScreenNavigation & { getState(): State }).getState()
  const form = routes.findLastIndex(({ name }) => forms.includes(name))
  const first = pairType === PAIR_TYPE.SOFT_AP ? form : form + 1
  closeFrom(navigation, form < 0 ? undefined : routes[first]?.key)
}
