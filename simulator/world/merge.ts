import type { Params } from './types'

const isOutletList = (value: unknown): value is { outlet: number }[] =>
  Array.isArray(value) && value.length > 0 && value.every((entry) => typeof entry?.outlet === 'number')

/** Returns a state with these params. They may have only some of the channels; the others stay as they are. */
export function mergeState(state: Params, params: Params): Params {
  const next = { ...state }
  for (const [key, value] of Object.entries(params)) {
    const old = next[key]
    next[key] =
      isOutletList(value) && isOutletList(old)
        ? old
            .map((entry) => ({ ...entry, ...value.find(({ outlet }) => outlet === entry.outlet) }))
            .concat(value.filter(({ outlet }) => !old.some((entry) => entry.outlet === outlet)))
        : value
  }
  return next
}
