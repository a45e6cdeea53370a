/*
 * Shows small components in the gallery with sample values, each group in its own titled section.
 * Handlers come from `record`, which is called with a prop's name while rendering and returns the
 * function to pass on. The battery samples reach every row of the level table: 100, 80, 50, 30, 15
 * and 5 give 5, 4, 3, 2, 1 and 0.5 fifths, and `undefined` gives the warning sign. Texts written
 * here are plain English samples, whereas the components' default texts come from `I18n`.
 */
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { radius } from '../../core/look/type'
import { Vignette } from '../drawings/Vignette'
import { type RecordCalls, Section } from '../gallery/Section'
import { Lightbulb } from '../icons'
import { QXText } from '../text/QXText'
import { BatteryLevelImage } from './BatteryLevelImage'
import { EmptyState, ErrorState } from './EmptyState'
import { QXTip, QXTipNet } from './QXTip'
import { SkeletonView } from './SkeletonView'
import { CMSEmptyView } from '../spare/CMSEmptyView'
import { TextButton } from '../spare/TextButton'
import { TouchableImageWrapper } from '../spare/TouchableImageWrapper'

/**
 * `as const` keeps the names as literals; as plain strings they wouldn't fit the `name` of
 * `Vignette`. Each name is also the key and the caption of its drawing, so it may stand here only
 * once.
 */
const drawings = [
  ...(['empty', 'noDevices', 'noScenes', 'noTimers'] as const),
  ...(['noMessages', 'nothingFound', 'offline', 'failed'] as const),
]

interface Props {
  /**
   * Makes a handler for the prop of the given name. Several samples pass `onPress`, so the name
   * alone doesn't tell them apart.
   */
  record: RecordCalls
}

/**
 * A component of its own because it needs the colour scheme from a hook, which `SmallSections`
 * itself doesn't call.
 */
function Skeleton() {
  // Read once for both the stripe of light and the blocks, so that the two match.
  const scheme = useQXColorScheme()
  const backgroundColor = getThemeColor(scheme).skeletonViewBackgroundColor
  // Two blocks of 68 and a gap of 12 make 148, which fits into the height of 150. The stripe is
  // positioned absolutely and so takes no part in the gap.
  return (
    <Section title="SkeletonView">
      <SkeletonView context={scheme} style={{ height: 150, gap: 12 }}>
        {[1, 2].map((row) => (
          <View key={row} style={{ height: 68, borderRadius: radius.card, backgroundColor }} />
        ))}
      </SkeletonView>
    </Section>
  )
}

/** The gallery's sections with tips, empty states and other small components. */
export const SmallSections = ({ record }: Props) => (
  <>
    <Section title="QXTip and QXTipNet">
      <QXTipNet />
      <QXTip
        tipType="tipNotice"
        labelName="Tonight from two to three the service is being looked after."
        numberOfLines={2}
        contentOnPress={record('contentOnPress')}
        rightOnPress={record('rightOnPress')}
      />
    </Section>
    <Section title="BatteryLevelImage">
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 20 }}>
        {[100, 80, 50, 30, 15, 5, undefined].map((battery) => (
          <BatteryLevelImage key={String(battery)} battery={battery} />
        ))}
      </View>
    </Section>
    <Section title="EmptyState and ErrorState">
      <EmptyState
        title="No lamps yet"
        desc="Add one, and it will light up here."
        icon={Lightbulb}
        buttonText="Add"
        onPress={record('onPress')}
      />
      <ErrorState onRetry={record('onRetry')} />
    </Section>
    <Section title="Drawings for pages without content">
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-around' }}>
        {drawings.map((name) => (
          <View key={name} style={{ alignItems: 'center' }}>
            <Vignette name={name} size={150} />
            <QXText role="small">{name}</QXText>
          </View>
        ))}
      </View>
    </Section>
    <Section title="CMSEmptyView">
      <View style={{ height: 150 }}>
        <CMSEmptyView />
      </View>
    </Section>
    <Skeleton />
    <Section title="TextButton and TouchableImageWrapper">
      <View style={{ height: 120 }}>
        <TextButton name="Update now" onPress={record('onPress')} />
      </View>
      <TouchableImageWrapper
        source={Lightbulb}
        accessibilityLabel="Lamp"
        style={{ width: 60, height: 60, justifyContent: 'center' }}
        wrapStyle={{ alignSelf: 'flex-start' }}
        onPress={record('onPress')}
      >
        <QXText role="small" style={{ textAlign: 'center' }}>
          7
        </QXText>
      </TouchableImageWrapper>
    </Section>
  </>
)
