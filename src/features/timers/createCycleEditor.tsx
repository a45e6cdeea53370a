import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import type { Thing } from '../../things/model/Thing'
import type { DurationTimer } from '../../things/timers/DurationTimer'
import { DurationType, OperationType } from '../../things/timers/timerTypes'
import { DangerButton } from '../../ui/page/Buttons'
import { Page, usePageHeader } from '../../ui/page/Page'
import { mayChangeTimers } from './actions'
import { CycleDraft } from './CycleDraft'
import { AlternateGroup, CycleKind, CycleOptions, RepeatGroups } from './CycleRows'
import { ReadOnlyCycle } from './cycles'
import { GoneTimer, useHasOtherWork } from './parts'

/** The differences between the two editors of cycles. */
export interface CycleVariant<P> {
  /** Reads the params of the route. */
  open(params: P): { thing: Thing; timer?: DurationTimer; title?: string; restOutlets?: readonly number[] }
  /** The device type may have a page of its own for the action. */
  hasOwnOperations: boolean
  /** Supports devices with more channels than their type, which they name in the operation. */
  hasOtherChannels: boolean
}
/** What the page was opened with. */
type Opened = ReturnType<CycleVariant<never>['open']>
interface EditorProps extends Opened, Pick<ScreenProps, 'navigation'> {
  variant: Omit<CycleVariant<never>, 'open'>
}

/** The editor itself. After "Save" it shows the other cycle if another phone has added one for the same channel. */
const Editor = observer(function Editor({ navigation, variant, thing, timer, title = '', ...opened }: EditorProps) {
  const { restOutlets = thing.timerData.getRestOutlet() } = opened
  const [draft, setDraft] = useState(() => new CycleDraft(thing, { timer, outlet: timer ? undefined : restOutlets[0] }))
  const save = async () => {
    await draft.save(navigation)
    const other = draft.findOther()
    if (other) setDraft(new CycleDraft(thing, { timer: other }))
  }
  const { timerTemplate } = draft.timer
  const rows = { draft, navigation }
  const hasOtherWork = useHasOtherWork(thing)
  const isGone = draft.isGone || hasOtherWork
  const action = isGone ? undefined : I18n.t('SAVE')
  usePageHeader(navigation, { title, action, onAction: save, isChanged: !isGone && draft.isChanged })
  if (isGone) return <GoneTimer navigation={navigation} title={hasOtherWork ? 'TIMER_OTHER_WORK' : undefined} />
  return (
    <Page
      key={draft.timer.mId}
      bottom={
        draft.isEdit &&
        mayChangeTimers(thing, OperationType.Delete) && (
          <DangerButton name={I18n.t('delete')} onPress={() => draft.delete(navigation)} />
        )
      }
    >
      <CycleKind draft={draft} />
      {draft.kind === DurationType.Repeat ? (
        <RepeatGroups
          {...rows}
          ownPage={variant.hasOwnOperations ? timerTemplate.CustomOperationListScreen : undefined}
        />
      ) : (
        <AlternateGroup {...rows} />
      )}
      <CycleOptions
        {...rows}
        restOutlets={restOutlets}
        hasOther={variant.hasOtherChannels && timerTemplate.otherChannelSize !== undefined}
      />
    </Page>
  )
})

/** Makes a page that edits one cycle of a device. Guests without the right can only read it. */
export function createCycleEditor<P>({ open, ...variant }: CycleVariant<P>) {
  return function CycleEditor({ navigation, route }: Omit<ScreenProps, 'route'> & { route: { params: P } }) {
    const [{ title = I18n.t('CYCLE_TIME'), ...opened }] = useState(() => open(route.params))
    const { thing, timer } = opened
    return mayChangeTimers(thing, timer ? OperationType.Edit : OperationType.Add) ? (
      <Editor {...opened} title={title} navigation={navigation} variant={variant} />
    ) : (
      <ReadOnlyCycle thing={thing} timer={timer} title={title} navigation={navigation} />
    )
  }
}
