/*
 * Fetches the accessories nearby from the phone and adds the chosen ones to the home given in the
 * route. `ticked` holds the user's choice and `outcomes` what has become of each try, both by
 * accessory id. The header action and a row's retry both go through `add`, which queues them on
 * `last` so that the phone gets one call at a time. `isHere` stops the work still waiting once the
 * page is left.
 */
import { useCallback, useEffect, useRef, useState } from 'react'
import { nameFailure } from '../../../../connectivity/http/failure'
import { LogUtil } from '../../../../core/log/LogUtil'
import type { ScreenProps } from '../../../../core/module'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { HomeKitManager } from '../../../../native/sharing'
import { Plug } from '../../../../ui/icons'
import { Page, usePageHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { RowList } from '../../../../ui/page/RowList'
import { EmptyState, ErrorState } from '../../../../ui/small/EmptyState'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { Spinner } from '../../../../ui/small/Spinner'

/** The ids by which HomeKit recognises this maker's accessories. */
export const RFL_SERVICE_TYPE = 'D57034D8-3736-11E8-B467-0ED5F89F718B'
export const RFL_CHARACTERISTIC_TYPE = 'D57039E2-3736-11E8-B467-0ED5F89F718B'

type Accessory = Awaited<ReturnType<typeof HomeKitManager.getAccessories>>[number]
/**
 * An accessory without an outcome hasn't been tried. `busy` covers the wait in the queue as well
 * as the call itself.
 */
type Outcome = 'busy' | 'added' | 'failed'
const outcomeTexts: Partial<Record<Outcome, TextKey>> = { added: 'HOMEKIT_ADDED', failed: 'HOMEKIT_NOT_ADDED' }

/** Lists the accessories nearby that are in no home yet, and adds the ticked ones, one after the other. */
export default function HomeKitAddDeviceScreen({ navigation, route }: ScreenProps<'HomeKitAddDeviceScreen'>) {
  const { home } = route.params
  // Undefined while the phone is searching, which shows the spinner; an empty list means that it
  // found nothing.
  const [accessories, setAccessories] = useState<Accessory[] | 'failed'>()
  const [ticked, setTicked] = useState<ReadonlySet<string>>(new Set())
  const [outcomes, setOutcomes] = useState<Readonly<Record<string, Outcome>>>({})
  const load = useCallback(() => {
    HomeKitManager.getAccessories(RFL_SERVICE_TYPE, RFL_CHARACTERISTIC_TYPE).then(setAccessories, (error: unknown) => {
      LogUtil.warn('HomeKitAddDeviceScreen ', nameFailure(error))
      setAccessories('failed')
    })
  }, [])
  const isHere = useRef(true)
  useEffect(() => {
    // Set again here because React may run the cleanup and then the effect once more on the same
    // component, as it does in strict mode; the flag would otherwise stay false.
    isHere.current = true
    load()
    return () => void (isHere.current = false)
  }, [load])
  const lookAgain = () => {
    // Brings the spinner back for the new search. Ticks and outcomes stay, as they go by id and
    // not by place in the list.
    setAccessories(undefined)
    load()
  }

  /** The phone takes one device at a time: one that is tried again waits for the others. */
  const last = useRef<Promise<void>>(Promise.resolve())
  const add = (id: string): Promise<void> => {
    // Builds on the newest outcomes. Those of the render that made this function may be out of
    // date when the call ends, and would wipe out the results of other accessories.
    const setOutcome = (outcome: Outcome) => setOutcomes((now) => ({ ...now, [id]: outcome }))
    const join = async () => {
      // Checked when its turn comes and not when it is queued: leaving the page drops what is
      // waiting, while a call already made runs to its end.
      if (!isHere.current) return
      try {
        await HomeKitManager.addAccessory(home.id, id)
        setOutcome('added')
      } catch (error) {
        // Nothing is thrown on, so the promise in `last` is fulfilled even after a failure and the
        // next accessory still gets its turn.
        LogUtil.warn('HomeKitAddDeviceScreen ', 'add ', nameFailure(error))
        setOutcome('failed')
      }
    }
    // Set before the wait, so the row loses its press at once and can't be queued twice by
    // tapping.
    setOutcome('busy')
    // If A is being added when B is tried again, B is chained to A's promise and becomes the new
    // end of the queue.
    return (last.current = last.current.then(join))
  }
  const isMissing = (id: string) => outcomes[id] !== 'added'
  // Ticks stay after an accessory is added, so those are sorted out here: with a, b and c ticked,
  // a added and b failed, b and c remain.
  const waiting = [...ticked].filter(isMissing)
  const addAll = async () => {
    if (!waiting.length) return toast('SELECT_A_DEVICE')
    // Accessories that were busy at the press are in the queue already. Each other one is queued,
    // and marked busy, only when the one before it is done.
    for (const id of waiting) if (isHere.current && outcomes[id] !== 'busy') await add(id)
  }
  // False or undefined while loading, after a failure, and once each accessory listed has been
  // added; the header then has no "add".
  const hasSome = accessories !== 'failed' && accessories?.some(({ id }) => isMissing(id))
  const action = hasSome ? I18n.t('ADD') : undefined
  usePageHeader(navigation, { title: home.name, action, onAction: addAll, isPale: !waiting.length })
  const toggle = (id: string) => {
    const next = new Set(ticked)
    // `delete` gives false when the id wasn't ticked, and only then is it added. The change is
    // made to a copy, since React ignores a state that is the same object as before.
    if (!next.delete(id)) next.add(id)
    setTicked(next)
  }

  if (!accessories)
    return (
      <Page>
        <Spinner />
      </Page>
    )
  if (accessories === 'failed')
    return (
      <Page>
        <ErrorState onRetry={lookAgain} />
      </Page>
    )
  if (!accessories.length)
    return (
      <Page>
        <EmptyState
          drawing="nothingFound"
          title={I18n.t('HOMEKIT_NO_ACCESSORIES')}
          desc={I18n.t('HOMEKIT_NO_ACCESSORIES_DESC')}
          buttonText={I18n.t('RETRY')}
          onPress={lookAgain}
        />
      </Page>
    )
  return (
    <Page scrolls={false}>
      <RowList
        data={accessories}
        getKey={({ id }) => id}
        renderRow={({ id, name }) => {
          const outcome = outcomes[id]
          const outcomeText = outcome && outcomeTexts[outcome]
          const row = { icon: Plug, name, description: outcomeText && I18n.t(outcomeText), busy: outcome === 'busy' }
          // Tries this accessory alone, without regard to the ticks on the others.
          if (outcome === 'failed')
            return <Row {...row} value={I18n.t('RETRY')} arrow={false} onPress={() => void add(id)} />
          // Only `busy` and `added` get here. The row has no `onPress`, so it can't be ticked or
          // added again.
          if (outcome) return <Row {...row} control={outcome === 'busy' && <Spinner />} />
          return <Row {...row} picked={ticked.has(id)} several onPress={() => toggle(id)} />
        }}
        extraData={[ticked, outcomes]}
      />
    </Page>
  )
}
