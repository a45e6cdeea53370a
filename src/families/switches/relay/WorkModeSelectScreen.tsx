/*
 * Shows `WorkModeEditor` without `isFirst`, so the relay's present mode starts out picked, and
 * closes the page through `onSaved`.
 */
import type { ScreenProps } from '../../../core/module'
import { closePage } from '../../../ui/page/leaving'
import { WorkModeEditor } from './WorkModeEditor'

/** Changes what is connected to a relay. */
export default function WorkModeSelectScreen({ navigation, route }: ScreenProps<'WorkModeSelectScreen'>) {
  return <WorkModeEditor thing={route.params.thing} navigation={navigation} onSaved={() => closePage(navigation)} />
}
