/*
 * Leads the user through adding a remote to a blaster: kind of appliance, maker, trying codes, and
 * choosing among the remotes that share the working code. Each page writes its choice into the
 * blaster's state object before it opens the next one, which reads it from there; the route
 * carries just the thing. The order therefore matters: the brands are loaded for the chosen kind,
 * the candidates for the chosen maker, and the last page shows the remote that was loaded when the
 * user confirmed a reaction. The requests, and the messages when nothing is found, are in
 * INFRARED_PROTOCOL.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { ELECTRIC_TYPE_ARRAY } from '../../../connectivity/infrared/InfraredConstants'
import type { Brand } from '../../../connectivity/infrared/YkInfraredHelper'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toText } from '../../../core/util/outside'
import { simplify } from '../../../core/util/simplify'
import type { ApplianceType } from '../../../native/infrared'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { Power } from '../../../ui/icons'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { SearchField } from '../../../ui/rows/SearchField'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import { InfraredKeyPanel } from './InfraredKeyPanel'
import { InfraredKeyButton } from './keys'
import { appliances } from './keyTable'
import { INFRARED_PROTOCOL } from './protocol'
import { useReconnect } from './useReconnect'

/**
 * The routes whose `thing` parameter useSearch reads.
 */
type SearchPage = 'InfraredTypeScreen' | 'InfraredBrandScreen' | 'InfraredTestScreen' | 'InfraredSelectRcScreen'

/** The state of the search is stored in the blaster's state object, which all of these pages share. */
function useSearch({ navigation, route }: ScreenProps<SearchPage>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  // The initializer runs on the first render only, so a page keeps one state object even when
  // `thing` is replaced by a newer one. The `!` relies on these pages being opened for a blaster,
  // which has such a state.
  const [protocol] = useState(() => stateOf(thing, INFRARED_PROTOCOL)!)
  return { thing, navigation, protocol }
}

/** Chooses the kind of appliance, the first step of a new remote. */
export const InfraredTypeScreen = observer(function InfraredTypeScreen(props: ScreenProps<'InfraredTypeScreen'>) {
  const { thing, navigation, protocol } = useSearch(props)
  const chooseAppliance = (tid: ApplianceType, name: string) => {
    // Must come before the push: the next page loads the brands for `protocol.tid` as soon as it
    // is mounted. It also empties the lists of an earlier search, so that brands of another kind
    // don't show up there.
    protocol.choose(tid, name)
    navigation.push('InfraredBrandScreen', { thing })
  }
  return (
    <Page navigation={navigation} title={I18n.t('YK_INFRARED_CHOOSE_TYPE')}>
      <Group>
        {ELECTRIC_TYPE_ARRAY.map((tid) => {
          // Every kind in ELECTRIC_TYPE_ARRAY needs an entry in `appliances`; without one, this
          // line throws and the page can't be drawn.
          const { name, image } = appliances[tid]!
          // The translated name is passed on, not its key, as it later becomes part of the new
          // remote's default name.
          return <Row key={tid} icon={image} name={I18n.t(name)} onPress={() => chooseAppliance(tid, I18n.t(name))} />
        })}
      </Group>
    </Page>
  )
})

/**
 * A maker without a name, or with an empty one, is shown and searched by its `bid`.
 */
const nameOf = ({ name, bid }: Brand): string => toText(name) || toText(bid)

/** Chooses the maker of the appliance, the second step of a new remote. */
export const InfraredBrandScreen = observer(function InfraredBrandScreen(props: ScreenProps<'InfraredBrandScreen'>) {
  const { thing, navigation, protocol } = useSearch(props)
  const [word, setWord] = useState('')
  // Starts as true because the effect runs after the first render, which would otherwise show the
  // error for an empty list.
  const [isLoading, setLoading] = useState(true)
  const loadBrands = () => {
    setLoading(true)
    // The result is ignored here: getBrandList has already put the brands into
    // `protocol.brandList`, which the page observes.
    void protocol.getBrandList().then(() => setLoading(false))
  }
  useEffect(loadBrands, [protocol])
  // Loads again only if there are no brands yet, so a filled list isn't replaced while the user
  // reads it.
  useReconnect(() => protocol.brandList.length || loadBrands())
  const chooseBrand = async (brand: Brand) => {
    // Set before the search, as getMatchRCList reads `bid` from the state object. `bname` is
    // stored with the new remote later and serves as its description in the blaster's list.
    Object.assign(protocol, { bid: brand.bid, bname: nameOf(brand) })
    // The search can take a while. If the user has left the page meanwhile, no test page is pushed
    // on top of where they are now. Without a result the user stays here and can choose another
    // maker.
    if ((await protocol.getMatchRCList()) && navigation.isFocused()) navigation.push('InfraredTestScreen', { thing })
  }
  // Both sides go through `simplify`, so that the typed word and the names are compared in the
  // same form.
  const brands = protocol.brandList.filter((brand) => simplify(nameOf(brand)).includes(simplify(word)))
  // Shown when no row is left, so the order of the cases counts: still loading, then brands that
  // merely don't match the word, and last no brands at all, which offers a retry.
  const empty = isLoading ? (
    <Spinner accessibilityLabel={I18n.t('LOADING')} />
  ) : protocol.brandList.length ? (
    <EmptyState title={I18n.t('YK_INFRARED_NO_SUCH_BRAND')} />
  ) : (
    <ErrorState onRetry={loadBrands} />
  )
  return (
    <Page navigation={navigation} title={I18n.t('YK_INFRARED_CHOOSE_BRAND')} scrolls={false}>
      <RowList
        data={brands}
        getKey={({ bid }) => toText(bid)}
        header={
          <SearchField
            value={word}
            onChangeText={setWord}
            placeholder={I18n.t('YK_INFRARED_SEARCH_BRAND')}
            style={{ marginBottom: VerticalSize(28) }}
          />
        }
        renderRow={(brand) => <Row name={nameOf(brand)} onPress={() => void chooseBrand(brand)} />}
        empty={empty}
      />
    </Page>
  )
})

/** The third step of a new remote: tries one code after the other until the appliance reacts. */
export const InfraredTestScreen = observer(function InfraredTestScreen(props: ScreenProps<'InfraredTestScreen'>) {
  const { navigation, protocol } = useSearch(props)
  const styles = testStyles.use()
  const { curRcIndex, matchRCList, curRc } = protocol
  /** The id of the remote whose code was sent last. */
  const [sent, setSent] = useState<string>()
  // Ties the question to one remote, so it disappears by itself when the next one comes up. With
  // remotes A, B and C, where A and B share a code, “no” on A drops B and moves on to C: the
  // counter goes from 1/3 to 2/2, `sent` is still A's id, and the user has to press the key again.
  // The test for undefined keeps the question away when there is no current remote either.
  const isAsked = sent !== undefined && sent === curRc?.rid
  const sendTestCode = () => {
    // If nothing was sent, for example while the phone is offline, the user isn't asked about a
    // reaction.
    if (protocol.sendTestCode()) setSent(curRc?.rid)
  }
  const bottom = isAsked && (
    <>
      <MainButton name={I18n.t('YK_INFRARED_YES')} onPress={() => protocol._onPressYes({ navigation })} />
      <QuietButton name={I18n.t('YK_INFRARED_NO')} onPress={() => protocol._onPressNo()} />
    </>
  )
  return (
    <Page navigation={navigation} title={I18n.t('YK_INFRARED_TEST')} bottom={bottom}>
      <View style={styles.test}>
        <QXText role="note" digits>{`${curRcIndex + 1}/${matchRCList.length}`}</QXText>
        <QXText role="title" style={styles.text}>
          {I18n.t(isAsked ? 'YK_INFRARED_DID_IT' : 'YK_INFRARED_PRESS')}
        </QXText>
        <InfraredKeyButton
          name={I18n.t('YK_INFRARED_POWER')}
          image={Power}
          style={styles.key}
          onPress={sendTestCode}
          caption={I18n.t('YK_INFRARED_POWER')}
        />
        <QXText role="body" style={styles.text}>
          {I18n.t('YK_INFRARED_WATCH')}
        </QXText>
      </View>
    </Page>
  )
})

/**
 * Chooses one of the remotes that fit, the last step of a new remote. Several may have the code that has worked, so the user
 * can try all their keys before.
 */
export const InfraredSelectRcScreen = observer(function InfraredSelectRcScreen(
  props: ScreenProps<'InfraredSelectRcScreen'>,
) {
  const { thing, navigation, protocol } = useSearch(props)
  const styles = testStyles.use()
  // “Next” skips remotes whose keys can't be loaded: from 1/3, if the second fails, the counter
  // jumps to 3/3. “Use” adds the remote whose keys are shown at that moment.
  const bottom = (
    <View style={styles.buttons}>
      <View style={styles.button}>
        <QuietButton name={I18n.t('YK_INFRARED_SWITCH_TO_A_NEW')} onPress={() => protocol._onPressNext()} />
      </View>
      <View style={styles.button}>
        <MainButton name={I18n.t('YK_INFRARED_USE')} onPress={() => protocol._onPressOk({ navigation })} />
      </View>
    </View>
  )
  return (
    <Page navigation={navigation} title={I18n.t('CHOOSE_REMOTE')} bottom={bottom}>
      <QXText role="heading" digits style={styles.text}>
        {`${protocol.chosenRcIndex + 1}/${protocol.chosenRCList.length}`}
      </QXText>
      <InfraredKeyPanel {...{ thing, navigation }} />
    </Page>
  )
})

/**
 * Shared by the test page and the selection page. `flex: 1` gives both buttons the same width,
 * however long their texts are.
 */
const testStyles = createStyles(() => ({
  test: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: VerticalSize(48) },
  text: { textAlign: 'center' },
  key: { width: HorizontalSize(200), height: HorizontalSize(200) },
  buttons: { flexDirection: 'row', gap: HorizontalSize(24) },
  button: { flex: 1 },
}))
