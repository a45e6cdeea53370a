import { action, computed, observable, observableRef } from 'mobx'

/** The order of rows while the user moves one of them, and where each row begins. */
export class SortableRows {
  @observableRef accessor keys: readonly string[]
  @observable accessor lifted: string | undefined
  @observableRef private accessor heights: ReadonlyMap<string, number> = new Map()
  /** The order before the move. */
  private before: readonly string[] = []

  /** `rowHeight` is used for rows that haven't been measured. */
  constructor(
    keys: readonly string[],
    readonly rowHeight: number,
  ) {
    this.keys = keys
  }

  heightOf = (key = ''): number => this.heights.get(key) ?? this.rowHeight

  /** Where each row begins; the last entry is the end of the list. */
  @computed get tops(): ReadonlyMap<string | undefined, number> {
    const tops = new Map<string | undefined, number>()
    let top = 0
    for (const key of this.keys) {
      tops.set(key, top)
      top += this.heightOf(key)
    }
    return tops.set(undefined, top)
  }

  @action measure(key: string, height: number): void {
    if (height && height !== this.heightOf(key)) this.heights = new Map(this.heights).set(key, height)
  }

  /** Sets the rows. If some come or go while one is lifted, the others keep their new order. */
  @action show(keys: readonly string[]): void {
    if (!this.lifted) this.keys = keys
    else {
      const wanted = new Set(keys)
      const known = new Set(this.keys)
      this.keys = [...this.keys.filter((key) => wanted.has(key)), ...keys.filter((key) => !known.has(key))]
      if (!wanted.has(this.lifted)) this.lifted = undefined
    }
  }

  @action lift(key: string): void {
    this.lifted = key
    this.before = this.keys
  }

  /** Moves the lifted row to this height. It passes a neighbour once it covers half of it. */
  carryTo(top: number): void {
    const others = this.keys.filter((key) => key !== this.lifted)
    let middle = 0
    const place = others.findIndex((key) => {
      const height = this.heightOf(key)
      middle += height
      return middle - height / 2 >= top
    })
    this.moveLiftedTo(place < 0 ? others.length : place)
  }

  /** Moves the lifted row by this many places. */
  step(by: number): void {
    if (this.lifted) this.moveLiftedTo(this.keys.indexOf(this.lifted) + by)
  }

  @action private moveLiftedTo(index: number): void {
    const { lifted } = this
    if (!lifted || index < 0 || index >= this.keys.length || this.keys[index] === lifted) return
    const others = this.keys.filter((key) => key !== lifted)
    this.keys = [...others.slice(0, index), lifted, ...others.slice(index)]
  }

  /** Ends the move. Returns whether the order has changed. */
  @action drop(): boolean {
    const moved = !!this.lifted && this.keys.some((key, index) => key !== this.before[index])
    this.lifted = undefined
    return moved
  }

  /** Ends the move and restores the old order. */
  @action cancel(): void {
    if (this.lifted) this.keys = this.before
    this.lifted = undefined
  }
}
