/*
 * Lets the user choose what a light show uses: single lights or a stored group. Changes stay apart
 * from the stored state: `ticks` holds the lights that the user switched and `wanted` the group
 * they pressed, and each render lays them over `rhythmShow` and the loaded groups. `confirm` plays
 * the chosen group, or asks whether the lights should be saved by themselves or as a new group.
 * Groups are added, renamed and deleted through a second screen, which calls back into this one
 * and learns from the returned boolean whether it worked.
 */
import { observer } from 'mobx-react-lite'
import { type ReactElement, useEffect, useState } from 'react'
import { ActivityIndicator, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { closePage } from '../../../ui/page/leaving'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { NoDevices } from '../../../things/cards/NoDevices'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Lightbulb, Pencil } from '../../../ui/icons'
import { QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { DarkPage } from './DarkPage'
import { addGroup, applyTicks, changeLights, deleteGroup, playGroup, renameGroup } from './groups'
import { type RhythmGroup, RhythmHttp } from './RhythmHttp'
import { rhythmShow } from './RhythmShow'

/** The lights of the home that can take part in a show. */
const getLights = (): Thing[] =>
  ThingsStore.thingsList.filter(
    (thing) => !thing.groupThing && DeviceFunctionCreator.isSupportRhythmFromPhoneMic(thing),
  )

interface LightsProps {
  /**
   * May hold ids of lights that `getLights` doesn't return; these get no row.
   */
  ticked: readonly string[]
  onToggle(id: string): void
  /**
   * The page itself doesn't scroll while lights are shown, so what belongs above the rows has to
   * be part of the list.
   */
  header: ReactElement
}
/** The lights that can take part in shows; the user ticks some of them. */
const Lights = observer(function Lights({ ticked, onToggle, header }: LightsProps) {
  const styles = editStyles.use()
  return (
    <RowList
      data={getLights()}
      getKey={({ deviceid }) => deviceid}
      renderRow={({ deviceid, name }) => (
        <Row several name={name} picked={ticked.includes(deviceid)} onPress={() => onToggle(deviceid)} />
      )}
      extraData={ticked}
      header={<View style={styles.choice}>{header}</View>}
      empty={<NoDevices icon={Lightbulb} title={I18n.t('RHYTHM_NO_LIGHTS')} />}
    />
  )
})

interface GroupsProps {
  groups: readonly RhythmGroup[]
  /**
   * Undefined while no group is picked, or when the picked one isn't in the list.
   */
  chosen?: string | undefined
  onChoose(id: string): void
  onEdit(group: RhythmGroup): void
}
/** The user's groups of lights: a press chooses one, and the pencil opens its editor. */
function Groups({ groups, chosen, onChoose, onEdit }: GroupsProps) {
  const styles = editStyles.use()
  if (!groups.length) return <EmptyState icon={Lightbulb} title={I18n.t('RHYTHM_NO_GROUPS')} />
  return (
    <Group>
      {groups.map((group) => (
        <View key={group.id} style={styles.line}>
          <View style={styles.row}>
            <Row name={group.name} picked={group.id === chosen} onPress={() => onChoose(group.id)} />
          </View>
          <QXTouchableOpacity
            accessibilityLabel={`${I18n.t('EDIT')}, ${group.name}`}
            style={styles.pencil}
            onPress={() => onEdit(group)}
          >
            <Pencil size={20} color={styles.ink.color} />
          </QXTouchableOpacity>
        </View>
      ))}
    </Group>
  )
}

/** Loads the user's groups from the cloud. */
function useGroups() {
  const [groups, setGroups] = useState<readonly RhythmGroup[]>()
  const [tries, setTries] = useState(0)
  // The number of the try that failed, not a flag. If try 0 fails, `failed` equals `tries` and the
  // error shows; `load` makes `tries` 1, so the error goes away without a reset. A late failure of
  // try 0 then can't count against try 1.
  const [failed, fail] = useState<number>()
  useEffect(() => {
    // An error leaves the groups as they were, so a list that has loaded once stays on the page
    // when a later load fails.
    void RhythmHttp.readRhythmGroups().then(({ error, data }) => (error ? fail(tries) : setGroups(data?.groups ?? [])))
  }, [tries])
  return { groups, setGroups, hasFailed: failed === tries, load: () => setTries(tries + 1) }
}

/** Chooses the lights of the show: some lights of this home, or one of the user's groups. */
export default observer(function RhythmLiveEditScreen({ navigation }: ScreenProps<'RhythmLiveEditScreen'>) {
  const { group: current } = rhythmShow
  const [isGroups, setGroupMode] = useState(Boolean(current))
  // only the changes made on this page; all else follows the user's other phones
  const [ticks, setTicks] = useState<ReadonlyMap<string, boolean>>(new Map())
  // Undefined until the user presses a group. Until then `picked` follows the show's own group,
  // even if that changes while the page is open.
  const [wanted, choose] = useState<string>()
  const picked = wanted ?? current?.id
  const { groups, setGroups, hasFailed, load } = useGroups()
  // Undefined while the groups load or if the picked one is gone; saving is then off in group
  // mode.
  const chosen = groups?.find(({ id }) => id === picked)
  const deviceids = applyTicks(rhythmShow.deviceids, ticks)
  // in the order of the home, as on this page
  const getTicked = () => getLights().flatMap(({ deviceid }) => (deviceids.includes(deviceid) ? [deviceid] : []))
  // `void` keeps the promise from being returned, as React would take a returned value for the
  // effect's cleanup function.
  useEffect(() => void rhythmShow.load(), [])

  const addNewGroup = (deviceids: readonly string[]) => {
    // One object for each opened editor: repeated submits from it pass the same object to
    // `addGroup`, and another editor passes a new one.
    const creation = {}
    const known = groups ?? []
    navigation.push('RhythmLiveEditSetScreen', {
      async submitCallback(_: boolean, name: string) {
        const group = await addGroup(creation, known, name, deviceids)
        if (!group) return false
        // Removes an entry with the same id first, so the group can't appear twice. A list that
        // hasn't loaded stays undefined, because a list with just the new group would look
        // complete.
        setGroups((before) => before && [...before.filter(({ id }) => id !== group.id), group])
        if (!groups) load() // the others aren't known yet
        setGroupMode(true)
        return true
      },
    })
  }
  const editGroup = (group: RhythmGroup) =>
    navigation.push('RhythmLiveEditSetScreen', {
      rhythmSet: group,
      async submitCallback(isDeleted: boolean, name: string) {
        // `groups` is set here, because the pencil that opens this editor is drawn only in a
        // loaded list.
        const rest = groups!.filter(({ id }) => id !== group.id)
        const isDone = await (isDeleted ? deleteGroup(group, rest) : renameGroup(group, name))
        if (!isDone) {
          load() // another phone may have deleted it
          return false
        }
        setGroups(isDeleted ? rest : groups!.map((one) => (one.id === group.id ? { ...one, name } : one)))
        // Without this, `wanted` would keep the id of a deleted group. Now `picked` falls back to
        // the show's own group.
        if (isDeleted && picked === group.id) choose(undefined)
        return true
      },
    })
  const saveLights = async () => {
    // The page closes only on success; after a failure the ticks are still there for another try.
    if (await changeLights(ticks)) closePage(navigation)
  }
  const confirm = async () => {
    // Each step needs the one before: without a chosen group nothing is played, and the page stays
    // open unless playing succeeds.
    if (isGroups) return void (chosen && (await playGroup(chosen)) && closePage(navigation))
    // In both dialogs the cancel button also does something. Here it makes a new group and the
    // confirm button changes the lights of the show; in the dialog without a present group, the
    // two actions swap buttons.
    if (current)
      DialogUtil.createNormalDialog({
        desc: I18n.t('RHYTHM_COVER_GROUP_DIALOG_DESC', { name: current.name }),
        cancelText: I18n.t('RHYTHM_COLOR_GROUP_ADD'),
        confirmText: I18n.t('RHYTHM_COLOR_GROUP_REPLACE'),
        cancelCallBack: () => addNewGroup(getTicked()),
        confirmCallBack: () => void saveLights(),
        cancelable: true,
        customColorScheme: 'dark',
      })
    else
      DialogUtil.createNormalDialog({
        desc: I18n.t('RHYTHM_SAVE_GROUP_DIALOG_DESC'),
        cancelText: I18n.t('RHYTHM_ONLY_HERE'),
        confirmText: I18n.t('RHYTHM_AS_GROUP'),
        cancelCallBack: () => void saveLights(),
        confirmCallBack: () => addNewGroup(getTicked()),
        cancelable: true,
        customColorScheme: 'dark',
      })
  }
  const toggle = (id: string) => {
    const next = new Map(ticks)
    // A second press removes the entry instead of storing the opposite. If the show has light A,
    // pressing B stores B as true, and pressing B again leaves the map empty, so `ticks.size` is 0
    // and the page counts as unchanged. The map is copied first, because React ignores a state
    // that is the same object.
    if (!next.delete(id)) next.set(id, !deviceids.includes(id))
    setTicks(next)
  }

  // Loaded groups come before the error, so `ErrorState` appears only if no load has succeeded
  // yet.
  const groupList = groups ? (
    <>
      <Groups {...{ groups }} chosen={chosen?.id} onChoose={choose} onEdit={editGroup} />
      <QuietButton name={I18n.t('RHYTHM_ADD_GROUP_TITLE')} onPress={() => addNewGroup([])} />
    </>
  ) : hasFailed ? (
    <ErrorState onRetry={load} />
  ) : (
    <ActivityIndicator color="white" accessibilityLabel={I18n.t('LOADING')} />
  )
  const choice = (
    <ChoiceBar
      label={I18n.t('RHYTHM_LIVE_EDIT')}
      value={isGroups ? 'groups' : 'lights'}
      choices={[
        { value: 'lights', text: I18n.t('RHYTHM_EDIT_DEVICE_LIST') },
        { value: 'groups', text: I18n.t('RHYTHM_EDIT_RHYTHM_SET') },
      ]}
      onPress={(next) => setGroupMode(next === 'groups')}
    />
  )
  return (
    <DarkPage
      scrolls={isGroups}
      navigation={navigation}
      title={I18n.t('RHYTHM_LIVE_EDIT')}
      draft={{
        isChanged: isGroups ? Boolean(chosen) && picked !== current?.id : ticks.size > 0,
        canSave: !isGroups || Boolean(chosen), // the present lights can be saved as a group without a change
        save: confirm,
      }}
      saveText={I18n.t('RHYTHM_LIVE_CONFIRM')}
    >
      {isGroups ? (
        <>
          {choice}
          {groupList}
        </>
      ) : (
        <Lights ticked={deviceids} onToggle={toggle} header={choice} />
      )}
    </DarkPage>
  )
})

/**
 * `ink` is never applied as a style; it only carries the scheme's colour to the pencil icon. `row`
 * takes the free width, which leaves the pencil its 48 points.
 */
const editStyles = createStyles((colors) => ({
  choice: { marginBottom: VerticalSize(36) },
  line: { flexDirection: 'row', alignItems: 'center' },
  row: { flex: 1 },
  pencil: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  ink: { color: colors.descColor },
}))
