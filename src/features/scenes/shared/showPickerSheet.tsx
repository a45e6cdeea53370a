import { I18n } from '../../../core/texts/I18n'
import { openSheet } from '../../../ui/lists/openSheet'
import { MainButton } from '../../../ui/page/Buttons'
import { WheelPicker } from '../../../ui/pickers/WheelPicker'

interface PickerRow<Id> {
  id: Id
  text: string
}
interface PickerSheet<Id> {
  title: string
  /** One list of rows for each column. */
  datas: readonly (readonly PickerRow<Id>[])[]
  /** The row that each column begins with; the first one if it isn't there. */
  defaultSelectedArr: readonly Id[]
  /** Told at each turn. */
  onValueChange?(selected: Id[]): void
  onClose?(selected: Id[]): void
}

/** Wheels over the page that wants a value; what they show when they are left is chosen. */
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
    if (turned < 0) return // the wheels tell once what they show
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
