import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { CircleQuestionMark, LayoutGrid, Lightbulb, Plug, Smartphone } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { PageHead } from '../PageHead'
import { useHelp } from '../run/useHelp'
import { Radar } from './Radar'

interface Props {
  navigation: ScreenNavigation
  /** The time in which devices usually answer is over. */
  isLate: boolean
  onSearchAgain(): void
}

/** Nothing has been found yet: what a device must look like, and after a while what else can be done. */
export function SearchingView({ navigation, isLate, onSearchAgain }: Props) {
  const help = useHelp()
  return (
    <Page bottom={isLate && <MainButton name={I18n.t('SEARCH_AGAIN')} onPress={onSearchAgain} />}>
      <Radar isCalling={!isLate} />
      <PageHead
        title={I18n.t(isLate ? 'SEARCH_NOTHING' : 'SEARCHING_ALL')}
        text={I18n.t(isLate ? 'SEARCH_NOTHING_TEXT' : 'SEARCHING_ALL_TEXT')}
      />
      <Group>
        <Row icon={Plug} name={I18n.t('SEARCH_LOOKS_ON')} />
        <Row icon={Lightbulb} name={I18n.t('SEARCH_LOOKS_BLINKING')} />
        <Row icon={Smartphone} name={I18n.t('SEARCH_LOOKS_NEAR')} />
      </Group>
      {isLate && (
        <Group>
          {help && (
            <Row
              icon={CircleQuestionMark}
              name={I18n.t('PAIR_ERROR_HELP')}
              onPress={() => navigation.navigate('PairErrorFaqScreen', { FaqItem: help })}
            />
          )}
          <Row icon={LayoutGrid} name={I18n.t('OTHER_WAYS')} onPress={() => navigation.navigate('AddDeviceScreen')} />
        </Group>
      )}
    </Page>
  )
}
