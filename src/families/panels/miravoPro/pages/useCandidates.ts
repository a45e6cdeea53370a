import { useMemo } from 'react'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { useLoaded } from '../../../../ui/page/useLoaded'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { type Candidate, listCandidates, readOtherHomes, readSupported, sortForPanel } from './candidates'
import type { Kind, Shown } from './content'
import { loadNames } from './items'

/**
 * What can stand on a page, for observers. The home on screen is there at once, the others join it below: they may be
 * large. Until then, entries of the page that aren't found yet are shown at the end.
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
    /** What has left all homes comes first, so that it can be taken off the page. */
    all: found && (hasAll ? [...missing, ...found] : [...found, ...missing]),
    /** Not everything has loaded yet: a press might change more than the user sees. */
    isAwaited: ({ id }: Candidate): boolean => !hasAll && !known.has(id),
    hasAll,
    hasFailed: near.hasFailed,
    retry: near.retry,
    lacksOthers: others.hasFailed,
    retryOthers: others.retry,
  }
}
