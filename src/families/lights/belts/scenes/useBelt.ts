import type { ScreenProps } from '../../../../core/module'
import type { Thing } from '../../../../things/model/Thing'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { stateOf } from '../../../../things/protocol/stateOf'
import { useBleLink } from '../../linked/useBleLink'
import { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'

/** The current state of the LED strip in the page's params. Its Bluetooth link stays while the page is open. */
export function useBelt({ navigation, route }: ScreenProps<any>): RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL | undefined {
  const thing = useCurrentThing(route.params.thing as Thing, navigation)
  useBleLink(thing)
  return stateOf(thing, RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL)
}
