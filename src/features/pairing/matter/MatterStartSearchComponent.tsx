import { useEffect, useState } from 'react'
import { MatterSdkBridge } from '../../../connectivity/matter/MatterSdkBridge'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n } from '../../../core/texts/I18n'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { Radar } from '../many/Radar'
import { PageHead } from '../PageHead'
import type { FoundDevice } from './Commissioning'

const searchSeconds = 180

interface Props {
  code: string
  findDevcieCallBack(device: FoundDevice): void
  onLeave(): void
}

/** Searches for the device. Returns the seconds that are left, or 0 once the search has ended. */
function useSearch(code: string, onFound: (device: FoundDevice) => void): number {
  const [secondsLeft, setSecondsLeft] = useState(searchSeconds)
  useEffect(() => {
    let isWanted = true
    const timer = setInterval(() => setSecondsLeft((seconds) => Math.max(seconds - 1, 0)), 1000)
    const end = () => {
      clearInterval(timer)
      if (isWanted) setSecondsLeft(0)
    }
    MatterSdkBridge.searchMatterDevice(code, { timeout: searchSeconds * 1000 })
      .then((device) => isWanted && device && onFound(device))
      .catch((error: Error) => LogUtil.info('MatterStartSearchComponent ', error?.message))
      .finally(end)
    return () => {
      isWanted = false
      clearInterval(timer)
      void MatterSdkBridge.stopSearchMatterDevice().catch(() => undefined)
    }
  }, [code]) // oxlint-disable-line react/exhaustive-deps -- a new page doesn't begin a new search
  return secondsLeft
}

/** Searches for the device with this code; the user can repeat the search. */
export function MatterStartSearchComponent(props: Props) {
  const [turn, setTurn] = useState(0)
  return <OneSearch key={turn} {...props} onAgain={() => setTurn(turn + 1)} />
}
/** A single search and its countdown. Once it is over, the user can begin another one. */
function OneSearch({ code, findDevcieCallBack, onLeave, onAgain }: Props & { onAgain(): void }) {
  const seconds = useSearch(code, findDevcieCallBack)
  const isOver = seconds === 0
  return (
    <Page
      bottom={
        isOver && (
          <>
            <MainButton name={I18n.t('SEARCH_AGAIN')} onPress={onAgain} />
            <QuietButton name={I18n.t('QUIT_PAIRING')} onPress={onLeave} />
          </>
        )
      }
    >
      <Radar isCalling={!isOver} />
      <PageHead
        title={I18n.t(isOver ? 'MATTER_NOT_FOUND' : 'MATTER_SEARCHING')}
        text={I18n.t(isOver ? 'MATTER_NOT_FOUND_TEXT' : 'MATTER_SEARCHING_TEXT', { seconds })}
      />
    </Page>
  )
}
