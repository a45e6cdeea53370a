import { observer } from 'mobx-react-lite'
import { type ComponentType, useState } from 'react'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { toText } from '../../core/util/outside'
import { PhoneModule } from '../../native/services'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { Copy } from '../../ui/icons'
import { chooseInSheet } from '../../ui/lists/openSheet'
import { Row } from '../../ui/page/Row'
import { QXText } from '../../ui/text/QXText'
import { toast } from '../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { settingOf } from '../changes/ofThing'
import type { Stored } from '../changes/stored'
import type { Thing } from '../model/Thing'
import type { Params, SettingTemplate } from '../templates/template'
import { quietOptions, type SendOptions, sendSetting } from './sendSetting'
import type { SettingItem, SettingRowProps } from './SettingItem'

// The usual kinds of setting rows. Each function returns the part of a `SettingItem` that renders the row.

/** The part of a `SettingItem` that renders the row. */
type Form = Pick<SettingItem, 'Row' | 'route'>
/** Reads a value from a device. */
type Read<T> = (thing: Thing) => T
/** Makes the row from a component, which then follows the device's state. */
const createRow = (Component: ComponentType<SettingRowProps>): Form => ({ Row: observer(Component as never) })

/** Creates a condition for `when`: the device has reported this param. Groups don't have these rows. */
export const hasReported =
  (key: string): Read<boolean> =>
  ({ protocol, groupThing }) =>
    protocol.getReported(key) !== undefined && !groupThing
/** Creates a condition for `when`: the device's type has this flag. */
export const has =
  (flag: keyof SettingTemplate): Read<boolean> =>
  ({ template, groupThing }) =>
    Boolean(template.settingTemplate[flag]) && !groupThing

interface OpenOptions {
  /** The setting as it is now. */
  value?: Read<string | undefined>
  /** Further params for the page. */
  params?: Read<object>
}
/** A row that opens a page. */
export const opens = (route: string, { value, params }: OpenOptions = {}): Form => ({
  route,
  ...createRow(({ name, thing, navigation }) => (
    <Row
      name={name}
      value={toText(value?.(thing))}
      onPress={() => navigation.push(route, { thing, ...params?.(thing) })}
    />
  )),
})

/** A row that only shows a value. */
export const shows = (value: Read<string | undefined>): Form =>
  createRow(({ name, thing }) => <Row name={name} value={toText(value(thing))} />)

/** A value that the user may need elsewhere; a press copies it. */
export function CopyRow({ name, value }: { name: string; value: string }) {
  const styles = copyStyles.use()
  const [isCopied, setCopied] = useState(false)
  const color = isCopied ? styles.copied.color : styles.value.color
  const copy = () => {
    PhoneModule.setClipboard(value)
    setCopied(true)
    toast('COPY_SUCCESS')
  }
  const control = (
    <QXTouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={`${name}, ${value}`}
      hitSlop={14}
      timeOutInterval={-1}
      style={styles.touch}
      onPress={copy}
    >
      <QXText role="value" numberOfLines={1} style={[styles.value, { color }]}>
        {value}
      </QXText>
      <Copy size={HorizontalSize(30)} color={color as string} />
    </QXTouchableOpacity>
  )
  return <Row name={name} control={control} />
}
/** A row with a value that a press copies. */
export const copies = (value: Read<string>): Form =>
  createRow(({ name, thing }) => <CopyRow name={name} value={toText(value(thing))} />)

interface SwitchOptions extends SendOptions {
  isOn: Read<boolean>
  toParams(next: boolean, thing: Thing): Params
  description?: TextKey
}
/** A switch for a feature; it changes when the device has accepted. */
export const switches = ({ isOn, toParams, description, ...options }: SwitchOptions): Form =>
  createRow(({ name, thing }) => (
    <Row
      name={name}
      description={description && I18n.t(description)}
      on={isOn(thing)}
      onToggle={(next) => sendSetting(thing, toParams(next, thing), { ...quietOptions, ...options })}
    />
  ))

/** A part of a record that has a switch. */
interface Part<T> {
  isOn(record: T): boolean
  /** Returns the record with this part switched on or off. */
  turn(record: NonNullable<T>, next: boolean): NonNullable<T>
  description?: TextKey
}
const renderPart = <T,>(name: string, record: Stored<T>, { isOn, turn, description }: Part<T>) => (
  <Row
    name={name}
    description={description && I18n.t(description)}
    on={isOn(record.getKnown())}
    onToggle={(next) => record.change((fresh) => turn(fresh, next))}
  />
)
/**
 * A switch for one part of a record that is written whole, such as `paramsOf(thing, …)`. Other phones' changes to the
 * record stay.
 */
export const turnsPart = <T,>({ of, ...part }: Part<T> & { of: Read<Stored<T>> }): Form =>
  createRow(({ name, thing }) => renderPart(name, of(thing), part))

const readNotice = (value: unknown): number => Number(value === 1)
/** Turns a kind of push notice on or off; `notice` is the cloud's name for it. */
export const NoticeRow = observer(function NoticeRow(props: { name: string; thing: Thing; notice: string }) {
  const setting = settingOf(props.thing, props.notice, readNotice)
  return renderPart(props.name, setting, { isOn: Boolean, turn: (_, next) => Number(next) })
})
/** A `NoticeRow` as the row of a setting. */
export const notifies = (getNotice: Read<string>): Form =>
  createRow(({ name, thing }) => <NoticeRow {...{ name, thing }} notice={getNotice(thing)} />)

interface ChoiceOptions<T extends string | number> extends SendOptions {
  choices(thing: Thing): readonly { id: T; name: string; description?: string }[]
  picked: Read<T | undefined>
  toParams(id: T, thing: Thing): Params
}
/** A row that opens a sheet with a few values, and sends the chosen one at once. */
export const picks = <T extends string | number>(own: ChoiceOptions<T>): Form => {
  const { choices, picked, toParams, ...options } = own
  return createRow(({ name, thing }) => {
    const now = picked(thing)
    const choose = async () => {
      const id = await chooseInSheet({ title: name, choices: choices(thing), picked: now })
      // the marked one is sent, too: it may be a default that the device has never reported
      if (id !== undefined) await sendSetting(thing, toParams(id, thing), options)
    }
    const value = choices(thing).find(({ id }) => id === now)?.name
    return <Row name={name} value={value} onPress={() => void choose()} />
  })
}

interface QuestionOptions extends SendOptions {
  /** Asks whether to send the command; the text gets the device's name. */
  question: TextKey
  /** The text of the button that agrees. */
  verb: TextKey
  note?: TextKey
  toParams: Read<Params>
  danger?: boolean
}
/** A row that asks the user, then sends a command. */
export const confirms = ({ question, verb, note, toParams, danger, ...options }: QuestionOptions): Form =>
  createRow(({ name, thing }) => {
    const press = async () => {
      const isSure = await DialogUtil.askWarnDialog({
        title: I18n.t(question, { name: thing.name }),
        desc: note && I18n.t(note),
        cancelText: I18n.t('CANCEL'),
        confirmText: I18n.t(verb),
        isDanger: danger,
      })
      if (isSure) await sendSetting(thing, toParams(thing), options)
    }
    return <Row name={name} danger={danger} arrow={false} onPress={() => void press()} />
  })

const copyStyles = createStyles((colors) => ({
  touch: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: HorizontalSize(14) },
  value: { flexShrink: 1, color: colors.descColor },
  copied: { color: colors.actionSheetComfirmTextColor },
}))
