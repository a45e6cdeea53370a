/*
 * Plays one clip over the whole page, from a file on this phone or from the web. A web clip is
 * first downloaded to a temporary file, and the player only ever gets a local path. Until there is
 * one, a stage shows the waiting text or, after a failure, a prompt with a retry button.
 */
import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { requestTimeout } from '../../../core/config/connectivity'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { createStyles } from '../../../core/look/createStyles'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { files } from '../../../native/files'
import { getVideoAddress } from '../../../native/localPicture'
import { VideoView } from '../../../native/views'
import { useHeader } from '../../../ui/page/Page'
import { VideoStage } from '../shared/VideoStage'
import { getTemporaryClip } from './mediaCache'

/** Whether a clip is on this phone, and not on the web. */
const isLocal = (uri: string): boolean => !/^https?:/i.test(uri)
const toPath = (uri: string): string => uri.replace('file://', '')

/** Returns the clip's path on this phone. Downloads it first if needed, replacing the previous one. */
function useLocalClip(uri: string) {
  // Holds one of three things: the path once the clip can be played, "failed", or undefined during
  // a download. A local clip has its path from the first render, so the waiting stage is skipped.
  const [state, setState] = useState<string | 'failed' | undefined>(() => (isLocal(uri) ? toPath(uri) : undefined))
  // Counting up runs the effect again for the same address, which starts a new download.
  const [attempt, setAttempt] = useState(0)
  useEffect(() => {
    if (isLocal(uri)) return undefined
    let isOver = false
    const path = getTemporaryClip()
    const { jobId, finished } = files.download({ url: uri, path, stallTimeout: requestTimeout })
    finished.then(
      () => !isOver && setState(path),
      (error) => {
        // After the cleanup a stopped download may still end with an error. It must not be logged
        // or shown as a failure.
        if (isOver) return
        LogUtil.warn('VideoPlayerScreen ', nameFailure(error))
        setState('failed')
      },
    )
    return () => {
      isOver = true
      files.stopDownload(jobId)
    }
  }, [uri, attempt])
  // For a web clip this clears the state and downloads again. For a local one, setting the path
  // again brings back the player that the failure had removed.
  const retry = () => {
    setState(isLocal(uri) ? toPath(uri) : undefined)
    setAttempt(attempt + 1)
  }
  return {
    path: state === 'failed' ? undefined : state,
    hasFailed: state === 'failed',
    retry,
    // Called when the player can't play the file. The path goes away, so the prompt replaces the
    // player.
    fail: () => setState('failed'),
  }
}

/** Plays a clip in the whole page. */
export default function VideoPlayerScreen({ navigation, route }: ScreenProps<'VideoPlayerScreen'>) {
  const { uri, title = '' } = route.params
  const styles = pageStyles.use()
  useHeader(navigation, title)
  const { path, hasFailed, retry, fail } = useLocalClip(uri)
  return (
    <View style={styles.page}>
      {path ? (
        <VideoView controls uri={getVideoAddress(path)} onError={fail} style={StyleSheet.absoluteFill} />
      ) : (
        <VideoStage
          phase={hasFailed ? 'prompt' : 'waiting'}
          waitText={I18n.t('CAMERA_LOADING')}
          prompt={I18n.t('VIDEO_LOADED_FAILED')}
          buttons={[{ name: I18n.t('CUSTOM_CAMERA_RETRY'), onPress: retry }]}
        />
      )}
    </View>
  )
}

const pageStyles = createStyles(() => ({ page: { flex: 1, justifyContent: 'center', backgroundColor: '#101317' } }))
