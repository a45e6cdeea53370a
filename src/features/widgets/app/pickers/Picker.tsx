/*
 * Lets the user choose a home, pick from its things and store the picks as the content of a new
 * widget. `useChoices` holds the home, what was read for it and the picked keys, and derives the
 * rows from these on each render. `Picker` turns the picks into records inside `store`, which it
 * hands to `useSetUp` together with the loading. A `kind` decides what is listed, how it is read
 * and whether several things can be picked, which also moves the save button from the header to
 * the bottom of the page.
 */
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import type { View } from 'react-native'
import { nameFailure } from '../../../../core/errors/nameFailure'
import { LogUtil } from '../../../../core/log/LogUtil'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import type { ScreenNavigation } from '../../../../core/module'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import { I18n } from '../../../../core/texts/I18n'
import { QXHeader } from '../../../../ui/headers/QXHeader'
import { ChevronDown, ChevronUp } from '../../../../ui/icons'
import { createDropDownList } from '../../../../ui/lists/createDropDownList'
import { MainButton } from '../../../../ui/page/Buttons'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { RowList } from '../../../../ui/page/RowList'
import { EmptyState, ErrorState } from '../../../../ui/small/EmptyState'
import { QXText } from '../../../../ui/text/QXText'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { getWidgetUser } from '../WidgetController'
import type { Choice, PickerKind, Place } from './kinds'
import { type PickerProps, useSetUp } from './setUp'
import { usePermissionGuide } from './WidgetPermissionGuide'

/** The home whose things are listed; a press offers the other homes. */
const PlaceTitle = observer(function PlaceTitle({ place, kind, onChoose }: PlaceProps) {
  const styles = pickerStyles.use()
  const anchor = useRef<View>(null)
  const [isOpen, setOpen] = useState(false)
  const Arrow = isOpen ? ChevronUp : ChevronDown
  const open = () => {
    setOpen(true)
    // Asked for on each press, so the list has the homes as they are at that moment.
    const items = kind.getPlaces().map((one) => ({
      title: one.name,
      icon: one.icon,
      isSelected: one.id === place.id,
      onPress: () => onChoose(one),
    }))
    createDropDownList(anchor.current, items, {}, () => setOpen(false))
  }
  return (
    <QXTouchableOpacity
      ref={anchor}
      accessibilityLabel={I18n.t('HOME_CHOOSE', { name: place.name })}
      onPress={open}
      style={styles.place}
    >
      <QXText role="heading" numberOfLines={1} style={styles.placeName}>
        {place.name}
      </QXText>
      <Arrow size={HorizontalSize(36)} color={styles.arrow.color as string} />
    </QXTouchableOpacity>
  )
})
interface PlaceProps {
  place: Place
  kind: PickerKind
  onChoose(place: Place): void
}

/** In ms. A second press on the same row within this time is ignored: it comes from a trembling finger. */
const doublePressTime = 100

/**
 * The state of a picker: the home whose things it lists, these `choices`, and the `picked` ones. Picks are kept by key, as a
 * reload of the home makes new records.
 */
function useChoices(kind: PickerKind) {
  /** The home that the user has chosen. Undefined for the first one, which may be another after a reload. */
  const [chosenPlace, setPlace] = useState<Place>()
  /** What `kind.read` has returned for this home. */
  const [read, setRead] = useState<unknown>()
  // In the order of the presses, which is also the order in which the widget's records are stored.
  const [pickedKeys, setPickedKeys] = useState<readonly string[]>([])
  const place = chosenPlace ?? kind.getFirstPlace()
  const choices = kind.list(place, read)
  // Changes the state only after the home has been read: offline, after a cancelled wait or after
  // a failure, the former home stays with its picks.
  const openPlace = async (next: Place) => {
    if (!netWorkStore.network.isNetConnected) return toast('NETWORK_DISABLE')
    const reading = kind.read(next)
    if (!(await LoadingUtil.during(reading, I18n.t('CANCEL')))) return
    try {
      // Waits for the same promise again to get its result, which starts no second read.
      setRead(await reading)
      // The first home is kept as undefined, so that `place` goes on following `getFirstPlace`
      // when a reload changes it.
      setPlace(next.id === kind.getFirstPlace().id ? undefined : next)
      // Otherwise keys of the former home would count as picked again on a return to it.
      setPickedKeys([])
    } catch (error) {
      LogUtil.warn('widget home ', nameFailure(error))
      toast('operat_fail_retry')
    }
  }
  const last = useRef({ key: '', time: 0 })
  const togglePick = ({ key }: Choice) => {
    const isDouble = last.current.key === key && Date.now() - last.current.time < doublePressTime
    // Also renewed by an ignored press: touches of one row at 0, 60 and 120 ms count once, as the
    // third comes 60 ms after the second. A press on another row counts at once.
    last.current = { key, time: Date.now() }
    if (isDouble) return
    // With a and b picked, a press on a leaves b, and one on c gives a, b, c. If only one pick is
    // allowed, c replaces a, and a second press on a clears it.
    setPickedKeys((before) => {
      if (before.includes(key)) return before.filter((one) => one !== key)
      return kind.several ? [...before, key] : [key]
    })
  }
  // A key without a matching row is skipped but stays in `pickedKeys`, so its pick is back once a
  // reload lists the thing again.
  const picked = pickedKeys.flatMap((key) => choices.find((choice) => choice.key === key) ?? [])
  const hasAll = picked.length === choices.length
  const selectAll = () => setPickedKeys(hasAll ? [] : choices.map(({ key }) => key))
  return { place, choices, picked, hasAll, openPlace, togglePick, selectAll }
}

interface Props extends PickerProps {
  navigation: ScreenNavigation
  kind: PickerKind
}

/** Chooses what a new widget shows. Saving and cancelling both lead to the phone's home page. */
export const Picker = observer(function Picker({ navigation, kind, ...task }: Props) {
  const { place, choices, picked, hasAll, openPlace, togglePick, selectAll } = useChoices(kind)
  const { actions, controller, several = false } = kind
  const store = async (appWidgetId: string) => {
    const detailInfo = picked.map((choice) => choice.create())
    // Replaces the whole entry of this widget and leaves those of the others alone.
    await actions.store.change((data) => {
      data[appWidgetId] = { appWidgetId, currentUserId: getWidgetUser(), detailInfo }
    })
    await actions.store.init()
    // Throwing tells the caller of `store` that the entry isn't there, so that the save doesn't
    // pass for a success.
    if (!actions.store.data[appWidgetId]) throw new Error('the widget isn’t stored')
  }
  const { hasInitData, hasFailed, retry, isSaving, save, cancel, isAtSettings, isDropped } = useSetUp({
    ...task,
    widget: actions,
    controller,
    load: kind.load,
    store,
  })
  // The condition is an argument, as a hook has to be called on every render.
  usePermissionGuide(several && hasInitData, isAtSettings)
  const isEmpty = !picked.length
  const finish = () => {
    // With nothing picked, a press only shows the hint, unless `isDropped` is true: then `save` is
    // called even without picks.
    if (isEmpty && !isDropped()) return toast(kind.missing)
    return save()
  }

  // The header gets its handlers only when a dependency of the effect below changes. Going from
  // pick a to pick b leaves `isEmpty` false, so the header isn't set again, and a handler that
  // held `finish` directly would still be the one made for a. Reading it from here gets the one
  // for b.
  const latest = useRef({ cancel, finish, selectAll })
  // Has no dependency list, so it runs after each render and keeps the functions current.
  useLayoutEffect(() => void (latest.current = { cancel, finish, selectAll }))
  const title = I18n.t(kind.title)
  const rightText = I18n.t(several ? (hasAll ? 'CANCLE_ALL_SELTET' : 'all_select') : 'SAVE')
  useLayoutEffect(() => {
    if (!hasInitData) return
    const options = QXHeader.QXNavigationHeaderWithRightText({
      centerText: title,
      onLeftComponentPress: () => latest.current.cancel(),
      rightComponentText: rightText,
      // With several picks the header selects or clears all, and the button at the bottom saves;
      // otherwise the header itself saves.
      onRightComponentPress: () => (several ? latest.current.selectAll() : void latest.current.finish()),
      busy: !several && isSaving,
      isPale: !several && isEmpty,
    })
    navigation.setOptions(options)
  }, [navigation, hasInitData, title, rightText, several, isSaving, isEmpty])

  // Must stay below all hooks, as their number and order may not differ between renders.
  if (!hasInitData) return <Page />
  const pickedKeys = picked.map(({ key }) => key)
  return (
    <Page
      scrolls={false}
      bottom={
        several && <MainButton name={I18n.t('SAVE')} isIdle={isEmpty} busy={isSaving} onPress={() => void finish()} />
      }
    >
      <RowList
        data={choices}
        extraData={pickedKeys.join()}
        getKey={({ key }) => key}
        header={<PlaceTitle place={place} kind={kind} onChoose={(next) => void openPlace(next)} />}
        renderRow={(choice) => (
          <Row
            name={choice.name}
            description={choice.place}
            icon={choice.icon}
            picked={pickedKeys.includes(choice.key)}
            several={several}
            onPress={() => togglePick(choice)}
          />
        )}
        empty={
          hasFailed ? <ErrorState onRetry={retry} /> : <EmptyState drawing="noDevices" title={I18n.t(kind.empty)} />
        }
      />
    </Page>
  )
})

/**
 * `arrow` isn't applied as a style: `PlaceTitle` reads its colour and passes it to the icon.
 */
const pickerStyles = createStyles((colors) => ({
  place: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(8),
    minHeight: 44,
    marginBottom: HorizontalSize(12),
    paddingHorizontal: HorizontalSize(30),
  },
  placeName: { flexShrink: 1 },
  arrow: { color: colors.descColor },
}))
