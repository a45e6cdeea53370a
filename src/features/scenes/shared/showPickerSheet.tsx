import { I18n } from '../../../core/texts/I18n'
import { openSheet } from '../../../ui/lists/openSheet'
import { MainButton } from '../../../ui/page/Buttons'
import { WheelPicker } from '../../../ui/pickers/WheelPicker'

interface PickerRow<Id> {
  id: Id
  text: string
}
/** What a sheet with wheels shows, and its callbacks. */
interface PickerSheet<Id> {
  title: string
  /** One list of rows for each column. */
  datas: readonly (readonly PickerRow<Id>[])[]
  /** The id that each column begins with. If it isn't in the column, the first row. */
  defaultSelectedArr: readonly Id[]
  /** Called at each turn of a wheel. */
  onValueChange?(selected: Id[]): void
  onClose?(selected: Id[]): void
}

/** Opens a sheet with wheels. The rows that they show when it is closed are the user's choice. */
export function showPickerSheet<Id extends string | number>(props: PickerSheet<Id>): void {
  const { title, datas, defaultSelectedArr, onValueChange, onClose } = props
  let selected = [...defaultSelectedArr]
  const begin = datas.map((rows, column) =>
    Math.max(
      rows.findIndex(({ id }) => id === defaultSelectedArr[column]),
      0,
    ),
  )
  let shown = begin
  const turn = (rows: readonly number[]) => {
    const turned = rows.findIndex((row, column) => row !== shown[column])
    shown = [...rows]
    if (turned < 0) return // wheels also report once when they are drawn
    selected = selected.map((id, column) => (column === turned ? datas[column]![rows[column]!]!.id : id))
    onValueChange?.(selected)
  }
  openSheet({ title, onClosed: () => onClose?.(selected) }, (close) => (
    <>
      <WheelPicker list={datas.map((rows) => rows.map(({ text }) => text))} value={begin} onChange={turn} />
      <MainButton name={I18n.t('CONFIRM')} onPress={close} />
    </>
  ))
}
