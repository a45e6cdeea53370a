/*
 * Serves both lists of the watch with one page: the route's `type` picks the entry of `watchKinds`
 * that supplies texts, loading, choices and the stored selection. The draft holds little more than
 * ids, and names, icons and homes are looked up among the offered choices at each render. The
 * header's button starts editing and, on the way back, saves the draft.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { type Entry, toggleEntry } from '../../../../things/changes/mergeEdits'
import { useDraft } from '../../../../things/changes/Draft'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { RowList } from '../../../../ui/page/RowList'
import { useLoaded } from '../../../../ui/page/useLoaded'
import { EmptyState } from '../../../../ui/small/EmptyState'
import { type Choice, watchKinds } from './watchKinds'

/**
 * A Map keeps the order of insertion, so homes follow their first choice: choices 1, 2 and 3 from
 * homes A, B and A give A with 1 and 3, then B with 2.
 */
const groupByHome = (choices: readonly Choice[]): [home: string, choices: Choice[]][] => {
  const homes = new Map<string, Choice[]>()
  for (const choice of choices) homes.set(choice.home, [...(homes.get(choice.home) ?? []), choice])
  return [...homes]
}

/** The devices or scenes that the watch shows; after a press on the settings, a list to choose from. */
export default observer(function UserCenterWatchShowScreen({
  navigation,
  route,
}: ScreenProps<'UserCenterWatchShowScreen'>) {
  const kind = watchKinds[route.params.type]
  const draft = useDraft<readonly Entry[] | undefined>(kind.open)
  const [isEditing, setEditing] = useState(false)
  // `load` resolves to nothing, so `true` is put in its place to tell "loaded" from "not yet".
  const { value: isLoaded, hasFailed, retry } = useLoaded(route.params.type, () => kind.load().then(() => true))

  const offered = kind.list()
  const chosen = draft.value
  const finish = async () => {
    // Without a change there is nothing to save. After a save that didn't succeed the page stays
    // in editing.
    if (!draft.isChanged || (await draft.save())) setEditing(false)
  }
  const canChoose = chosen && offered.length > 0
  useHeader(
    navigation,
    I18n.t(kind.title),
    canChoose ? I18n.t(isEditing ? 'SAVE' : 'SETTING') : undefined,
    isEditing ? finish : () => setEditing(true),
    (isEditing && draft.isChanged) || undefined, // "Save" also ends editing without a change
  )

  // Has to precede the check for loading: after a failure there is no value either, and the page
  // would stay blank without a way to retry.
  if (hasFailed)
    return (
      <Page>
        <EmptyState title={I18n.t('WATCH_SCENES_UNKNOWN')} buttonText={I18n.t('RETRY')} onPress={retry} />
      </Page>
    )
  if (!isLoaded || !chosen) return <Page />
  if (!offered.length)
    return (
      <Page>
        <EmptyState title={I18n.t(kind.none)} />
      </Page>
    )
  const isChosen = ({ id }: Choice) => chosen.some((entry) => entry.id === id)
  const toggleChoice = ({ id }: Choice) => draft.edit(toggleEntry(chosen, { id }, kind.open().getKnown() ?? []))
  // Outside editing the order is that of the selection. An id that isn't offered becomes `[]`,
  // which `flatMap` drops: a, b and c without an offer for b show as a and c, while b remains in
  // the draft.
  const shown = isEditing ? offered : chosen.flatMap(({ id }) => offered.find((choice) => choice.id === id) ?? [])
  const homes = groupByHome(shown)
  // Keyed by the first choice object of each home, so `getTitle` finds a heading for that row and
  // undefined for the rest. It works because the list's data holds the very same objects.
  const titles = new Map(homes.map(([home, choices]) => [choices[0], home]))
  return (
    <Page scrolls={false}>
      <RowList
        data={homes.flatMap(([, choices]) => choices)}
        getKey={({ id }) => id}
        getTitle={(choice) => titles.get(choice)}
        renderRow={(choice) => (
          <Row
            name={choice.name}
            icon={choice.icon}
            {...(isEditing && { picked: isChosen(choice), several: true, onPress: () => toggleChoice(choice) })}
          />
        )}
        extraData={[isEditing, chosen]}
        note={I18n.t(kind.note)}
        empty={<EmptyState title={I18n.t('WATCH_SHOWS_NOTHING')} desc={I18n.t('WATCH_EMPTY_DESC')} />}
      />
    </Page>
  )
})
