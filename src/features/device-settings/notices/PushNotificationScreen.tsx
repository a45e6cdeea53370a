/*
 * Edits the notices of a device in a draft. Switches and number fields write to the draft, the
 * page shows what the draft holds, and `Page` receives it for saving. The checks on limits belong
 * to `noticesOf`.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isMeter } from '../../../families/switches/metering/isMeter'
import { useDraft } from '../../../things/changes/Draft'
import { NumberRow } from '../../../things/kits/readings/NumberField'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { noticesOf, toAmount } from './notices'

/**
 * `as const` keeps the keys exact, so `notices[key]` is known to be a text and fits `toAmount`.
 */
const limits = [
  ['dailyKwh', 'NOTICE_DAILY'],
  ['monthlyKwh', 'NOTICE_MONTHLY'],
] as const

/** Chooses which notices of a device reach the phone. */
export default observer(function PushNotificationScreen(props: ScreenProps<'PushNotificationScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => noticesOf(thing))
  const notices = draft.value
  // Builds the handler for one switch; notices are stored as 1 or 0, so true becomes 1.
  const turn = (key: 'opsNotify' | 'powerConsumptionNotify' | 'overThresholdNotify') => (isOn: boolean) =>
    draft.edit({ [key]: Number(isOn) })
  // The two limits are shown just while the consumption notice is on; hiding them leaves their
  // values in the draft. An amount of 2.5 is kept as '2.5' and read back by `toAmount`, while a
  // cleared field is kept as an empty text, which means no limit.
  return (
    <Page navigation={navigation} title={I18n.t('PUSH_NOTIFICATION')} draft={draft}>
      <Group note={I18n.t('NOTICE_OPERATIONS_NOTE')}>
        <Row name={I18n.t('NOTICE_OPERATIONS')} on={notices.opsNotify} onToggle={turn('opsNotify')} />
      </Group>
      {isMeter(thing) && (
        <Group note={I18n.t('NOTICE_CONSUMPTION_NOTE')}>
          <Row
            name={I18n.t('NOTICE_CONSUMPTION')}
            on={notices.powerConsumptionNotify}
            onToggle={turn('powerConsumptionNotify')}
          />
          {Boolean(notices.powerConsumptionNotify) &&
            limits.map(([key, name]) => (
              <NumberRow
                key={key}
                label={I18n.t(name)}
                title={I18n.t(name)}
                unit="kWh"
                value={toAmount(notices[key])}
                onChange={(amount) => draft.edit({ [key]: amount === undefined ? '' : String(amount) })}
              />
            ))}
        </Group>
      )}
      {isMeter(thing) && (
        <Group note={I18n.t('NOTICE_THRESHOLD_NOTE')}>
          <Row
            name={I18n.t('NOTICE_THRESHOLD')}
            on={notices.overThresholdNotify}
            onToggle={turn('overThresholdNotify')}
          />
        </Group>
      )}
    </Page>
  )
})
