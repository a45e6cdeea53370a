import type { ReactNode } from 'react'
import { View } from 'react-native'
import { VerticalSize } from '../../core/look/measures'
import type { ScreenProps } from '../../core/module'
import type { DateTimeInfo } from '../../things/timers/DateTimeInfo'
import TimePickerScreen from '../../ui/pickers/TimePickerScreen'

/** Picks a length of time and, below it, the action for it. The opener closes the page. */
export default class TimeAndOperationPickerScreen extends TimePickerScreen {
  readonly params = this.props.route.params as unknown as ScreenProps<'TimeAndOperationPickerScreen'>['route']['params']
  readonly operation = this.params.timer.copyOperation(
    this.params.operation,
    this.params.deviceEntity,
    this.params.index,
  )

  override componentDidMount(): void {
    const { navigation } = this.props
    const save = () => this.params.onSubmitTime(this.operation, this._dateTimeInfo as DateTimeInfo, navigation)
    navigation.setParams({ onRightComponentPress: save })
  }
  override _createOtherComponent(): ReactNode {
    const { timer, deviceEntity } = this.params
    return (
      <View style={{ paddingVertical: VerticalSize(24) }}>
        {timer.timerTemplate.operationComponent?.(this.operation, deviceEntity)}
      </View>
    )
  }
}
