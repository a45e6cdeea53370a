import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize, VerticalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { writeList } from '../../../../core/util/words'
import { isSame } from '../../../../things/changes/mergeEdits'
import { nameHome } from '../../../../things/model/HomeStore'
import type { Thing } from '../../../../things/model/Thing'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { TriangleAlert } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { RowList } from '../../../../ui/page/RowList'
import { QXTextInput } from '../../../../ui/rows/QXTextInput'
import { EmptyState, ErrorState } from '../../../../ui/small/EmptyState'
import { Spinner } from '../../../../ui/small/Spinner'
import { QXText } from '../../../../ui/text/QXText'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { relationOf } from '../relation'
import {
  type Candidate,
  findToggled,
  getOtherHomes,
  getPageName,
  getSupportType,
  SUPPORT_TYPE,
  type SupportType,
} from './candidates'
import { type Kind, pageIds, pageOf, type PanelPage } from './content'
import { describeItem } from './items'
import { type PageChange, savePages } from './savePages'
import { useCandidates } from './useCandidates'

const maxNameLength = 15
const noneTexts = {
  device: 'WIDGETS_NONE',
  scene: 'SCENE_NONE_TO_CHOOSE',
  energy: 'ACCOUNT_EMPTY_ENERGY_DEVOCE',
} as const
/** Whether the user can't tick or untick an entry. */
const isFixed = (type: SupportType): boolean => type === SUPPORT_TYPE.CHECK_NO_CHOOSE || type === SUPPORT_TYPE.DISABLE

interface Options {
  kind: Kind
  /** At least one entry has to be chosen. */
  needsOne?: boolean
  /** Shows the entries of all pages in one list. */
  isWhole?: boolean
}

/**
 * Whether the cloud doesn't let the panel see everything on this page, as an earlier save was cut off. It can be saved
 * again.
 */
function hasUnseen(panel: Thing, kind: Kind, { items }: PanelPage): boolean {
  const relation = kind === 'device' ? relationOf(panel).getKnown() : undefined
  return Boolean(relation) && items.some((item) => !relation!.some(({ id }) => id === item.id))
}

/** The changes to save: removed entries leave all these pages, new ones are added to the first. */
const toChanges = (
  ids: readonly number[],
  name: string | undefined,
  added: readonly Candidate[],
  removed: readonly Candidate[],
): PageChange[] =>
  ids.map((id, place) => ({
    id,
    change(fresh) {
      const kept = fresh.items.filter((item) => !removed.some((one) => one.id === item.id))
      const newOnes = place === 0 ? added.filter((one) => !kept.some((item) => item.id === one.id)) : []
      return { name: name ?? fresh.name, items: [...kept, ...newOnes.map((one) => ({ id: one.id, uiid: one.uiid }))] }
    },
  }))

const NameField = ({ name, onRename }: { name: string; onRename(name: string): void }) => (
  <QXTextInput
    leftText={I18n.t('SPLIT_SCREEN_NAME')}
    placeholder={I18n.t('ENTER_A_NAME')}
    value={name}
    maxLength={maxNameLength}
    onChangeText={onRename}
    wrapStyle={{ borderRadius: radius.card, marginBottom: VerticalSize(36) }}
    isAtEnd
  />
)
/** Says to which page new entries are added. */
const AllNote = ({ page }: { page: string }) => (
  <QXText role="note" style={{ marginBottom: VerticalSize(24), marginHorizontal: HorizontalSize(30) }}>
    {I18n.t('PAGES_ALL_NOTE', { page })}
  </QXText>
)

/** Names the other homes, whose devices couldn't be loaded, and can try again. */
const OthersFailed = ({ onRetry }: { onRetry(): void }) => (
  <View style={{ marginBottom: VerticalSize(36) }}>
    <Group>
      <Row
        icon={TriangleAlert}
        name={I18n.t('LOAD_FAILED')}
        description={writeList(getOtherHomes().map(nameHome))}
        value={I18n.t('RETRY')}
        arrow={false}
        onPress={onRetry}
      />
    </Group>
  </View>
)

/** Creates the screen that edits the name and entries of a page. */
export const choicePage = ({ kind, needsOne, isWhole }: Options) =>
  observer(function ChoicePage({ navigation, route }: ScreenProps<'DeviceSceneGroupSetScreen'>) {
    const thing = useCurrentThing(route.params.thing, navigation)
    const { id = 0 } = route.params
    const ids = isWhole ? pageIds : [id]
    /** Without repetitions: other clients have put some entries on two pages. */
    const getItems = () => {
      const all = ids.flatMap((one) => pageOf(thing, kind, one).getKnown().items)
      return all.filter((item, place) => all.findIndex((one) => one.id === item.id) === place)
    }
    const items = getItems()
    const page = pageOf(thing, kind, id).getKnown()
    const [typed, rename] = useState<string>()
    const name = typed ?? page.name
    const [touched, touch] = useState<ReadonlyMap<string, boolean>>(new Map())
    const found = useCandidates(thing, kind, items)
    const { all, hasAll, isAwaited } = found

    const isOnPage = (one: Candidate) => items.some((item) => item.id === one.id)
    const isPicked = (one: Candidate) => touched.get(one.id) ?? isOnPage(one)
    const changed = (all ?? []).filter((one) => isPicked(one) !== isOnPage(one))
    const toggleCandidate = (pressed: Candidate) => {
      const next = new Map(touched)
      for (const [one, isOn] of findToggled(all!, pressed, isPicked))
        if (!isFixed(getSupportType(thing, kind, ids, one)[0])) next.set(one.id, isOn)
      touch(next)
    }
    const save = () => {
      const [added, removed] = [true, false].map((isOn) => changed.filter((one) => isPicked(one) === isOn)) as [
        Candidate[],
        Candidate[],
      ]
      const changes = toChanges(ids, typed, added, removed)
      if (needsOne && !changes[0]!.change(page).items.length) return toast('PLEASE_SELECT_DEVICE')
      const isNew = ({ id: own, change }: PageChange) => {
        const now = pageOf(thing, kind, own).getKnown()
        return !isSame(change(now), now) || hasUnseen(thing, kind, now)
      }
      return savePages(thing, kind, changes.filter(isNew), added)
    }
    const renderRow = (one: Candidate) => {
      const [type, why] = getSupportType(thing, kind, ids, one)
      const { sign, isOnline, name: known } = describeItem(thing, kind, one)
      return (
        <Row
          icon={sign}
          name={one.name || known}
          description={[one.home, why ?? (isOnline ? '' : I18n.t('OFFLINE'))].filter(Boolean).join(' · ')}
          several
          picked={isPicked(one)}
          disabled={isFixed(type) || isAwaited(one)}
          onPress={() => toggleCandidate(one)}
        />
      )
    }
    const isLoading = all && !hasAll && !found.lacksOthers
    const isChanged = changed.length > 0 || name !== page.name
    const isHalfDone = ids.some((one) => hasUnseen(thing, kind, pageOf(thing, kind, one).getKnown()))
    return (
      <Page
        navigation={navigation}
        title={I18n.t('DEVICE_EDIT')}
        draft={{ isChanged, canSave: isHalfDone || (needsOne && !items.length), save }}
        scrolls={false}
      >
        {found.hasFailed ? (
          <ErrorState onRetry={found.retry} />
        ) : (
          <RowList
            data={all ?? []}
            getKey={(one) => one.id}
            renderRow={renderRow}
            extraData={[touched, items, hasAll]}
            header={
              <>
                {found.lacksOthers && <OthersFailed onRetry={found.retryOthers} />}
                {isWhole ? (
                  <AllNote page={getPageName(thing, kind, id)} />
                ) : (
                  kind !== 'energy' && <NameField name={name} onRename={rename} />
                )}
              </>
            }
            note={isLoading ? I18n.t('LOADING') : undefined}
            empty={isLoading ? <Spinner /> : all && <EmptyState drawing="noDevices" title={I18n.t(noneTexts[kind])} />}
          />
        )}
      </Page>
    )
  })
