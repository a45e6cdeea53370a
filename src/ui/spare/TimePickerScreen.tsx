import { actionBound, observable, observableRef } from 'mobx'
import { observer } from 'mobx-react-lite'
import { Component, type ReactNode } from 'react'
import { ScrollView, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { TimeUtil } from '../../core/util/TimeUtil'
import { QXHeader } from '../headers/QXHeader'
import { QXTimePicker } from '../pickers/QXTimePicker'
import { RepeatDays } from '../pickers/RepeatDays'
import { columnsOf, emptyTimeInfo, setInfoDays, setInfoTime, type TimeInfo, timeText } from '../pickers/timeInfo'

type Props = ScreenProps<'TimePickerScreen'>

export interface TimePickerParts {
  onChangeTime(text: string): void
  value: string
  defaultStyle: ViewStyle
}

/**
 * Picks a time and, unless hidden, the days on which it repeats. Other screens extend it: they replace the wheel with
 * `renderTimePicker`, add their own rows with `_createOtherComponent` and save what `_dateTimeInfo` then holds.
 */
export default class TimePickerScreen extends Component<Props> {
  static navigationOptions = ({ navigation, route }: Props) => {
    const { title = I18n.t('TIME'), onRightComponentPress, save, defaultTimeObj, isChanged } = route.params ?? {}
    return QXHeader.QXNavigationHeaderWithRightText({
      centerText: title,
      rightComponentText: I18n.t('Save'),
      isPale: !!defaultTimeObj && !isChanged,
      onRightComponentPress: () => (onRightComponentPress ?? save)?.(navigation),
    })
  }

  /** The record of the code that has opened the page. It gets each change at once. */
  @observableRef accessor _dateTimeInfo: TimeInfo = this.props.route.params?.defaultTimeObj ?? emptyTimeInfo()
  /** Counts the changes of the record, which MobX may not be able to observe itself. */
  @observable private accessor changes = 0

  private readonly before = JSON.stringify(this._dateTimeInfo)

  override componentDidMount(): void {
    const { navigation, route } = this.props
    navigation.setParams({
      save: () => route.params?.onSubmitTime?.(this._dateTimeInfo, navigation),
    })
  }

  get days(): readonly number[] {
    void this.changes // so that a component that shows the days is rendered again
    return this._dateTimeInfo.dayOfWeek.days
  }

  @actionBound _onChangeTime(text: string): void {
    setInfoTime(this._dateTimeInfo, text, this.props.route.params?.timerType)
    this.noteChange()
  }

  @actionBound _onChangeDays(days: number[]): void {
    setInfoDays(this._dateTimeInfo, days)
    this.noteChange()
  }

  private noteChange(): void {
    this.changes++
    this.props.navigation.setParams({ isChanged: JSON.stringify(this._dateTimeInfo) !== this.before })
  }

  renderTimePicker({ onChangeTime, value, defaultStyle }: TimePickerParts): ReactNode {
    const { timerType, minuteStep, secondStep, hourSum } = this.props.route.params ?? {}
    return (
      <QXTimePicker
        {...columnsOf(timerType)}
        ofDay={!timerType}
        {...{ minuteStep, secondStep, hourSum, value }}
        onChange={onChangeTime}
        style={defaultStyle}
      />
    )
  }
  /** Returns what is shown below the pickers. */
  _createOtherComponent(): ReactNode {
    return null
  }
  /** True hides the days of the week. */
  _renderWeekPickerComp(): boolean {
    return !!this.props.route.params?.hiddenWeekPicker
  }
  renderWeekPickerDesc(): string {
    return TimeUtil.describeDays(this._dateTimeInfo.dayOfWeek.days) || I18n.t('once')
  }

  override render() {
    return <Body screen={this} props={this.props} />
  }
}

/** The content of the page, rendered again when the record changes. */
const Body = observer(function Body({ screen, props }: { screen: TimePickerScreen; props: Props }) {
  const styles = bodyStyles.use()
  const { hiddenRepeat, navigateValue, ...wheels } = props.route.params ?? {}
  return (
    <ScrollView style={styles.contain} contentContainerStyle={styles.content}>
      {screen.renderTimePicker({
        onChangeTime: screen._onChangeTime,
        value: navigateValue ?? timeText(screen._dateTimeInfo, wheels),
        defaultStyle: styles.timerPicker,
      })}
      {!hiddenRepeat && !screen._renderWeekPickerComp() && <DaysOfTime screen={screen} />}
      {screen._createOtherComponent()}
    </ScrollView>
  )
})

const DaysOfTime = observer(({ screen }: { screen: TimePickerScreen }) => (
  <RepeatDays days={screen.days} onChange={screen._onChangeDays} text={screen.renderWeekPickerDesc()} />
))

const bodyStyles = createStyles((colors) => {
  const card = { borderRadius: radius.card, backgroundColor: colors.itemBackgroundColor }
  return {
    contain: { flex: 1, backgroundColor: colors.appBackgroundColor },
    content: { gap: VerticalSize(36), padding: HorizontalSize(28) },
    timerPicker: { ...card, paddingHorizontal: HorizontalSize(70) },
  }
})
