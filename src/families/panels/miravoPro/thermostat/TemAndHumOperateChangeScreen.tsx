/*
 * Edits the devices and channels that an existing thermostat switches. The choice on the page has
 * two layers: what is stored, read from the thermostat and its scenes, and the user's touches laid
 * over it. As they are kept apart, a change made elsewhere can appear without losing the touches,
 * and saving can read the stored layer afresh. Until the scenes and the whole home are there, a
 * loading or error state takes the place of the choice.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { freshness } from '../../../../things/model/freshness'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { requireWholeHome, wholeHome } from '../../../../things/model/wholeHome'
import { isSame } from '../../../../things/changes/mergeEdits'
import { Page } from '../../../../ui/page/Page'
import { EmptyState, ErrorState } from '../../../../ui/small/EmptyState'
import { Spinner } from '../../../../ui/small/Spinner'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { awaitOutcome } from './changes'
import {
  type ChosenChannels,
  createOperationValue,
  DeviceChoice,
  readChosen,
  type Touched,
  withTouched,
} from './DeviceChoice'
import { canRestore } from './ownPairs'
import { getThingTempControlItem } from './record'
import { getOperationValue, getTemostatSmartScene, scenesOf } from './scenePairs'
import { TempControlService } from './TempControlService'
import { useFreshScenes, useThermostat } from './useThermostat'

const Waiting = ({ hasFailed, onRetry }: { hasFailed: boolean; onRetry(): void }) =>
  hasFailed ? <ErrorState onRetry={onRetry} /> : <EmptyState title={I18n.t('LOADING')} picture={<Spinner />} />

/** Changes which devices and channels a thermostat switches. */
export default observer(function TemAndHumOperateChangeScreen(props: ScreenProps<'TemAndHumOperateChangeScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const { thermostat } = useThermostat(thing, route.params.detailInfo)
  useFreshScenes(thing)
  const { id } = thermostat
  // A failed refresh matters only while there is no list at all; otherwise the page goes on with
  // the list it has.
  const { list, hasFailed } = scenesOf(thing)
  // Holds only what the user has touched, under keys of device and channel such as "abc 1". Each
  // touch makes a new Map, since React redraws only for a new reference.
  const [touched, touch] = useState<Touched>(new Map())
  /** The stored choice, which another phone may have changed. */
  const read = (): ChosenChannels => {
    // Without the whole home the result is an empty map, which mustn't be taken for an empty
    // choice. isReady keeps it off the page, and save reads only after the home is there.
    const home = wholeHome()
    const { operations } = getThingTempControlItem(id, thing) ?? thermostat
    return home ? readChosen(home, operations, getOperationValue(id, scenesOf(thing).list ?? [])) : new Map()
  }
  /**
   * Whether the choice can be shown. It needs the whole home: otherwise, saving would remove devices that haven't
   * loaded yet.
   */
  const isReady = Boolean(list && wholeHome())
  const hasHomeFailed = !wholeHome() && freshness.isOld
  // Reads the scenes again in either case, but asks for the home only if that is what has failed.
  const tryAgain = () => {
    void getTemostatSmartScene(thing)
    if (hasHomeFailed) void freshness.tryAgain()
  }
  const known = read()
  const chosen = withTouched(known, touched)
  const save = async () => {
    // Fetches the scenes before the touches are applied, and calls read() again below, because
    // known dates from the last render. If a is stored, another phone adds b and c is turned on
    // here, then a, b and c are saved.
    await getTemostatSmartScene(thing)
    if (!(await requireWholeHome())) return undefined
    const next = withTouched(read(), touched)
    // An empty choice ends in a toast, and nothing is sent.
    if (!next.size) return toast('PLEASE_SELECT_DEVICE')
    return awaitOutcome(TempControlService.changeOperations(id, [...next.keys()], thing, createOperationValue(next)))
  }
  // Compared by content, as both maps may be new objects on each render.
  const isChanged = !isSame(Object.fromEntries(chosen), Object.fromEntries(known))
  /** The choice has to be saved again: a device has left the home, or the scenes that store the choice are gone. */
  const hasLost = isReady && (known.size < thermostat.operations.length || !canRestore(thermostat, list!))
  // canSave allows saving without a touch: if three operations are stored and read() finds two of
  // them, hasLost is true although isChanged is false.
  return (
    <Page
      navigation={navigation}
      title={I18n.t('ACTION_DEVICE')}
      draft={{ isChanged, canSave: hasLost, save }}
      scrolls={!isReady}
    >
      {isReady ? (
        <DeviceChoice
          panel={thing}
          chosen={chosen}
          onTouch={(device, outlet, isOn) => touch((latest) => new Map(latest).set(`${device} ${outlet}`, isOn))}
        />
      ) : (
        <Waiting hasFailed={(hasFailed && !list) || hasHomeFailed} onRetry={tryAgain} />
      )}
    </Page>
  )
})
