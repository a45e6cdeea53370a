/*
 * Shows the basic components in their main states on one gallery page, a section for each family.
 * `Gallery` gets `lines` and `record` from one `useCalls` and passes `record` down;
 * `record('name')` gives a callback to hand to a component, and the calls are listed at the top.
 * Samples that need state, such as switches, selectable rows and anchored overlays, keep it in
 * small components of their own. The styles are shared through `pageStyles` at the end.
 */
import { DefaultTheme, NavigationContainer, NavigationIndependentTree } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { type ReactNode, useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { DialogUtil } from '../dialogs/DialogUtil'
import { LeaveEditConfirm } from '../dialogs/LeaveEditConfirm'
import { Calls, type RecordCalls, Section, useCalls } from '../gallery/Section'
import { CustomHeaderRightImage } from '../headers/parts'
import { headerOptionsWithRightComponent, type HeaderOptions, QXHeader } from '../headers/QXHeader'
import { Bell, House, Image, Lamp, MapPin, Pencil, Settings, Star, Trash2, Wifi } from '../icons'
import { EmptyValueText } from '../spare/EmptyValueText'
import { QXText } from '../text/QXText'
import { LoadingUtil } from '../toasts/LoadingUtil'
import { ToastUtil } from '../toasts/ToastUtil'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import { MessageSummaryCard } from '../touch/MessageSummaryCard'
import { QXImage } from '../touch/QXImage'
import { QXSelectorInput } from '../spare/QXSelectorInput'
import { QXSwitch, type QXSwitchType } from '../touch/QXSwitch'
import { QXTouchableImage } from '../touch/QXTouchableImage'
import { QXTouchableItem } from '../touch/QXTouchableItem'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from '../touch/QXTouchableOpacity'
import { QXTouchableText } from '../touch/QXTouchableText'
import { TouchableItemPreset, TouchableItemType } from '../spare/TouchableItemPreset'
import { type Bounds, Popover } from './Popover'
import { Menu } from './Menu'
import { SlideModal } from './SlideModal'
import { TopviewGetInstance } from '../spare/TopviewGetInstance'

/**
 * Used wherever a sample has to show how a component cuts or wraps a text that doesn't fit.
 */
const longText = 'A name that somebody typed in without ever thinking of the width of a phone'

/**
 * The order of the props matters: `timeOutInterval` stands before the spread, so a sample can
 * replace the -1, as the 1200 ms one does, while `style` stands after it and can't be replaced.
 * The spread also carries the `ref` through which `Anchor` measures the button.
 */
function Button({ text, ...props }: QXTouchableOpacityProps & { text: string }) {
  const styles = pageStyles.use()
  return (
    <QXTouchableOpacity timeOutInterval={-1} {...props} style={styles.button}>
      <QXText style={styles.buttonText}>{text}</QXText>
    </QXTouchableOpacity>
  )
}
const Buttons = ({ children }: { children: ReactNode }) => <View style={pageStyles.use().buttons}>{children}</View>
/**
 * Clips its rows to the rounded corners, as the rows themselves know nothing of the card around
 * them.
 */
const Group = ({ children }: { children: ReactNode }) => <View style={pageStyles.use().group}>{children}</View>

function Texts() {
  const styles = pageStyles.use()
  return (
    <Section title="QXText">
      <QXText>Body text</QXText>
      <QXText numberOfLines={1}>{longText}</QXText>
      <QXText style={styles.soft}>
        Nothing known: <EmptyValueText style={styles.soft} />
      </QXText>
    </Section>
  )
}

/**
 * The first two buttons differ in `timeOutInterval`: 1200 against the -1 that `Button` sets by
 * itself. The disabled one reports through `disabledCallBack`, so a press on it can still be seen
 * in the list of calls.
 */
function Touchables({ record }: { record: RecordCalls }) {
  return (
    <Section title="QXTouchableOpacity, QXTouchableText, QXTouchableImage">
      <Buttons>
        <Button text="Once in 1200 ms" timeOutInterval={1200} prompt onPress={record('onPress')} />
        <Button text="Every press" onPress={record('onPress')} />
        <Button text="Disabled" disabled disabledCallBack={record('disabledCallBack')} />
      </Buttons>
      <Buttons>
        <QXTouchableText
          leftIcon={MapPin}
          rightIcon={DEVICE_SETTING_IMAGE.TEXT_ARROW}
          rightImageProps
          onPress={record('onPress')}
        >
          Living room
        </QXTouchableText>
        <QXTouchableImage source={Star} accessibilityLabel="Star" onPress={record('onPress')} />
      </Buttons>
      <QXTouchableText styles={QXTouchableText.styles.bottomOneTxtBtnRed} onPress={record('onPress')}>
        Delete device
      </QXTouchableText>
    </Section>
  )
}

/**
 * The address `/no-such-picture.png` must stay without a file: those two samples show what a
 * failed load looks like, first without a substitute and then with `imgErr`.
 */
function Pictures() {
  const style = { width: Size(80), height: Size(80) }
  // These are drawn from one fixed array, which is why the index is good enough as their key:
  // nothing is inserted or reordered.
  const { ICON_WARN, ICON_SERIOUS_WARNING, ICON_TIP, CIRCLE_SELECT, CIRCLE_UNSELECT } = DEVICE_SETTING_IMAGE
  return (
    <Section title="QXImage">
      <Buttons>
        <QXImage source={Lamp} style={style} />
        <QXImage source={{ uri: '/no-such-picture.png' }} style={style} />
        <QXImage source={{ uri: '/no-such-picture.png' }} imgErr={Image} style={style} />
        <QXImage source={DEVICE_SETTING_IMAGE.ITEM_ARROW} needRTL style={style} />
      </Buttons>
      <Buttons>
        {[ICON_WARN, ICON_SERIOUS_WARNING, ICON_TIP, CIRCLE_SELECT, CIRCLE_UNSELECT].map((source, index) => (
          <QXImage key={index} source={source} style={{ width: Size(44), height: Size(44) }} />
        ))}
      </Buttons>
    </Section>
  )
}

/**
 * Holds the state for one kind of switch. `iconStateOn` comes from here, so `change` has to store
 * the new state as well as record it; each kind has its own instance and they don't affect each
 * other.
 */
function Switch({ type, record }: { type: QXSwitchType; record: RecordCalls }) {
  const [on, setOn] = useState(true)
  const change = (state: boolean) => {
    record('onStateChanged')(state)
    setOn(state)
  }
  return <QXSwitch type={type} iconStateOn={on} accessibilityLabel={type} onStateChanged={change} />
}

function Switches({ record }: { record: RecordCalls }) {
  // Stands in for a device that takes its time: the promise stays pending for 800 ms and then
  // resolves with true. The call is recorded before the wait, so it appears in the list at once.
  const changeSlowly = async (state: boolean) => {
    record('onStateChanged')(state)
    await new Promise((done) => setTimeout(done, 800))
    return true
  }
  // The last two switches are both disabled, one on and one off, as the two states look different.
  return (
    <Section title="QXSwitch">
      <Buttons>
        {(['switch', 'checkBox', 'round'] as const).map((type) => (
          <Switch key={type} type={type} record={record} />
        ))}
        <QXSwitch accessibilityLabel="Asks first" onStateChanged={changeSlowly} />
        <QXSwitch accessibilityLabel="Disabled" enable={false} iconStateOn />
        <QXSwitch accessibilityLabel="Disabled" enable={false} />
      </Buttons>
    </Section>
  )
}

function Rows({ record }: { record: RecordCalls }) {
  // Holds the type of the one selected preset. Each row compares its own type with it, so choosing
  // a row also deselects the one before.
  const [chosen, choose] = useState('CHECK')
  // Spread into the rows that lead somewhere. `needRTL` goes with it because an arrow points the
  // wrong way in a right-to-left language unless it's mirrored.
  const arrow = { rightImage: DEVICE_SETTING_IMAGE.ITEM_ARROW, rightImageProps: { needRTL: true } }
  return (
    <Section title="QXTouchableItem, TouchableItemPreset">
      <Group>
        <QXTouchableItem name="Name" value="Desk lamp" {...arrow} onPress={record('onPress')} />
        <QXTouchableItem
          name="Wi-Fi"
          description="Strong signal"
          leftImage={Wifi}
          {...arrow}
          onPress={record('onPress')}
          rightPress={record('rightPress')}
        />
        <QXTouchableItem name={longText} value="Long" {...arrow} onPress={record('onPress')} />
        <QXTouchableItem name="Switch row" iconType="switch" iconStateOn onPress={record('onPress')} />
        <QXTouchableItem name="Disabled" value="12 min" disabled disabledCallBack={record('disabledCallBack')} />
        <QXTouchableItem name="Not touchable" value="1.4.2" />
      </Group>
      <Group>
        {Object.values(TouchableItemType).map((type) => (
          <TouchableItemPreset
            key={type}
            type={type}
            name={type}
            isSelected={type === chosen}
            onPress={() => choose(type)}
          />
        ))}
      </Group>
    </Section>
  )
}

/**
 * The second card has no `onPressDetail`, red point or arrow, and has the long text in both title
 * and description, so the two show the fullest and the plainest form.
 */
function Cards({ record }: { record: RecordCalls }) {
  return (
    <Section title="MessageSummaryCard, QXSelectorInput">
      <View>
        <MessageSummaryCard
          iconSource={Bell}
          hasRedPoint
          title="Front door"
          time="09:07"
          desc="The door has been open for ten minutes."
          showRightArrow
          onPressDetail={record('onPressDetail')}
        />
        <MessageSummaryCard iconSource={House} title={longText} time="Yesterday" desc={longText} />
      </View>
      <QXSelectorInput
        text="Network"
        leftImage={Wifi}
        rightImage={DEVICE_SETTING_IMAGE.ITEM_ARROW}
        rightImageProps={{ needRTL: true }}
        desText="Devices need 2.4 GHz"
        onPress={record('onPress')}
      />
    </Section>
  )
}

/**
 * Made once, outside the components: a navigator created during a render would be a new component
 * type each time, and React would mount the whole header again.
 */
const Stack = createStackNavigator()
const Nothing = () => null
/**
 * The navigator paints its theme's background behind the screens; made transparent, it lets the
 * gallery's own background show through.
 */
const transparentTheme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: 'transparent' } }

/** A header as the navigator shows it, with a screen below it to go back to. */
function Header({ options }: { options: HeaderOptions }) {
  // Index 1 makes `screen` the current route with `below` under it. With a single route there
  // would be nothing to go back to, and the navigator wouldn't offer a way back.
  const state = { index: 1, routes: [{ name: 'below' }, { name: 'screen' }] }
  // The independent tree allows a container inside the app's own one, so each sample has a
  // navigation state for itself. `documentTitle` is off because the samples would otherwise change
  // the title of the browser's tab.
  return (
    <View style={pageStyles.use().header}>
      <NavigationIndependentTree>
        <NavigationContainer initialState={state} theme={transparentTheme} documentTitle={{ enabled: false }}>
          <Stack.Navigator screenOptions={{ animation: 'none' }}>
            <Stack.Screen name="below" component={Nothing} options={options} />
            <Stack.Screen name="screen" component={Nothing} options={options} />
          </Stack.Navigator>
        </NavigationContainer>
      </NavigationIndependentTree>
    </View>
  )
}

/**
 * The samples are put together from `common`, `picture` and `text`. Where a key occurs twice the
 * later one wins, so `centerText: longText` has to follow `...common`, and 'Skip' has to follow
 * `...text`, which brings 'Save'.
 */
function Headers({ record }: { record: RecordCalls }) {
  const onLeftComponentPress = record('onLeftComponentPress')
  const onRightComponentPress = record('onRightComponentPress')
  const picture = { rightComponentImage: Settings, rightComponentLabel: 'Settings', onRightComponentPress }
  const text = { rightComponentText: 'Save', onRightComponentPress }
  const common = { onLeftComponentPress, centerText: 'Desk lamp' }
  const bell = <CustomHeaderRightImage source={Bell} accessibilityLabel="Messages" onPress={record('onPress')} />
  return (
    <Section title="QXHeader">
      <Header options={QXHeader.QXNavigationHeaderWithoutRightComponent(common)} />
      <Header options={QXHeader.QXNavigationHeaderWithRightImage({ ...common, ...picture })} />
      <Header options={QXHeader.QXNavigationHeaderWithRightText({ ...common, ...text, centerText: longText })} />
      <Header options={QXHeader.QXOnlyBackEventHeader(common)} />
      <Header options={QXHeader.QXOnlyRightTextHeader({ ...text, rightComponentText: 'Skip' })} />
      <Header options={QXHeader.QXNoBackHeaderWithRightImage({ ...picture, centerText: 'Scenes' })} />
      <Header options={QXHeader.QXDeviceDetailHeader(common)} />
      <Header options={headerOptionsWithRightComponent({ ...common, rightComponent: bell })} />
    </Section>
  )
}

/**
 * The buttons that most dialog samples share. It sets no `confirmText`, so a dialog given only
 * these options names its confirm button itself.
 */
const createDialogButtons = (record: RecordCalls) => ({
  cancelText: 'Cancel',
  cancelCallBack: record('cancelCallBack'),
  confirmCallBack: record('confirmCallBack'),
})

function Dialogs({ record }: { record: RecordCalls }) {
  const options = createDialogButtons(record)
  const desc = 'Everybody in this home will see the new name.'
  // Pairs of a button's text and what it opens. The dialogs are wrapped in functions, as they
  // would otherwise open while the page renders. The names also serve as React keys, so they must
  // differ from each other.
  const presets: [name: string, open: () => unknown][] = [
    ['Normal', () => DialogUtil.createNormalDialog({ title: 'Rename device', desc, ...options })],
    ['Text alone', () => DialogUtil.createNormalDialog({ desc })],
    ['Stays open', () => DialogUtil.createNormalDialog({ desc, ...options, confirmCallBack: () => 'stayOpen' })],
    ['Warning', () => DialogUtil.createWarnDialog({ title: 'Delete this device?', ...options })],
    [
      'With text',
      () => DialogUtil.createWarnDialog({ title: 'Delete this device?', desc, boldDesc: true, ...options }),
    ],
    ['Error', () => DialogUtil.createErrorDialog({ title: 'The update has failed', desc, confirmText: 'Try again' })],
    ['Grade', () => DialogUtil.createGradeDialog({ title: 'Do you like Orvane?', desc, ...options })],
    ['LAN mode', () => DialogUtil.createLanModeDialog(options)],
    ['Privacy', () => DialogUtil.createPrivacyPolicyDialog(options)],
    [
      'Input',
      () =>
        DialogUtil.createInputDialog({
          ...options,
          // Takes out whatever isn't a digit, so '1a2' becomes '12'. The limit below then compares
          // numbers and not texts: '100' passes, '101' doesn't.
          rules: (text) => text.replace(/\D/g, ''),
          onChange: record('onChange'),
          inputLimitConfig: { ruler: (text) => Number(text) <= 100, text: 'Up to 100' },
        }),
    ],
    ['Column', () => DialogUtil.createNormalDialog({ title: longText, operationsLayout: 'column', ...options })],
    ['Leave edit', () => LeaveEditConfirm.show({ leave: record('leave') })],
  ]
  return (
    <Section title="DialogUtil, LeaveEditConfirm">
      <Buttons>
        {presets.map(([name, open]) => (
          <Button key={name} text={name} onPress={() => void open()} />
        ))}
      </Buttons>
    </Section>
  )
}

function Toasts() {
  // Nothing is really loaded, so a timer takes the indicator away after 2 seconds. Without it
  // nothing on this page would.
  const load = (text?: string) => {
    void LoadingUtil.loading(text)
    setTimeout(() => LoadingUtil.hiddenLoading(), 2000)
  }
  return (
    <Section title="ToastUtil, LoadingUtil">
      <Buttons>
        <Button text="Toast" onPress={() => ToastUtil.showToast('Saved')} />
        <Button
          text="Long toast"
          onPress={() => ToastUtil.showToast(longText, { position: 'bottom', duration: 4000 })}
        />
        <Button text="Loading" onPress={() => load()} />
        <Button text="With text" onPress={() => load('Looking for devices…')} />
      </Buttons>
    </Section>
  )
}

/** A button that opens a bubble or menu beside itself. */
function Anchor({ text, open }: { text: string; open(from: Bounds): unknown }) {
  // Stays null until the button is mounted, hence the optional call below, which then does
  // nothing.
  const button = useRef<View>(null)
  // Measured at each press and not once on mounting, because the page scrolls and the button's
  // place in the window changes. The four numbers become the `Bounds` that `Popover.show` and
  // `Menu.show` take as their starting point.
  const press = () => button.current?.measureInWindow((x, y, width, height) => open({ x, y, width, height }))
  return <Button ref={button} text={text} onPress={press} />
}

function Overlays({ record }: { record: RecordCalls }) {
  const styles = pageStyles.use()
  // The sheet is opened and closed through its methods, so this component needs no state for
  // whether it's open.
  const sheet = useRef<SlideModal>(null)
  // Covers the three kinds of entry: a plain one, a selected one and one that deletes. Each
  // records its own name when it's pressed.
  const items = [
    { title: 'Rename', icon: Pencil, onPress: record('rename') },
    { title: 'Chosen', icon: Star, isSelected: true, onPress: record('chosen') },
    { title: 'Delete', icon: Trash2, onPress: record('delete') },
  ]
  const openTopview = async () => {
    // The key is known only when `add` resolves, after the button has been created. The button
    // therefore looks it up inside `onPress`, at the time of the press.
    const key = await TopviewGetInstance().add(
      <View style={styles.topview}>
        <Button text="Remove" onPress={() => TopviewGetInstance().remove(key)} />
      </View>,
    )
  }
  return (
    <Section title="Popover, Menu, SlideModal, TopviewGetInstance">
      <Buttons>
        <Anchor text="Popover" open={(from) => Popover.show(from, <QXText>What the meter reads now</QXText>)} />
        <Anchor text="Menu" open={(from) => Menu.show(from, items, { align: 'end', direction: 'up' })} />
        <Button text="SlideModal" onPress={() => sheet.current?.open()} />
        <Button text="Top view" onPress={() => void openTopview()} />
      </Buttons>
      <SlideModal ref={sheet} onClosed={record('onClosed')}>
        <View style={styles.sheet}>
          <Button text="Close" onPress={() => sheet.current?.close()} />
        </View>
      </SlideModal>
    </Section>
  )
}

/** The gallery page of texts, buttons, pictures, headers, dialogs and toasts. */
export default function Gallery() {
  // Called once here and not in each section, so that calls from different sections end up in the
  // same list.
  const [lines, record] = useCalls()
  return (
    <>
      <Section title="Last callbacks">
        <Calls lines={lines} />
      </Section>
      <Toasts />
      <Dialogs record={record} />
      <Overlays record={record} />
      <Texts />
      <Touchables record={record} />
      <Pictures />
      <Switches record={record} />
      <Rows record={record} />
      <Cards record={record} />
      <Headers record={record} />
    </>
  )
}

/**
 * Stands below the components that use it, which works because they call `pageStyles.use()` while
 * rendering, after the whole module has run. The header sample has a fixed height because a
 * navigator fills its parent and would have no height of its own; `overflow: 'hidden'` there and
 * on `group` cuts the contents to the rounded corners.
 */
const pageStyles = createStyles((colors) => ({
  soft: { ...typeStyle('note'), color: colors.descColor },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: HorizontalSize(20) },
  button: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(32),
    borderRadius: radius.round,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  buttonText: { ...typeStyle('value'), color: colors.highLightTextColor, fontWeight: '500' },
  group: { borderRadius: radius.card, overflow: 'hidden' },
  header: {
    height: 64,
    borderRadius: radius.card,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: colors.borderColor,
  },
  sheet: {
    alignItems: 'center',
    paddingVertical: VerticalSize(120),
    borderTopStartRadius: radius.card,
    borderTopEndRadius: radius.card,
    backgroundColor: colors.DialogBackColor,
  },
  topview: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.maskBackgroundColor },
}))
