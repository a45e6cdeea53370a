/*
 * Shows the steps that make a device findable, and lets the user go on to the Bluetooth search
 * once the phone may search. Permissions are asked for whenever the page gets the focus and again
 * when the button is pressed, and both go through one shared request. The state of the phone lives
 * in `scanAccess`, which this page watches while it is mounted.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { type Refused, scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { openContent } from '../../../things/help/openContent'
import { CircleQuestionMark } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { Steps } from '../../../ui/page/Steps'
import { PageHead } from '../PageHead'
import { StepPicture } from '../pictures'
import { ScanNeeds } from './ScanNeeds'

const steps: readonly TextKey[] = [
  'BLE_ENTER_PAIR_MODE',
  'RETRY_TIMES_THREE_MAKE_LIGHT_BREATH',
  'BLINKS_TEICW_AND_PAUSE',
]

/** Opens the maker's page about blinking lights. */
const openGuide = (navigation: ScreenNavigation): Promise<void> =>
  openContent(navigation, 'GUIDE', (content) => {
    // Any part of the content may be missing. The callback then returns no function, so there is
    // no page to open.
    const uri = content?.guide?.bleLight?.link
    return uri && (() => navigation.navigate('FaqWebView', { webUrl: { uri }, title: I18n.t('BLUE_TOOTH_CONNECT') }))
  })

/** Asks for missing permissions on each return to the page. Returns the function that asks. */
function useScanAccess(navigation: ScreenNavigation): () => Promise<boolean> {
  // The same object goes into each request while the page is mounted, so what is noted in it lasts
  // from one request to the next.
  const refused = useRef<Refused>({})
  const running = useRef<Promise<boolean>>(undefined)
  const ask = useRef(() => {
    // A press during a running request gets the same promise, so the user isn't asked twice at
    // once. A failed request counts as false, and the slot is emptied at the end so that the next
    // call asks anew.
    running.current ??= scanAccess
      .ask(refused.current)
      .catch(() => false)
      .finally(() => void (running.current = undefined))
    return running.current
  })
  useEffect(() => {
    const stops = [navigation.addListener('focus', () => void ask.current()), scanAccess.watch()]
    // The page may already have the focus when the listener is added, and would then get no event
    // for it.
    if (navigation.isFocused()) void ask.current()
    return () => stops.forEach((stop) => stop())
  }, [navigation])
  return ask.current
}

/** Explains how to prepare a device so that it is found over Bluetooth. */
export default observer(function BlueToothPairIntroduceScreen({
  navigation,
}: ScreenProps<'BlueToothPairIntroduceScreen'>) {
  const ask = useScanAccess(navigation)
  const hasPassed = useRef(false) // from then on the search itself says what is missing
  const next = async () => {
    const isReady = await ask()
    // Once true, this stays true: if Bluetooth is switched off after a first pass, the button
    // still leads to the search.
    hasPassed.current ||= isReady && scanAccess.isOn
    // The request can take a while, and a user who has left meanwhile must not be moved to another
    // page.
    if (!navigation.isFocused()) return
    if (hasPassed.current) navigation.navigate('ScanBlueToothDeviceScreen')
    else if (isReady) void scanAccess.mend('power')
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('BLUE_TOOTH_PAIR_TITLE')}
      bottom={<MainButton name={I18n.t('NEXT_STEP')} isIdle={!scanAccess.isReady} onPress={next} />}
    >
      <PageHead
        picture={<StepPicture name="near" size={HorizontalSize(300)} />}
        title={I18n.t('PUT_DEVICE_IN_PAIRING')}
      />
      <ScanNeeds />
      <Steps steps={steps.map((step) => I18n.t(step))} note={I18n.t('FINISH_PAIRING_IN_THREE_MINUTES')} />
      <Group>
        {hasRoute('FaqWebView') && (
          <Row
            icon={CircleQuestionMark}
            name={I18n.t('LEARN_MORE_ABOUT_IND')}
            onPress={() => void openGuide(navigation)}
          />
        )}
      </Group>
    </Page>
  )
})
