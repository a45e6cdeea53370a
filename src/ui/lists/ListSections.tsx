/*
 * Shows list, tab and sheet components on one gallery page with made-up data, so that each can be
 * tried by hand. Components that need a value handed back, such as an order or a choice, sit in
 * small section components that keep it in state: a callback stores the new value, and the next
 * render passes it down again. What the user does is also reported through `record`, which takes a
 * name and returns the function that gets the arguments. The remaining components get fixed data
 * and stand directly in `ListSections`, which hands the same `record` to its sections.
 */
import { useRef, useState } from 'react'
import { Pressable, View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { type RecordCalls, Section } from '../gallery/Section'
import { Fan, GripVertical, Moon, Plus, ScanLine, Sun, Wind } from '../icons'
import { QXText } from '../text/QXText'
import { QXTouchableText } from '../touch/QXTouchableText'
import { createDropDownList } from './createDropDownList'
import { DraggableListView } from '../spare/DraggableListView'
import { chooseInSheet } from './openSheet'
import { QXItemList } from '../spare/QXItemList'
import { QXRecordTimeLine } from './QXRecordTimeLine'
import { ShownList } from './ShownList'
import { QXTabView } from './QXTabView'

interface Props {
  /**
   * Calling it with a name reports nothing yet: `record('scan')` only makes the handler, so it may
   * run during a render. The handler's own call carries the details.
   */
  record: RecordCalls
}

function SheetsSection({ record }: Props) {
  const link = { color: getThemeColor(useQXColorScheme()).highLightTextColor }
  // Read when the link is pressed, not while rendering, because the ref is still null during the
  // first render.
  const anchor = useRef<View>(null)
  const [speed, setSpeed] = useState('Slow')
  const chooseSpeed = async () => {
    // The name doubles as the id, so the string that comes back can be shown in the link and also
    // passed as `picked` the next time.
    const choices = ['Slow', 'Steady', 'Fast'].map((name) => ({ id: name, name }))
    // A sheet that ends without a choice yields null or undefined, and the old speed stays. After
    // “Slow”, picking “Fast” stores “Fast”.
    setSpeed((await chooseInSheet({ title: 'Speed', choices, picked: speed })) ?? speed)
  }
  const entries = [
    { title: 'Add a device', icon: Plus, onPress: record('add') },
    { title: 'Scan a code', icon: ScanLine, onPress: record('scan') },
  ]
  return (
    <Section title="chooseInSheet and createDropDownList">
      <QXTouchableText textStyle={link} onPress={chooseSpeed}>
        {`Speed: ${speed}`}
      </QXTouchableText>
      <View ref={anchor} style={{ alignSelf: 'flex-end' }}>
        <QXTouchableText textStyle={link} onPress={() => createDropDownList(anchor.current, entries)}>
          Open the menu
        </QXTouchableText>
      </View>
    </Section>
  )
}

function SortingSection({ record }: Props) {
  // The colour is read here because hooks must not be called inside `renderItemView`.
  const { appForegroundColor } = getThemeColor(useQXColorScheme())
  const [rooms, setRooms] = useState(() =>
    ['Kitchen', 'Living room', 'Bedroom', 'Bath', 'Hall', 'Garden'].map((key) => ({ key })),
  )
  return (
    <Section title="DraggableListView">
      <View style={{ height: 230 }}>
        <DraggableListView
          data={rooms}
          onMoveEndCallBack={(data) => {
            // The new order has to be stored: `data` comes from this state, so the next render
            // would otherwise pass the old order again.
            setRooms(data)
            // The keys are passed as separate arguments. With “Garden” moved to the top, the call
            // gets “Garden”, “Kitchen”, “Living room” and so on.
            record('onMoveEndCallBack')(...data.map(({ key }) => key))
          }}
          renderItemView={({ item, lifted, move, moveEnd }) => (
            <Pressable
              tabIndex={-1}
              onLongPress={move}
              onPressOut={moveEnd}
              style={{
                flexDirection: 'row',
                padding: 14,
                backgroundColor: appForegroundColor,
                boxShadow: lifted ? '0 6px 20px rgba(0,0,0,0.18)' : undefined,
              }}
            >
              <QXText style={{ flex: 1 }}>{item.key}</QXText>
              <GripVertical size={20} color="gray" />
            </Pressable>
          )}
        />
      </View>
    </Section>
  )
}

/**
 * The full set, from which the hidden cards are worked out. At first “Lamps” and “Cameras” are
 * shown, which leaves “Energy” and “Weather” hidden.
 */
const cards = ['Lamps', 'Cameras', 'Energy', 'Weather']
function ShownListSection({ record }: Props) {
  const [shown, setShown] = useState(() => cards.slice(0, 2))
  // Only the shown names are stored. The hidden ones are filtered from `cards` on each render, so
  // a card can't be in both parts or get lost. If `next` is just “Lamps”, the hidden part becomes
  // “Cameras”, “Energy”, “Weather”, in the order of `cards`.
  const change = (next: string[]) => {
    setShown(next)
    record('onChange')(...next)
  }
  return (
    <Section title="ShownList">
      <View style={{ height: 380 }}>
        <ShownList
          shown={shown}
          hidden={cards.filter((card) => !shown.includes(card))}
          describe={(name) => ({ id: name, name })}
          parts={{ shown: { title: 'Shown', empty: 'None' }, hidden: { title: 'Hidden', empty: 'None' } }}
          onChange={change}
        />
      </View>
    </Section>
  )
}

/**
 * Read once when the module loads, so the records keep their times however often the gallery
 * renders.
 */
const now = Date.now()
/**
 * Newest first, as the time line expects: now, 90 seconds ago and 24 hours ago, so that more than
 * one day appears. The last has no `bottomText`, so its `rightText` becomes the title.
 */
const events = [
  { UTC: now, rightText: 'Opened', bottomText: 'Front door' },
  { UTC: now - 90_000, bottomText: 'Somebody moved in the hall' },
  { UTC: now - 86_400_000, rightIcon: Moon, rightText: 'Armed for the night' },
]

/** The gallery's sections with lists, tabs and sheets. */
export const ListSections = ({ record }: Props) => (
  <>
    <Section title="QXTabView">
      <QXTabView
        style={{ height: 170 }}
        onChangeTab={record('onChangeTab')}
        tabList={['All devices', 'Kitchen', 'Living room', 'Bedroom', 'Garden'].map((title, index) => ({
          title,
          redPoint: index === 1,
          content: <QXText style={{ padding: 20 }}>{title}</QXText>,
        }))}
      />
      <QXTabView
        style={{ height: 120 }}
        type={QXTabView.TYPE.messageList}
        isTabScroll={false}
        tabList={['News', 'Guide', 'Notices'].map((title) => ({ title, content: null }))}
      />
    </Section>
    <SheetsSection record={record} />
    <Section title="QXItemList">
      <QXItemList
        data={[
          { txt: 'Breeze', unpressSource: Wind },
          { txt: 'Sleep', unpressSource: Moon },
          { txt: 'Fast', unpressSource: Fan },
          { txt: 'Summer', unpressSource: Sun },
        ]}
        direction="row"
        wrap="wrap"
        columnsNum={5}
        onPressItem={(item) => record('onPressItem')(item.txt)}
      />
    </Section>
    <SortingSection record={record} />
    <ShownListSection record={record} />
    <Section title="QXRecordTimeLine">
      <View style={{ height: 280 }}>
        <QXRecordTimeLine data={events} onPressItem={record('onPressItem')} listFooterType="bottomLine" />
      </View>
    </Section>
  </>
)
