import { useMemo } from 'react'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { useLoaded } from '../../../../ui/page/useLoaded'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { type Candidate, listCandidates, readOtherHomes, readSupported, sortForPanel } from './candidates'
import type { Kind, Shown } from './content'
import { loadNames } from './items'

/**
 * Everything that can be put on a page. The current home is listed at once; other homes follow when they have loaded.
 * Until then, entries of the page that haven't been found are shown at the end. For observers.
 */
export function useCandidates(panel: Thing, kind: Kind, items: readonly Shown[]) {
  const ofDevices = kind === 'device'
  const key = `${panel.deviceid} ${kind}`
  const near = useLoaded(key, () => {
    const loading = Promise.all([ofDevices ? readSupported(panel) : [], loadNames[kind](panel)])
    void LoadingUtil.during(loading)
    return loading.then(([supported]) => supported)
  })
  const others = useLoaded(`${key} elsewhere`, async () => (ofDevices ? readOtherHomes() : []))
  const { thingsList, isKnownWhole } = ThingsStore
  const found = useMemo(() => {
    const { value: supported } = near
    if (!supported) return undefined
    const here = listCandidates[kind](panel)
    return ofDevices ? [here, ...(others.value ?? [])].flatMap((home) => sortForPanel(panel, home, supported)) : here
    // oxlint-disable-next-line react/exhaustive-deps -- a reload of the home makes a new list, a report doesn't
  }, [key, near.value, others.value, thingsList])

  const known = new Set(found?.map(({ id }) => id))
  const missing = items
    .filter(({ id }) => !known.has(id))
    .map((item): Candidate => ({ ...item, type: kind, index: 0, home: '' }))
  const hasAll = Boolean(others.value) && (isKnownWhole || !ofDevices)
  return {
    /** Entries that are gone or only lent to the user come first, so that the user can remove them from the page. */
    all: found && (hasAll ? [...missing, ...found] : [...found, ...missing]),
    /** Whether this entry hasn't been found while other homes are loading. It can't be changed yet. */
    isAwaited: ({ id }: Candidate): boolean => !hasAll && !known.has(id),
    hasAll,
    hasFailed: near.hasFailed,
    retry: near.retry,
    /** The other homes couldn't be loaded. */
    lacksOthers: others.hasFailed,
    retryOthers: others.retry,
  }
}
