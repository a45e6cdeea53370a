import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'
import { Row } from '../../../ui/page/Row'
import type { PowerOnState } from './powerOn'

type Delay = Omit<PowerOnState, 'startup'>
interface Props {
  navigation: ScreenNavigation
  delay: Delay
  /** The channel that it is for. */
  outlet?: number
  onChange(change: Partial<Delay>): void
}

/** Lets the device wait when its power returns, so that not everything in the house starts at once. */
export const DelaySwitchRow = ({ delay, onChange }: Props) => (
  <Row name={I18n.t('DELAY_DO')} on={delay.enableDelay} onToggle={(next) => onChange({ enableDelay: Number(next) })} />
)
export const DelayTimeRow = ({ navigation, delay, outlet = 0, onChange }: Props) => (
  <Row
    name={I18n.t('DELAY_TIME')}
    value={writeLength(delay.width / 1000)}
    onPress={() =>
      navigation.push('InchingSelectTimeScreen', {
        title: I18n.t('DELAY_TIME'),
        defaultTime: delay.width,
        id: outlet,
        secondStep: 0.5,
        onSubmitTime: (width: number) => onChange({ width }),
      })
    }
  />
)
