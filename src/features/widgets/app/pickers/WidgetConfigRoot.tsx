/*
 * Chooses the set-up page for a new widget by the action in its task. The single widget has a page
 * of its own, and the other actions are looked up among the picker kinds and share one Picker.
 */
import { useEffect, useState } from 'react'
import type { ScreenNavigation } from '../../../../core/module'
import { lookUp } from '../../../../core/util/outside'
import { PhoneModule } from '../../../../native/services'
import type { WidgetTask } from '../../../../native/widgets'
import { byAction } from '../../core/newWidget'
import { AndroidAppWidgetStore } from '../../core/single'
import { pickerKinds } from './kinds'
import { Picker } from './Picker'
import { AndroidAppWidgetChooseDeviceScreen } from './SinglePicker'

const kinds = byAction(pickerKinds)

interface Props {
  navigation: ScreenNavigation
  route: { params?: { taskData?: WidgetTask } }
}

/** The page on which a widget that has just been placed is set up. */
export default function WidgetConfigRoot({ navigation, route }: Props) {
  // Kept in state so that the page stays with the task it was opened for, even if the store's
  // createTaskData is replaced by that of another widget meanwhile.
  const [taskData] = useState(() => route.params?.taskData ?? AndroidAppWidgetStore.createTaskData)
  useEffect(() => void PhoneModule.hideSplashScreen())
  if (taskData.action === 'ACTION_CREATE_SINGLE_APP_WIDGET')
    return <AndroidAppWidgetChooseDeviceScreen taskData={taskData} />
  const kind = lookUp(kinds, taskData.action)
  // An action without a kind renders nothing.
  return kind ? <Picker {...{ navigation, taskData, kind }} /> : null
}
