import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { openSheet } from '../../../ui/lists/openSheet'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Wheels } from '../../../ui/pickers/Wheels'
import { LtrView, ReadingView } from '../../../ui/small/LtrView'

/** One wheel of the sheet. */
interface Wheel {
  rows: readonly string[]
  /** The row that is chosen at first. */
  at: number
  /** What the wheel counts, such as “Hours”, for screen readers. */
  name?: string
  isRound?: boolean
  /** Compared with the other wheels; 1 by default. */
  width?: number
}
interface SheetProps {
  note?: string
  wheels: readonly Wheel[]
  /** The device has no value yet: the wheels' first position counts even if the user doesn't turn them. */
  isNew?: boolean
  /** They begin with a time of day, which reads from the left in every language. */
  isClock?: boolean
  /**
   * Gets the row of each wheel that the user has turned, and nothing for the others: another phone may have changed those.
   * True when the device has accepted; until then the sheet stays open.
   */
  submit(rows: readonly (number | undefined)[]): Promise<boolean> | boolean
}

/** The content of the sheet with wheels, for pages that open their own sheet. */
export function WheelSheet({ note, wheels, isNew, isClock, submit, close }: SheetProps & { close(): void }) {
  const [rows, setRows] = useState(() => wheels.map(({ at }) => at))
  const [busy, setBusy] = useState(false)
  const turned = rows.map((row, index) => (isNew || row !== wheels[index]!.at ? row : undefined))
  const Frame = isClock ? LtrView : ReadingView
  const confirm = async () => {
    if (turned.every((row) => row === undefined)) return close()
    setBusy(true)
    const isDone = await submit(turned)
    if (isDone) close()
    else setBusy(false)
  }
  return (
    <>
      <Group note={note}>
        <Frame>
          <Wheels
            list={wheels.map((wheel) => wheel.rows)}
            value={rows}
            isRound={wheels.map(({ isRound = false }) => isRound)}
            proportion={wheels.map(({ width = 1 }) => width)}
            names={wheels.map(({ name = '' }) => name)}
            onChange={(column, row) => setRows((latest) => latest.map((one, index) => (index === column ? row : one)))}
          />
        </Frame>
      </Group>
      <MainButton name={I18n.t('CONFIRM')} busy={busy} onPress={() => void confirm()} />
    </>
  )
}

/** Opens a sheet with wheels for a value of the device. */
export const openWheels = ({ title, ...sheet }: SheetProps & { title: string }): void =>
  openSheet({ title }, (close) => <WheelSheet {...sheet} close={close} />)

/** The row with the nearest value; the first row if the value is unknown. */
export function findNearest(values: readonly number[], value: number | undefined): number {
  const distances = values.map((one) => Math.abs(one - (value ?? values[0]!)))
  return distances.indexOf(Math.min(...distances))
}
