/*
 * Lets the user arrange the today widget by editing a draft of the list that `TodayWidgetManager`
 * opens. The draft holds only the shown things; the hidden ones are worked out from it and
 * `ThingsStore` at each render. Moving a thing therefore changes one list, and the other follows.
 */
import { observer } from 'mobx-react-lite'
import { HorizontalSize } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { useDraft } from '../../../../things/changes/Draft'
import { homeStore } from '../../../../things/model/HomeStore'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { wholeHome } from '../../../../things/model/wholeHome'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { ShownList } from '../../../../ui/lists/ShownList'
import { Page } from '../../../../ui/page/Page'
import { QXText } from '../../../../ui/text/QXText'
import { hasOneButton } from '../hasOneButton'
import { TodayWidgetManager } from '../TodayWidgetManager'
import { describeWidgetThing } from './widgetThing'

/** Which things the today widget shows, in which order. Those of other homes stay until the user takes them out. */
export default observer(function UserCenterWidgetEditScreen({ navigation }: ScreenProps<'UserCenterWidgetEditScreen'>) {
  const draft = useDraft(TodayWidgetManager.open)
  const shown = draft.value
  // Until the list is known there is only the title, so no edit can start from an empty list and
  // replace the stored one.
  if (!shown) return <Page navigation={navigation} title={I18n.t('ADD_TODAY_WIDGET')} />
  // A thing qualifies if the widget can show it and one button is enough for it. It then takes the
  // same form as the shown entries, id and type, so it can move between the parts unchanged. With
  // a, b and c in the store and b and x shown, a and c are hidden. If x isn't in the store, it
  // doesn't turn up here once it is taken out.
  const hidden = ThingsStore.thingsList
    .filter((thing) => DeviceFunctionCreator.isShownInTodayWidget(thing) && hasOneButton(thing))
    .map(({ deviceid, itemType }) => ({ id: deviceid, type: itemType }))
    .filter(({ id }) => !shown.some((one) => one.id === id))
  return (
    <Page navigation={navigation} title={I18n.t('ADD_TODAY_WIDGET')} draft={draft} scrolls={false}>
      <QXText role="note" style={{ marginTop: HorizontalSize(28), marginHorizontal: HorizontalSize(58) }}>
        {I18n.t('CURRENT_HOME', { name: homeStore.currentHome.name ?? '' })}
      </QXText>
      <ShownList
        shown={shown}
        hidden={hidden}
        onChange={(next) => draft.edit(next)}
        describe={({ id }) => {
          // Looked up by id, because a shown thing of another home has no entity in `ThingsStore`;
          // its name and icon then come from what the widget manager knows.
          const { name, icon, isElsewhere } = describeWidgetThing(id)
          return { id, name, icon, description: isElsewhere ? I18n.t('TODAY_WIDGET_ELSEWHERE') : undefined }
        }}
        parts={{
          shown: { title: I18n.t('TODAY_WIDGET_SHOWN'), empty: I18n.t('WATCH_SHOWS_NOTHING') },
          hidden: {
            title: I18n.t('TODAY_WIDGET_HIDDEN'),
            empty: I18n.t(wholeHome() ? 'TODAY_WIDGET_ALL_SHOWN' : 'HOME_PARTLY_LOADED'),
          },
        }}
      />
    </Page>
  )
})
