/*
 * Lists the events as rows of which at most one is marked, matched by `serverStr`; a press moves
 * the mark and hands the whole event to the caller.
 */
import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import type { CameraEvent } from './states'

interface Props {
  rows: readonly CameraEvent[]
  /** The saved choice. */
  trigger?: { expression?: string } | null
  callBack?(row: CameraEvent): void
}

/** Asks at which event of a sensor the camera records. */
export function SensorTriggerComponent({ rows, trigger, callBack }: Props) {
  // Read only on mount: a later change of `trigger` doesn't move the mark. Without a saved choice
  // no row is marked.
  const [currentServerStr, choose] = useState(trigger?.expression)
  const press = (row: CameraEvent) => {
    choose(row.serverStr)
    callBack?.(row)
  }
  return (
    <Group>
      {rows.map((row) => (
        <Row
          key={row.serverStr}
          name={I18n.t(row.desc)}
          picked={row.serverStr === currentServerStr}
          onPress={() => press(row)}
        />
      ))}
    </Group>
  )
}
