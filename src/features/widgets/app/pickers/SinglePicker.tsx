/*
 * Lets the user pick one device for a new widget and hands the choice to the set-up shared with
 * the other pickers. useSetUp runs loadDevices, reports back through hasInitData and hasFailed,
 * and calls store once the user saves. The chosen device lives here only as its id, while the list
 * is asked from the controller on each render. Store writes the widget's entry and the device's
 * summary, and useSetUp then tells the phone the result, so store has to fail whenever the entry
 * isn't there.
 */
import { colord } from 'colord'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { attempt } from '../../../../core/launch/attempt'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, screenHeight, VerticalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import { I18n } from '../../../../core/texts/I18n'
import { getThingPicture } from '../../../../things/cards/parts'
import { getPlaceName } from '../../../../things/model/HomeStore'
import { colourScale } from '../../../../ui/colour/scale'
import { StatusBarScheme } from '../../../../ui/headers/statusBar'
import { LongList } from '../../../../ui/lists/LongList'
import { MainButton, QuietButton } from '../../../../ui/page/Buttons'
import { Row } from '../../../../ui/page/Row'
import { EmptyState, ErrorState } from '../../../../ui/small/EmptyState'
import { QXText } from '../../../../ui/text/QXText'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { AndroidAppWidgetStore, singleWidget } from '../../core/single'
import { allThings } from '../allThings'
import { AndroidAppWidgetUtil } from '../controllers'
import { createSummary } from '../records'
import { getWidgetUser } from '../WidgetController'
import { type PickerProps, useSetUp } from './setUp'

/**
 * Serves both as the size estimate for the list and to compute its height, so it has to match what
 * a Row really takes up. Three devices give 198. With a screen height of 800 the limit is 440, so
 * from the seventh device (462) on the list scrolls inside the card.
 */
const rowHeight = 66

/** Loads the devices to choose from. Waits for other homes only if the current one has none to offer. */
async function loadDevices(): Promise<void> {
  // The current home comes first, because the check below depends on what it has brought.
  await allThings.loadCurrent()
  // Here the caller waits for all homes, and a failure reaches useSetUp, which then shows the
  // error in place of the empty list.
  if (!AndroidAppWidgetUtil.getSingleAppWidgetThingList().length) return allThings.load()
  // Not awaited, so the page can already show the devices at hand while the other homes are read.
  void attempt('widget homes', () => allThings.load())
}

/** The page on which the user chooses the device of the smallest widget: a card over a dimmed background. */
export const AndroidAppWidgetChooseDeviceScreen = observer(function SinglePicker(task: PickerProps) {
  const styles = cardStyles.use()
  const [chosen, choose] = useState<string>()
  const deviceList = AndroidAppWidgetUtil.getSingleAppWidgetThingList()
  const store = async (appWidgetId: string) => {
    // There is a choice by now: finish lets a save without one through only for a dropped widget,
    // and save ends before it calls store in that case.
    const thing = deviceList.find(({ deviceid }) => deviceid === chosen)!
    const { deviceid } = thing
    await AndroidAppWidgetStore.change((record) => {
      // Entries are kept by widget id, but summaries by device id. If widgets 7 and 8 show the
      // same device, there are two entries and one summary, which the later save replaces.
      record.singleAppWidgetData[appWidgetId] = { appWidgetId, currentUserId: getWidgetUser(), deviceid }
      record.singleAppWidgetDevices[deviceid] = createSummary(thing)
    })
    await AndroidAppWidgetStore.init()
    // Throwing makes useSetUp show its retry toast and allow another save. Without this check the
    // phone would be told that the widget is ready though no entry exists for it.
    if (!AndroidAppWidgetStore.record.singleAppWidgetData[appWidgetId]) throw new Error('the widget isn’t stored')
  }
  const { hasInitData, hasFailed, retry, isSaving, save, cancel, isDropped } = useSetUp({
    ...task,
    widget: singleWidget,
    controller: AndroidAppWidgetUtil,
    load: loadDevices,
    store,
  })
  // A dropped widget goes to save even without a choice, because save then only shows a message
  // and leaves the app. Otherwise a missing choice gets a toast and nothing is stored.
  const finish = () => (chosen || isDropped() ? void save() : toast('SELECT_A_DEVICE'))
  const beside = <StatusBarScheme color={styles.beside.backgroundColor} />
  // Until the first load has ended, or has taken too long, only the dimmed background shows, so
  // the empty state can't appear too early.
  if (!hasInitData) return <View style={styles.page}>{beside}</View>
  return (
    <View style={styles.page}>
      {beside}
      <View accessibilityRole="none" style={styles.card}>
        <QXText role="title" accessibilityRole="header" style={styles.title}>
          {I18n.t('SELECT_A_DEVICE')}
        </QXText>
        {!deviceList.length && hasFailed && <ErrorState onRetry={retry} />}
        {!deviceList.length && !hasFailed && <EmptyState drawing="noDevices" title={I18n.t('no_choice_device')} />}
        {deviceList.length > 0 && (
          <View style={[styles.list, { height: Math.min(deviceList.length * rowHeight, screenHeight() * 0.55) }]}>
            <LongList
              data={deviceList}
              extraData={chosen}
              getKey={({ deviceid }) => deviceid}
              estimatedSize={rowHeight}
              render={(thing) => (
                <Row
                  name={thing.name}
                  description={getPlaceName(thing.family)}
                  icon={getThingPicture(thing)}
                  picked={thing.deviceid === chosen}
                  onPress={() => choose(thing.deviceid)}
                />
              )}
            />
          </View>
        )}
        <View style={styles.buttons}>
          <View style={styles.button}>
            <QuietButton name={I18n.t('CANCEL')} onPress={cancel} />
          </View>
          <View style={styles.button}>
            <MainButton name={I18n.t('SAVE')} isIdle={!chosen} busy={isSaving} onPress={finish} />
          </View>
        </View>
      </View>
    </View>
  )
})

/**
 * The colour beside the page is computed as an opaque counterpart of the translucent mask: the
 * mask's alpha is the position on a scale from the app's background to the mask colour. An alpha
 * of 0.4 asks for the colour at 0.4 of the way.
 */
const cardStyles = createStyles((colors) => ({
  page: { flex: 1, justifyContent: 'center', padding: HorizontalSize(40), backgroundColor: colors.maskBackgroundColor },
  /** A wide window is dimmed in full, like the app in its middle. */
  beside: {
    backgroundColor: colourScale([
      [0, colors.appBackgroundColor],
      [1, colors.maskBackgroundColor],
    ])(colord(colors.maskBackgroundColor).alpha()),
  },
  card: {
    gap: VerticalSize(24),
    padding: HorizontalSize(24),
    borderRadius: radius.card,
    backgroundColor: colors.DialogBackColor,
  },
  list: { overflow: 'hidden', borderRadius: radius.field },
  title: { textAlign: 'center', marginTop: VerticalSize(8) },
  buttons: { flexDirection: 'row', gap: HorizontalSize(20) },
  button: { flex: 1 },
}))
