import { action, computed, observable, observableRef } from 'mobx'

/** Rows one below the other in an order that a finger or the keyboard changes. Knows no views. */
export class SortableRows {
  @observableRef accessor keys: readonly string[]
  @observable accessor lifted: string | undefined
  @observableRef private accessor heights: ReadonlyMap<string, number> = new Map()
  private before: readonly string[] = []

  /** `rowHeight` holds for every row that hasn't been measured. */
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

  /** Takes the owner's rows. Rows that come or go while one is lifted leave the new order of the others alone. */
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

  /** The lifted row passes a neighbour once it covers half of it. */
  carryTo(top: number): void {
    const others = this.keys.filter((key) => key !== this.lifted)
    let middle = 0
    const place = others.findIndex((key) => {
      const height = this.heightOf(key)
      middle += height
      return middle - height / 2 >= top
    })
    this.place(place < 0 ? others.length : place)
  }

  step(by: number): void {
    if (this.lifted) this.place(this.keys.indexOf(this.lifted) + by)
  }

  @action private place(index: number): void {
    const { lifted } = this
    if (!lifted || index < 0 || index >= this.keys.length || this.keys[index] === lifted) return
    const others = this.keys.filter((key) => key !== lifted)
    this.keys = [...others.slice(0, index), lifted, ...others.slice(index)]
  }

  /** Ends the move; answers whether the order is another one now. */
  @action drop(): boolean {
    const moved = !!this.lifted && this.keys.some((key, index) => key !== this.before[index])
    this.lifted = undefined
    return moved
  }

  @action cancel(): void {
    if (this.lifted) this.keys = this.before
    this.lifted = undefined
  }
}
