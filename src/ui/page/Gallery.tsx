/*
 * Shows the building blocks of pages with made-up data, so that their looks and states can be
 * tried by hand. Examples that react to presses are components with a state of their own, so a
 * press renders only that example anew. Slow work is imitated with `wait`, and no press changes
 * more than local state or opens a toast or dialog.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { VerticalSize } from '../../core/look/measures'
import { DialogUtil } from '../dialogs/DialogUtil'
import { Section } from '../gallery/Section'
import { Bell, House, Lock, Moon } from '../icons'
import { QXText } from '../text/QXText'
import { ToastUtil } from '../toasts/ToastUtil'
import { AddButton, DangerButton, MainButton, QuietButton } from './Buttons'
import { Group } from './Group'
import { Row } from './Row'

const nothing = () => undefined
const wait = (time: number) => new Promise((done) => setTimeout(done, time))

/**
 * Each pair is a role and its sample. `as const` keeps the roles as literal types instead of plain
 * strings; they also serve as React keys, so a role may appear only once.
 */
const textRoles = [
  ['display', '21.5°'],
  ['title', 'Titles of pages and dialogs'],
  ['heading', 'Heads of sections and cards'],
  ['row', 'Names in rows'],
  ['body', 'Running text, which may well need a second line before it has said everything.'],
  ['value', 'Values at the end of rows'],
  ['note', 'Descriptions, and hints under a group'],
  ['small', 'Marks and captions'],
] as const

const TextRoles = () => (
  <Section title="Roles of QXText">
    <View style={{ gap: VerticalSize(14) }}>
      {textRoles.map(([role, text]) => (
        <QXText key={role} role={role}>
          {text}
        </QXText>
      ))}
    </View>
  </Section>
)

function SwitchExamples() {
  const [on, setOn] = useState({ notices: true, night: false })
  const toggle = (name: keyof typeof on) => async (state: boolean) => {
    // Until this has passed, `on` keeps its old value, which leaves the row 1.2 seconds to show
    // that it is waiting.
    await wait(1200)
    setOn({ ...on, [name]: state })
    return true
  }
  // The last two rows have fixed values, so pressing them changes nothing: one stays busy, and the
  // other is disabled and only explains itself in a toast.
  return (
    <Group title="Switches answer late" note="What was asked for shows at once as a turning ring.">
      <Row name="Notices" description="When a door opens" icon={Bell} on={on.notices} onToggle={toggle('notices')} />
      <Row name="Night light" icon={Moon} on={on.night} onToggle={toggle('night')} />
      <Row name="On its way" on={false} busy onToggle={() => undefined} />
      <Row
        name="Only the owner may change this"
        icon={Lock}
        on
        disabled
        onToggle={() => undefined}
        onDisabled={() => ToastUtil.showToast('Ask Alex, who owns this home')}
      />
    </Group>
  )
}

function ChoiceExamples() {
  // The name itself is the value, so exactly one row is picked at a time, and it must match one of
  // the names below.
  const [home, setHome] = useState('Maple Street')
  const [days, setDays] = useState<readonly string[]>(['Monday'])
  // Builds a new array each time, as React skips an update with the same one. From `['Monday']`, a
  // press on Tuesday gives both days, while a press on Monday gives an empty list, which is
  // allowed here.
  const toggle = (day: string) => setDays(days.includes(day) ? days.filter((one) => one !== day) : [...days, day])
  return (
    <>
      <Group title="One of several">
        {['Maple Street', 'The little house by the lake with the red door and the garden'].map((name) => (
          <Row key={name} name={name} icon={House} picked={name === home} onPress={() => setHome(name)} />
        ))}
      </Group>
      <Group title="Several">
        {['Monday', 'Tuesday'].map((day) => (
          <Row key={day} name={day} picked={days.includes(day)} several onPress={() => toggle(day)} />
        ))}
      </Group>
    </>
  )
}

function ButtonExamples() {
  const [busy, setBusy] = useState(false)
  // While `busy` is true the button shows its spinner and ignores presses, so a second save can't
  // start during these 1.5 seconds.
  const save = async () => {
    setBusy(true)
    await wait(1500)
    setBusy(false)
  }
  // Only asks: the answer isn't read, so confirming deletes nothing.
  const remove = () =>
    DialogUtil.createNormalDialog({
      title: 'Delete Nursery?',
      desc: 'Its three devices stay in the home, without a room.',
      cancelText: 'Cancel',
      confirmText: 'Delete',
      isDanger: true,
    })
  // The second button is idle, not disabled: it is grey, but its `onPress` still runs and says
  // what is missing.
  return (
    <View style={{ gap: VerticalSize(20) }}>
      <MainButton name="Save" busy={busy} onPress={save} />
      <MainButton name="Something is missing" isIdle onPress={() => ToastUtil.showToast('Give it a name first')} />
      <QuietButton name="Try it" onPress={nothing} />
      <AddButton name="Add a room" onPress={nothing} />
      <DangerButton name="Delete Nursery" onPress={remove} />
    </View>
  )
}

/** The gallery page of what most pages are made of: texts, groups, rows and buttons. */
export default function Gallery() {
  return (
    <View style={{ gap: VerticalSize(36) }}>
      <TextRoles />
      <Group title="Rows that lead on">
        <Row name="Name" value="Desk lamp" onPress={nothing} />
        <Row name="Firmware" value="3.5.0" />
        <Row
          name="A name as long as names in some languages are"
          value="And a value that is too long"
          onPress={nothing}
        />
        <Row name="Forget this device" danger onPress={nothing} />
      </Group>
      <SwitchExamples />
      <ChoiceExamples />
      <ButtonExamples />
    </View>
  )
}
