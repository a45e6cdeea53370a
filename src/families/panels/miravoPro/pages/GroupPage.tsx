import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { mergeOrder } from '../../../../things/changes/mergeEdits'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { QuietButton } from '../../../../ui/page/Buttons'
import { Page } from '../../../../ui/page/Page'
import { EmptyState } from '../../../../ui/small/EmptyState'
import { getPageName } from './candidates'
import { type Kind, pageOf, type Shown } from './content'
import { describeItem, useNames } from './items'
import { savePages } from './savePages'
import { SortedRows } from './SortedRows'

interface Options {
  kind: Kind
  /** The screen on which the user chooses what the panel's page shows. */
  choice: 'DeviceSceneGroupSetScreen' | 'SceneGroupSetScreen' | 'ConfigureEnergySetScreen'
  /** The screen that moves entries to another page of the panel. */
  move?: 'DeviceMoveScreen' | 'SceneMoveScreen'
}

/** Creates the app's screen for one of the panel's pages: it lists and sorts what the panel shows there. */
export const groupPage = ({ kind, choice, move }: Options) =>
  observer(function GroupPage({ navigation, route }: ScreenProps<'ConfigureDeviceGroupScreen'>) {
    const thing = useCurrentThing(route.params.thing, navigation)
    const { id = 0 } = route.params
    useNames(thing, kind)
    const { items } = pageOf(thing, kind, id).getKnown()
    const sort = (ids: readonly string[]) =>
      savePages(thing, kind, [
        {
          id,
          change: (fresh) => ({
            ...fresh,
            items: mergeOrder(
              fresh.items,
              ids.flatMap((one) => fresh.items.find((item) => item.id === one) ?? []),
            ),
          }),
        },
      ])
    const toEntry = (item: Shown) => {
      const { name, sign, home, isOnline } = describeItem(thing, kind, item)
      return { id: item.id, name, icon: sign, description: isOnline ? home : I18n.t('OFFLINE') }
    }
    const openChoice = () => navigation.push(choice, { thing, id })
    return (
      <Page
        navigation={navigation}
        scrolls={!items.length}
        title={kind === 'energy' ? I18n.t('MIRAVO_DEVICE_ENERGY') : getPageName(thing, kind, id)}
        bottom={
          items.length > 0 && (
            <>
              {move && (
                <QuietButton name={I18n.t('MOVE_TO_OTHER')} onPress={() => navigation.push(move, { thing, id })} />
              )}
              <QuietButton name={I18n.t('DEVICE_EDIT')} onPress={openChoice} />
            </>
          )
        }
      >
        {items.length ? (
          <SortedRows entries={items.map(toEntry)} note={I18n.t('PAGE_SORT_NOTE')} onSorted={sort} />
        ) : (
          <EmptyState
            drawing="noDevices"
            title={I18n.t('NO_DEVICE_CONFIGURED_YET')}
            desc={I18n.t('NO_DEVICE_CONFIGURED_DESC')}
            buttonText={I18n.t('DEVICE_EDIT')}
            onPress={openChoice}
          />
        )}
      </Page>
    )
  })
