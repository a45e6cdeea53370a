import { _isComputingDerivation, createAtom, type IAtom } from 'mobx'

/**
 * A base class whose fields are observable, but cost nothing until somebody watches them: a home may have a thousand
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
            if (this.#values[key] === value) return
            this.#values[key] = value
            this.#atoms[key]?.reportChanged()
          },
        })
    }
  }
  return Watched as new () => Fields
}
