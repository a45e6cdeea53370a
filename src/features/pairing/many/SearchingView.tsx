/*
 * Builds the page in steps from two independent signals. At first it shows the radar and the three
 * things to check. When its own timer runs out, a doubt about the Wi-Fi password joins them while
 * the radar may go on. When the parent sets `isLate`, the radar stops, the heading changes, and
 * buttons and other ways to add a device appear.
 */
import { useEffect, useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { CircleQuestionMark, LayoutGrid, Lightbulb, Plug, Smartphone } from '../../../ui/icons'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { BluetoothOffer } from '../bluetooth/BluetoothOffer'
import { PageHead } from '../PageHead'
import { joiningTime } from '../run/hints'
import { tryAgain } from '../run/leave'
import { useHelp } from '../run/useHelp'
import { WifiDoubt } from '../run/WifiDoubt'
import type { HomeWifi } from './PairProgress'
import { Radar } from './Radar'

interface Props {
  navigation: ScreenNavigation
  /** The time in which devices usually answer is over. */
  isLate: boolean
  /**
   * Offered only once `isLate` is set.
   */
  onSearchAgain(): void
  /** The Wi-Fi that is being sent out. */
  wifi: HomeWifi
}

/** True after so many seconds. */
function useIsLater(seconds: number): boolean {
  const [isLater, setLater] = useState(false)
  // Leaving the view clears the timer, so no state is set after it has gone. A new `seconds`
  // starts a new timer, but what is already true stays true.
  useEffect(() => {
    const timer = setTimeout(() => setLater(true), seconds * 1000)
    return () => clearTimeout(timer)
  }, [seconds])
  return isLater
}

/** Shown while nothing has been found: how a device must look, and after a while what else the user can do. */
export function SearchingView({ navigation, isLate, onSearchAgain, wifi }: Props) {
  const help = useHelp()
  // Counts from when this view appears, not from the start of a search: searching again while it
  // stays mounted doesn't reset it.
  const isUnheard = useIsLater(joiningTime)
  // Serves both the row and the main button. With nothing found there is no device to interrupt or
  // to pass on, so unlike in `RefusedWifi` there is no question and no `added`.
  const checkWifi = () => tryAgain(navigation, wifi, { checksPassword: true })
  return (
    <Page
      bottom={
        isLate && (
          <>
            <MainButton name={I18n.t('PAIR_CHECK_WIFI')} onPress={checkWifi} />
            <QuietButton name={I18n.t('SEARCH_AGAIN')} onPress={onSearchAgain} />
          </>
        )
      }
    >
      <Radar isCalling={!isLate} />
      <PageHead
        title={I18n.t(isLate ? 'SEARCH_NOTHING' : 'SEARCHING_ALL')}
        text={I18n.t(isLate ? 'SEARCH_NOTHING_TEXT' : 'SEARCHING_ALL_TEXT', { ssid: wifi.ssid })}
      />
      {isUnheard && <WifiDoubt ssid={wifi.ssid} onPress={checkWifi} />}
      <Group>
        <Row icon={Plug} name={I18n.t('SEARCH_LOOKS_ON')} />
        <Row icon={Lightbulb} name={I18n.t('SEARCH_LOOKS_BLINKING')} description={I18n.t('SEARCH_LOOKS_RESET')} />
        <Row icon={Smartphone} name={I18n.t('SEARCH_LOOKS_NEAR')} />
      </Group>
      <BluetoothOffer />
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
