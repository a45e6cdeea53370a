import { _isComputingDerivation, compareStructural, createAtom, type IAtom } from 'mobx'
import { isRecord } from '../../core/util/outside'

/** Whether both are lists or plain records with the same content. Objects of a class only equal themselves. */
const isRepeated = (value: unknown, before: unknown): boolean =>
  (Array.isArray(value) || (isRecord(value) && Object.getPrototypeOf(value) === Object.prototype)) &&
  compareStructural(value, before)

/**
 * A base class whose fields are observable, but cost nothing until they are observed: a home may have a thousand
 * things, of which a screen shows a dozen.
 */
export function withWatchedFields<Fields extends object>(defaults: Fields): new () => Fields {
  class Watched {
    readonly #values: Fields = { ...defaults }
    readonly #atoms: Partial<Record<keyof Fields, IAtom>> = {}

    static {
      for (const key of Object.keys(defaults) as (keyof Fields & string)[])
        Object.defineProperty(Watched.prototype, key, {
          get(this: Watched) {
            if (_isComputingDerivation()) (this.#atoms[key] ??= createAtom(key)).reportObserved()
            return this.#values[key]
          },
          set(this: Watched, value: Fields[typeof key]) {
            const before = this.#values[key]
            if (before === value) return
            this.#values[key] = value
            const atom = this.#atoms[key]
            if (atom && !isRepeated(value, before)) atom.reportChanged()
          },
        })
    }
  }
  return Watched as new () => Fields
}
