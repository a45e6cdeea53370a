import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { awaitChange } from '../../../../things/changes/awaitChange'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { chooseInSheet } from '../../../../ui/lists/openSheet'
import { MainButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { closePage } from '../../../../ui/page/leaving'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { getPageName } from './candidates'
import { type Kind, pageIds, pageOf, type PanelPage, type Shown } from './content'
import { describeItem, useNames } from './items'
import { savePages } from './savePages'

/** Creates the screen that moves entries from one page of the panel to another. */
export const movePage = (kind: Kind) =>
  observer(function MovePage({ navigation, route }: ScreenProps<'DeviceMoveScreen'>) {
    const thing = useCurrentThing(route.params.thing, navigation)
    const { id } = route.params
    useNames(thing, kind)
    const [chosen, choose] = useState<readonly string[]>([])
    const { items } = pageOf(thing, kind, id).getKnown()
    const isAnyChosen = items.some((item) => chosen.includes(item.id))
    const toggleItem = (one: string) =>
      choose(chosen.includes(one) ? chosen.filter((other) => other !== one) : [...chosen, one])
    const moveChosen = async () => {
      const target = await chooseInSheet({
        title: I18n.t('PAGE_MOVE_TO'),
        choices: pageIds
          .filter((page) => page !== id)
          .map((page) => ({ id: page, name: getPageName(thing, kind, page) })),
      })
      if (target === undefined) return
      /**
       * The chosen entries that are still on the page when the move begins: another phone may have moved or removed
       * some.
       */
      let moved: readonly Shown[] = []
      const isMoving = (item: Shown) => moved.some((one) => one.id === item.id)
      const noteMoved = (fresh: PanelPage) => {
        moved = fresh.items.filter((item) => chosen.includes(item.id))
        return fresh
      }
      // first added, then removed, so that nothing is lost in between
      const moving = savePages(thing, kind, [
        { id, change: noteMoved },
        {
          id: target,
          change: (fresh) => ({ ...fresh, items: [...fresh.items.filter((item) => !isMoving(item)), ...moved] }),
        },
        { id, change: (fresh) => ({ ...fresh, items: fresh.items.filter((item) => !isMoving(item)) }) },
      ])
      if (!(await awaitChange(moving))) return
      if (!moved.length) toast('ENTRY_GONE')
      closePage(navigation)
    }
    return (
      <Page
        navigation={navigation}
        title={I18n.t('MOVE_TO_OTHER')}
        bottom={<MainButton name={I18n.t('PAGE_MOVE_TO')} disabled={!isAnyChosen} onPress={() => void moveChosen()} />}
      >
        <Group>
          {items.map((item) => {
            const { name, sign, home } = describeItem(thing, kind, item)
            return (
              <Row
                key={item.id}
                {...{ name }}
                icon={sign}
                description={home}
                several
                picked={chosen.includes(item.id)}
                onPress={() => toggleItem(item.id)}
              />
            )
          })}
        </Group>
      </Page>
    )
  })
