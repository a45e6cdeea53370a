/*
 * Starts writing the tag as soon as the page opens, and shows either the request to hold the phone
 * to it or a failure with a button to retry. One effect owns the write: it starts it, hears how it
 * ended and stops it when the page goes away. A retry doesn't call the writer directly but raises
 * a counter on which the effect depends. On success the page only hands the id and its own
 * navigation to onSubmitDeviceInfo, so closing the page is up to that callback.
 */
import { useEffect, useState } from 'react'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { NfcUtils } from '../../../native/general'
import { Nfc } from '../../../ui/icons'
import { Page, useHeader } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { writeSceneDataToNFCTag } from './writeTag'

/** Writes a scene's id on an NFC tag that is held to the phone. iOS also shows a sheet of its own. */
export default function SceneNfcWriteInformationScreen(props: ScreenProps<'SceneNfcWriteInformationScreen'>) {
  const { navigation, route } = props
  // tagId must be settled before the page opens; the page writes it as it is and gets the same id
  // back. The callers also pass scene and isCondition, which play no part here.
  const { onSubmitDeviceInfo, tagId } = route.params
  // Only chooses what is shown. It becomes true when a write is rejected while the page still
  // wants it, and false again at a retry.
  const [isFailed, setFailed] = useState(false)
  useHeader(navigation, I18n.t('SCENE_WRITE_TAG'))
  // Its value has no meaning beyond being different each time, which makes the effect run again
  // with the same tagId.
  const [attempt, setAttempt] = useState(0)
  useEffect(() => {
    // Belongs to one run of the effect. A promise can't be withdrawn, so this flag keeps the
    // result of an abandoned write from calling the callback or changing the state of a page that
    // has gone.
    let isWanted = true
    writeSceneDataToNFCTag(tagId).then(
      (objectId) => isWanted && onSubmitDeviceInfo({ objectId, navigation }),
      (error: unknown) => {
        // Logged before the flag is asked, so that the end of an abandoned write is recorded as
        // well. Only the page's state depends on the flag.
        LogUtil.info('SceneNfcWriteInformationScreen ', nameFailure(error))
        if (isWanted) setFailed(true)
      },
    )
    // Runs when the page closes and also before each new run of the effect. At a first retry,
    // attempt goes from 0 to 1: the write of attempt 0 is marked as unwanted and stopped, and only
    // then does the next one begin. A change of tagId or of the callback restarts the write in the
    // same way, so a caller shouldn't pass a new function at each draw.
    return () => {
      isWanted = false
      NfcUtils.stopWriting()
    }
  }, [navigation, onSubmitDeviceInfo, tagId, attempt])
  // Both changes are needed: the first brings back the waiting text, the second starts the write.
  // Without the counter the page would ask for a tag that nothing is waiting for.
  const tryAgain = () => {
    setFailed(false)
    setAttempt(attempt + 1)
  }
  // While the page waits, isFailed is false and spreading it adds no props, so there is no button.
  // The retry can therefore be pressed only after a failure, not during a write.
  return (
    <Page>
      <EmptyState
        icon={Nfc}
        title={I18n.t(isFailed ? 'SCENE_TAG_FAILED' : 'SCENE_TAG_WAIT')}
        desc={I18n.t(isFailed ? 'SCENE_TAG_AGAIN' : 'SCENE_TAG_WAIT_DESC')}
        {...(isFailed && { buttonText: I18n.t('RETRY'), onPress: tryAgain })}
      />
    </Page>
  )
}
