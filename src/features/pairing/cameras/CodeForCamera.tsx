/*
 * Leads the user through three states: the code is being made, it is shown, and the camera is
 * awaited. The first depends on `code`, the other two on the user's own press, because nothing
 * here learns whether the camera has read it. Joining the network is followed by the run of the
 * page that uses this component.
 */
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { I18n } from '../../../core/texts/I18n'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { Hints } from '../../../ui/page/Steps'
import { useScreenOn } from '../../../ui/small/useScreenOn'
import { Radar } from '../many/Radar'
import { PageHead } from '../PageHead'

interface Props {
  /** Undefined while it is being made. */
  code: ReactNode
  /** More rows below. */
  children?: ReactNode
}

/** Shows a code that the camera reads from the phone, then waits for the camera. */
export function CodeForCamera({ code, children }: Props) {
  const [isRead, setRead] = useState(false)
  // Stays above the early return, since hooks must run in the same order on every render.
  useScreenOn()
  if (isRead || !code)
    return (
      <Page bottom={isRead && <QuietButton name={I18n.t('CAMERA_CODE_AGAIN')} onPress={() => setRead(false)} />}>
        <Radar isCalling />
        <PageHead
          title={I18n.t(isRead ? 'CAMERA_CODE_WAIT' : 'CAMERA_CODE_MAKING')}
          text={isRead ? I18n.t('CAMERA_CODE_WAIT_TEXT') : undefined}
        />
        {children}
      </Page>
    )
  return (
    <Page bottom={<MainButton name={I18n.t('CAMERA_CODE_READ')} onPress={() => setRead(true)} />}>
      <Hints hints={[I18n.t('CAMERA_CODE_TIP')]} />
      <View>{code}</View>
      <PageHead title={I18n.t('CAMERA_CODE_SHOW')} text={I18n.t('CAMERA_CODE_SHOW_TEXT')} />
      {children}
    </Page>
  )
}
