import dayjs from 'dayjs'
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { DeviceHelper } from '../../things/model/DeviceHelper'
import type { Thing } from '../../things/model/Thing'
import type { DateTimeInfo } from '../../things/timers/DateTimeInfo'
import type { DurationTimer } from '../../things/timers/DurationTimer'
import { describePeriod, getSpanParams, readSpan } from '../../things/timers/spans'
import { DurationOperationType, DurationType, OperationType } from '../../things/timers/timerTypes'
import { QXHeader } from '../../ui/headers/QXHeader'
import { ArrowUpDown } from '../../ui/icons'
import { SwitchRowItem } from '../../ui/rows/SwitchRowItem'
import { QXTouchableItem } from '../../ui/touch/QXTouchableItem'
import { DEVICE_SETTING_IMAGE } from '../../ui/touch/DEVICE_SETTING_IMAGE'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { may } from './actions'
import { CycleDraft } from './CycleDraft'
import { Card, DeleteButton, ValueRow } from './parts'

const { RepeatOperation, StartOperation, EndOperation } = DurationOperationType

/** In what the two editors of cycles differ. */
export interface CycleVariant<P> {
  open(params: P): { thing: Thing; timer?: DurationTimer; title?: string; restOutlets?: number[] }
  /** The start as the device's own clock has it. */
  byDevice: boolean
  /** Families may have a page of their own for the action. */
  hasOwnOperations: boolean
  /** Devices with channels beyond those of their type. */
  hasOtherChannels: boolean
}
interface Props {
  draft: CycleDraft
  navigation: ScreenNavigation
}

/** The repeated action and how often it comes. */
const RepeatRows = observer(function RepeatRows({ draft, navigation, ownPage }: Props & { ownPage?: string }) {
  const { timer, thing, period } = draft
  const choosePeriod = () =>
    navigation.navigate('TimePickerScreen', {
      ...getSpanParams(period * 60),
      title: I18n.t('REPEAT'),
      onSubmitTime(info: DateTimeInfo, picker: ScreenNavigation) {
        draft.period = readSpan(info) / 60
        picker.goBack()
      },
    })
  const chooseOperation = () =>
    navigation.navigate(ownPage ?? 'OperationListScreen', {
      timer,
      operation: draft.operations[RepeatOperation],
      deviceEntity: thing,
      index: RepeatOperation,
      operationListCallback(operation: unknown, index: DurationOperationType) {
        if (index === RepeatOperation) draft.setOperation(operation, index)
      },
    })
  return (
    <Card>
      <ValueRow name={I18n.t('REPEAT')} value={describePeriod(period * 60)} onPress={choosePeriod} />
      <ValueRow
        name={I18n.t('TIMER_ADD_ACTION')}
        value={draft.describe(RepeatOperation) || I18n.t('CHOOSE_ACTION')}
        onPress={chooseOperation}
      />
    </Card>
  )
})

const spans = { [StartOperation]: 'startSpan', [EndOperation]: 'endSpan' } as const

/** The two actions in turn, each with its span, and a button that swaps them. */
const AlternateRows = observer(function AlternateRows({ draft, navigation }: Props) {
  const styles = editorStyles.use()
  const half = (role: keyof typeof spans) => {
    const span = spans[role]
    const edit = () =>
      navigation.navigate('TimeAndOperationPickerScreen', {
        ...getSpanParams(draft[span] * 60),
        title: I18n.t('TIMER_ADD_ACTION'),
        timer: draft.timer,
        operation: draft.operations[role],
        deviceEntity: draft.thing,
        index: role,
        isStartDo: false,
        onSubmitTime(operation: unknown, info: DateTimeInfo, picker: ScreenNavigation) {
          draft[span] = readSpan(info) / 60
          draft.setOperation(operation, role)
          picker.goBack()
        },
      })
    const name = draft.describe(role) || I18n.t('CHOOSE_ACTION')
    const length = describePeriod(draft[span] * 60)
    return (
      <QXTouchableItem
        name={name}
        description={length}
        accessibilityLabel={`${name}, ${length}`}
        rightImage={DEVICE_SETTING_IMAGE.ITEM_ARROW}
        rightImageProps={{ needRTL: true }}
        onPress={edit}
      />
    )
  }
  return (
    <View>
      <Card>
        {half(StartOperation)}
        {half(EndOperation)}
      </Card>
      <View style={styles.middle}>
        <QXTouchableOpacity
          accessibilityLabel={I18n.t('TIMER_SWAP')}
          timeOutInterval={-1}
          onPress={() => draft.exchange()}
          style={styles.swap}
        >
          <ArrowUpDown size={Size(36)} color={styles.swapIcon.color} />
        </QXTouchableOpacity>
      </View>
    </View>
  )
})

/** Kind and start. */
const FirstRows = observer(function FirstRows({ draft, navigation }: Props) {
  const { kind, start } = draft
  const chooseKind = () =>
    navigation.navigate('DurationTypeChooseScreen', {
      type: kind,
      _typeCallback: (chosen: DurationType) => draft.setKind(chosen),
    })
  const chooseStart = () =>
    navigation.navigate('DurationTimerStartTimerScreen', {
      type: kind,
      date: new Date(start),
      checkPastTime: true,
      _startTimeCallback: (date: Date) => (draft.start = date),
    })
  return (
    <Card>
      <ValueRow
        name={I18n.t('DEVICE_TIMER_METHOD_TITLE')}
        value={I18n.t(kind === DurationType.Repeat ? 'REPEAT' : 'DEVICE_TIMER_METHOD_EXCHANGE')}
        onPress={chooseKind}
      />
      <ValueRow
        name={I18n.t('TIMER_START_TIME')}
        value={dayjs(start).format('YYYY-MM-DD HH:mm')}
        onPress={chooseStart}
      />
    </Card>
  )
})

interface LastRowsProps extends Props {
  restOutlets?: number[]
  /** The device names its channels itself. */
  hasOther: boolean
}
/** Channel, where there are several, and whether the cycle runs. */
const LastRows = observer(function LastRows({ draft, navigation, restOutlets, hasOther }: LastRowsProps) {
  const { thing, outlet } = draft
  const styles = editorStyles.use()
  const operation = draft.operations[RepeatOperation]
  const free = restOutlets && [...new Set([outlet, ...restOutlets])].sort((a, b) => a - b) // its own is free for it
  const chooseOutlet = () =>
    navigation.navigate('OutletChooseScreen', {
      operation,
      deviceEntity: thing,
      _outletCallback: () => draft.setOutlet(operation.outlet),
      ...(free && { restOutlets: free, hasOtherChannel: hasOther }),
    })
  return (
    <Card>
      {(hasOther || thing.template.device.size > 1) && (
        <ValueRow
          name={I18n.t('channel').trim()}
          value={hasOther ? operation.outletNames[outlet] : DeviceHelper.getDeviceChannelName(thing, outlet)}
          onPress={chooseOutlet}
        />
      )}
      {(!draft.isEdit || may(thing, OperationType.Toggle)) && (
        <SwitchRowItem
          leftText={I18n.t('TIMER_ENABLE')}
          iconType={SwitchRowItem.SWITCH}
          iconStateOn={draft.enabled}
          onPress={() => void (draft.enabled = draft.enabled ? 0 : 1)}
          style={styles.enable}
        />
      )}
    </Card>
  )
})

/** Edits one cycle of a device. */
export function createCycleEditor<P>(variant: CycleVariant<P>) {
  return observer(function CycleEditor({ navigation, route }: Omit<ScreenProps, 'route'> & { route: { params: P } }) {
    const [{ thing, timer, title = I18n.t('CYCLE_TIME'), restOutlets }] = useState(() => variant.open(route.params))
    const [draft] = useState(
      () => new CycleDraft(thing, { timer, outlet: timer ? undefined : restOutlets?.[0], byDevice: variant.byDevice }),
    )
    const styles = editorStyles.use()
    const { timerTemplate } = draft.timer
    const rows = { draft, navigation }
    const maySave = may(thing, draft.isEdit ? OperationType.Edit : OperationType.Add)
    useLayoutEffect(() => {
      const save = { rightComponentText: I18n.t('Save'), onRightComponentPress: () => void draft.save(navigation) }
      navigation.setOptions(QXHeader.QXNavigationHeaderWithRightText({ centerText: title, ...(maySave && save) }))
    }, [navigation, title, draft, maySave])
    return (
      <ScrollView style={styles.page}>
        <FirstRows {...rows} />
        {draft.kind === DurationType.Repeat ? (
          <RepeatRows
            {...rows}
            ownPage={variant.hasOwnOperations ? timerTemplate.CustomOperationListScreen : undefined}
          />
        ) : (
          <AlternateRows {...rows} />
        )}
        <LastRows
          {...rows}
          restOutlets={restOutlets}
          hasOther={variant.hasOtherChannels && timerTemplate.otherChannelSize !== undefined}
        />
        {draft.isEdit && may(thing, OperationType.Delete) && (
          <DeleteButton onPress={() => void draft.delete(navigation)} />
        )}
      </ScrollView>
    )
  })
}

const editorStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  enable: { borderBottomWidth: 0, paddingHorizontal: HorizontalSize(30) },
  middle: {
    position: 'absolute',
    start: 0,
    end: 0,
    top: VerticalSize(24),
    bottom: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  swap: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.separatorColor,
    backgroundColor: colors.itemBackgroundColor,
  },
  swapIcon: { color: colors.highLightTextColor },
}))
