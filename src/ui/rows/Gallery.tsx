/*
 * Shows the row components with sample data, next to the sections for cards, lists and small
 * parts. The page owns one record of calls: `record(name)` gives a handler, which the sections
 * pass to their samples, and the recorded lines are shown at the top. Values that a sample edits
 * live in the section that shows it, so each section keeps its own state and shares only `record`.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { CardSections } from '../cards/CardSections'
import { Calls, type RecordCalls, Section, useCalls } from '../gallery/Section'
import { Bell, Lamp, Moon, User } from '../icons'
import { ListSections } from '../lists/ListSections'
import { SmallSections } from '../small/SmallSections'
import { QXText } from '../text/QXText'
import { getListSeparator } from '../spare/getListSeparator'
import { QXArrayView } from './QXArrayView'
import { QXMessageItem } from '../spare/QXMessageItem'
import { QXTextInput } from './QXTextInput'
import { QXTypeSelectItem } from '../spare/QXTypeSelectItem'
import { QXValueSelector } from '../spare/QXValueSelector'
import { SearchField } from './SearchField'
import { SettingListStyles } from '../spare/SettingListStyles'
import { SwipeButton, SwipeRow, useOpenRow } from './SwipeRow'
import { SwitchRowItem } from '../spare/SwitchRowItem'

/**
 * Used wherever a sample has to show what a row does with a text that doesn't fit.
 */
const long = 'A name that is much longer than the row it stands in, as names in some languages are'
/**
 * Takes the border off each switch row, because the section puts `getListSeparator()` between the
 * rows itself.
 */
const framed = { paddingHorizontal: 15, borderBottomWidth: 0 }

/**
 * Shows one row for each kind of switch, and a fourth that is disabled.
 */
function Switches({ record }: { record: RecordCalls }) {
  // The keys are the values of `iconType` too, so one name picks both the look of a row and its
  // state. The disabled row has the type `switch` as well and therefore shows the same state as
  // the first row: turning off Notifications turns both off.
  const [on, setOn] = useState({ switch: true, checkBox: true, round: false })
  // `more` is spread last, so it can add props, such as `enable`, or replace those set here.
  const row = (type: keyof typeof on, leftText: string, more: object = {}) => (
    <SwitchRowItem
      style={framed}
      iconType={type}
      leftText={leftText}
      iconStateOn={on[type]}
      onPress={(state) => {
        // `record(type)` only makes the handler; the second call, with the state, is what records
        // it.
        record(type)(state)
        // Copies the other keys, because a state setter replaces the whole object.
        setOn({ ...on, [type]: state })
      }}
      {...more}
    />
  )
  return (
    <Section title="SwitchRowItem">
      <View style={SettingListStyles.contentWrapStyle}>
        {row(SwitchRowItem.SWITCH, 'Notifications', { leftIcon: Bell, description: 'When a door opens or closes' })}
        {getListSeparator()}
        {row(SwitchRowItem.CHECK, 'Weekdays only')}
        {getListSeparator()}
        {row(SwitchRowItem.ROUND, long)}
        {getListSeparator()}
        {row(SwitchRowItem.SWITCH, 'Only the owner can change this', { enable: false })}
      </View>
    </Section>
  )
}

/**
 * Shows rows that lead on, rows with a value and a list made from data. The three items of the
 * list cover a row that can be pressed, one that can't, and one with neither value nor icon.
 */
function Choices({ record }: { record: RecordCalls }) {
  // Belongs to the Night light row alone. Its `onSwitchChange` is the setter itself, so turning it
  // isn't recorded among the calls.
  const [on, setOn] = useState(true)
  return (
    <>
      <Section title="QXTypeSelectItem">
        <QXTypeSelectItem title="When the sun sets" desc="At your home" icon={Moon} onPress={record('onPress')} />
        <QXTypeSelectItem title={long} onPress={record('onPress')} />
      </Section>
      <Section title="QXValueSelector">
        <View>
          <QXValueSelector name="Repeat" value="Monday, Tuesday, Friday" onPressContain={record('onPressContain')} />
          <QXValueSelector name="Night light" type="switch" value={on} onSwitchChange={setOn} hiddenArrow />
          <QXValueSelector name="Picture" type="image" value={Lamp} onPressContain={record('onPressContain')} />
        </View>
      </Section>
      <Section title="QXArrayView">
        <QXArrayView
          data={[
            { name: 'Living room', value: 4, onPress: (item) => record('onPress')(item.name) },
            { name: long, value: 12 },
            { name: 'Plain', rightIcon: null },
          ]}
        />
      </Section>
    </>
  )
}

function Inputs({ record }: { record: RecordCalls }) {
  // The name and the password begin with text, so both fields show their button for clearing at
  // once. The field between them has no `value`: it keeps its own text and never gets that button.
  const [name, setName] = useState('Desk lamp')
  const [secret, setSecret] = useState('not a word')
  const [search, setSearch] = useState('')
  return (
    <Section title="QXTextInput and SearchField">
      <View style={SettingListStyles.contentWrapStyle}>
        <QXTextInput leftText="Name" value={name} onChangeText={setName} placeholder="What do you call it?" />
        {getListSeparator()}
        <QXTextInput leftIcon={User} placeholder="Nobody yet" />
        {getListSeparator()}
        <QXTextInput leftText="Password" secureTextEntry showIconEye value={secret} onChangeText={setSecret} />
      </View>
      <SearchField value={search} onChangeText={setSearch} onCancel={record('onCancel')} />
    </Section>
  )
}

/**
 * The texts serve as keys as well, so they must differ from each other. Delete only records the
 * call, and the row stays.
 */
function Swipes({ record }: { record: RecordCalls }) {
  // Called once, outside the map, so that both rows report to the same `onOpen`.
  const rows = useOpenRow()
  return (
    <Section title="SwipeRow">
      <View>
        {['Swipe me to the start', 'Or me'].map((text) => (
          <SwipeRow
            key={text}
            renderRightActions={() => <SwipeButton name="Delete" of={text} danger onPress={record('delete')} />}
            slideCallback={rows.onOpen}
          >
            <QXText style={{ padding: 16 }}>{text}</QXText>
          </SwipeRow>
        ))}
      </View>
    </Section>
  )
}

/** The gallery page of rows, text fields, cards, lists and sheets. */
export default function Gallery() {
  // `lines` goes only to `Calls`, while `record` goes to every section that has something to
  // report.
  const [lines, record] = useCalls()
  // Months count from 0 in a `Date`, so the 2 in the sample message is March, which
  // `QXMessageItem` writes as 03.
  return (
    <>
      <Section title="Last calls">
        <Calls lines={lines} />
      </Section>
      <Switches record={record} />
      <Choices record={record} />
      <Inputs record={record} />
      <Swipes record={record} />
      <Section title="QXMessageItem">
        <QXMessageItem messageTypeStr="Front door" message="Somebody rang." date={new Date(2026, 2, 5, 9, 7)} />
      </Section>
      <CardSections record={record} />
      <ListSections record={record} />
      <SmallSections record={record} />
    </>
  )
}
