import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { I18n } from '../../../core/texts/I18n'

/** Milliseconds in which a thing slides into its new place. */
export const duration = 200

/** How far things slide. Browsers cut rows at their edges, so that only the last bit of the way can be shown. */
const lastBit = 14

/** Props of `Moving`, which slides a thing into its new place. */
export interface MovingProps {
  id: string
  index: number
  columns: number
  places: Places
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Remembers where each thing stood before the last change of the list. */
export class Places {
  private before = new Map<string, number>()
  private now = new Map<string, number>()
  private changedAt = 0

  /** Notes the present order of the list. Call it at each render. */
  remember(ids: readonly string[]): void {
    if (ids.length === this.now.size && ids.every((id, index) => this.now.get(id) === index)) return
    this.before = this.now
    this.now = new Map(ids.map((id, index) => [id, index]))
    this.changedAt = Date.now()
  }
  /** The offset from which a thing slides into its new place. Undefined unless the list has just changed. */
  findOffset({
    id,
    index,
    columns,
  }: Pick<MovingProps, 'id' | 'index' | 'columns'>): { x: number; y: number } | undefined {
    const isFresh = this.before.size > 0 && Date.now() - this.changedAt < duration
    const from = this.before.get(id) ?? index
    if (!isFresh || (from === index && this.before.has(id))) return undefined
    const side = Math.sign((from % columns) - (index % columns)) * (I18n.isRTL() ? -1 : 1)
    const height = Math.sign(Math.floor(from / columns) - Math.floor(index / columns))
    return { x: side * lastBit, y: height * lastBit }
  }
}
