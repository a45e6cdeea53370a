/*
 * Lets the user pick a hub's radio channel from those the hub has measured, each with its quality
 * as a word and a bar. A tap only changes a local draft; saving asks for confirmation first and
 * then sends the channel to the hub. Without measured channels the page shows an empty state and
 * has nothing to save.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { sendSetting } from '../../../things/settings/sendSetting'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { getChannels, getLevel } from './channels'

/**
 * Keyed by the results of `getLevel`, so a new level needs an entry here and a colour in
 * `barStyles`.
 */
const qualityNames = { good: 'ZIGBEE_GOOD', fair: 'ZIGBEE_FAIR', poor: 'ZIGBEE_POOR' } as const

/**
 * Hidden from screen readers, because the row already gives the level as a word.
 */
function QualityBar({ quality }: { quality: number }) {
  const styles = barStyles.use()
  return (
    <View aria-hidden style={styles.track}>
      <View style={[styles.bar, styles[getLevel(quality)], { width: `${Math.min(100, Math.max(4, quality))}%` }]} />
    </View>
  )
}

/** Chooses the radio channel of a hub and its devices. */
export default observer(function ZigbeeChannelScreen({ navigation, route }: ScreenProps<'ZigbeeChannelScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const now: number | undefined = thing.params['zigbeeChannel']
  // The default applies until the user taps a row, so the choice follows the hub's reports up to
  // then. With channel 15 reported, `chosen` is 15 and the draft unchanged; after a tap on 20 it
  // stays 20.
  const [chosen = now, setChosen] = useState<number>()
  const channels = getChannels(thing)
  // Gives a falsy result if the user cancels, otherwise that of sending. `chosen` can differ from
  // `now` only after a tap, so in a changed draft it is a number.
  const save = async () => {
    const isSure = await DialogUtil.askWarnDialog({
      title: I18n.t('ZIGBEE_CHANGE', { channel: chosen! }),
      desc: I18n.t('ZIGBEE_CHANGE_NOTE'),
      cancelText: I18n.t('CANCEL'),
      confirmText: I18n.t('CHANGE_IT'),
    })
    return isSure && sendSetting(thing, { zigbeeChannel: chosen })
  }
  const page = { navigation, title: I18n.t('ZIGBEE_CHANNELS') }
  // Stands below the hooks, which have to run in the same order at each rendering.
  if (!channels.length)
    return (
      <Page {...page}>
        <EmptyState title={I18n.t('ZIGBEE_NONE')} drawing="nothingFound" />
      </Page>
    )
  return (
    <Page {...page} draft={{ isChanged: chosen !== now, save }}>
      <Group note={I18n.t('ZIGBEE_NOTE')}>
        {channels.map(({ channel, quality }) => (
          <Row
            key={channel}
            name={I18n.t('ZIGBEE_CHANNEL', { channel })}
            value={I18n.t(qualityNames[getLevel(quality)])}
            control={<QualityBar quality={quality} />}
            picked={channel === chosen}
            onPress={() => setChosen(channel)}
          />
        ))}
      </Group>
    </Page>
  )
})

const barStyles = createStyles((colors) => ({
  track: {
    width: HorizontalSize(80),
    height: VerticalSize(10),
    overflow: 'hidden',
    borderRadius: radius.round,
    backgroundColor: colors.separatorColor,
  },
  bar: { height: '100%', borderRadius: radius.round },
  good: { backgroundColor: colors.highLightTextColor },
  fair: { backgroundColor: colors.tipsTextColor },
  poor: { backgroundColor: colors.errorTextColor },
}))
