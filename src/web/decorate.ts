/* Applies decorators such as `@observable`, which browsers don't support yet. scripts/decorators.ts adds the calls. */

/** What a decorator returns: the new method, or new functions for an accessor. */
type Change = ((...values: any[]) => unknown) | { get?: () => unknown; set?: (value: unknown) => void; init?: Work }
/** Sets up a new object, or makes a field's first value. */
type Work = (this: object, value?: unknown) => unknown
type Decorator = (target: unknown, context: object) => Change | undefined

/** How an `accessor` gets its first value in a new object. */
interface Field {
  values: WeakMap<object, unknown>
  init?: Work | undefined
  /** What decorators do with the new object once this field is set. */
  after: Work[]
}
const isDecorator = (part: string | Decorator): part is Decorator => typeof part === 'function'

/**
 * Applies decorators to a class. Each is followed by the names of its members: `decorate(Lamp, observable, 'hue', 'white',
 * computed, 'isOn')`. The class calls the returned function for every new object: first with the object alone, then for each
 * accessor with its number and first value.
 */
export function decorate({ prototype }: { prototype: object }, ...parts: readonly (string | Decorator)[]) {
  const begin: Work[] = []
  const fields: Field[] = []
  let decorator: Decorator
  for (const name of parts)
    if (isDecorator(name)) decorator = name
    else {
      const own = Object.getOwnPropertyDescriptor(prototype, name)
      const kind = !own ? 'accessor' : own.get ? 'getter' : 'method'
      const after: Work[] = own ? begin : []
      const context = {
        kind,
        name,
        static: false,
        private: false,
        addInitializer: (work: Work) => after.push(work),
      }
      if (own) {
        const key = own.get ? 'get' : 'value'
        Object.defineProperty(prototype, name, { ...own, [key]: decorator!(own[key], context) ?? own[key] })
        continue
      }
      const values = new WeakMap<object, unknown>()
      const plain = {
        get(this: object) {
          return values.get(this)
        },
        set(this: object, value: unknown) {
          values.set(this, value)
        },
      }
      const { get = plain.get, set = plain.set, init } = (decorator!(plain, context) ?? {}) as Exclude<Change, Function>
      Object.defineProperty(prototype, name, { configurable: true, get, set })
      fields.push({ values, init, after })
    }
  return (object: object, number?: number, value?: unknown): void => {
    const field = fields[number!]
    if (field) field.values.set(object, field.init ? field.init.call(object, value) : value)
    for (const work of field?.after ?? begin) work.call(object)
  }
}

/** What a field's decorator returns: a function that turns the field's first value into the one that is kept. */
type Begin<T> = (this: object, value: T) => T
/** Applies a decorator to a plain field, such as `@action press = () => …`. */
export const decorateField = <T>(
  decorator: (target: undefined, context: object) => Begin<T>,
  name: string,
  object: object,
  value: T,
): T => decorator(undefined, { kind: 'field', name, static: false, private: false }).call(object, value)
