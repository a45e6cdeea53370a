/*
 * Draws the washing machine's drum: a ring filled by the share of the wash that is done, around a
 * small and a large text. getWords turns the protocol's state into those two texts without using
 * hooks, so the page can call it for its accessibility label as well. Drum is a MobX observer, so
 * changes to the observable fields it reads redraw it, and ProgressRing hands the new progress to
 * the chart through a ref.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { Size } from '../../../core/look/measures'
import { useIsLow } from '../../../core/look/useIsLow'
import { I18n } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'
import { CircleProgressView, type CircleProgressViewHandle } from '../../../ui/charts/CircleProgressView'
import { QXText } from '../../../ui/text/QXText'
import type { MIDEA_WASHING_MACHINE_PROTOCOL } from './protocol'

/** The progress at which the ring is closed. */
const full = 10

/** States in which the machine reports the time that is left. */
const timed = ['start', 'pause']
/** The small text and the large text in the drum. */
export function getWords(protocol: MIDEA_WASHING_MACHINE_PROTOCOL): [above: string, word: string] {
  const { isError, error_code, running_status, remain_time, runingTime } = protocol
  // A fault comes first, even when the machine is off. Numeric codes are written in hexadecimal,
  // so 26 becomes "E1a"; text codes are shown as they are.
  if (isError)
    return [I18n.t('APPLIANCE_FAULT'), typeof error_code === 'number' ? `E${error_code.toString(16)}` : error_code!]
  if (!protocol.isOn()) return ['', protocol.isReported ? I18n.t('ALREADY_OFF') : '--']
  if (running_status === 'delay') return [I18n.t('PREDICT', { day: runingTime.day }), runingTime.time]
  // remain_time is in minutes and writeLength takes seconds, so 90 becomes 5400.
  return [
    I18n.t(timed.includes(running_status) ? 'REMAINING_TIME' : 'REMAINING'),
    remain_time === undefined ? '--' : writeLength(remain_time * 60),
  ]
}

const ProgressRing = ({ progress, color, children }: { progress: number; color: string; children: ReactNode }) => {
  const ring = useRef<CircleProgressViewHandle>(null)
  const radius = Size(useIsLow() ? 170 : 230)
  // The ring is moved through its handle after rendering, on mount and then only when progress
  // changes.
  useEffect(() => ring.current?.setProgress(progress), [progress])
  return (
    <CircleProgressView ref={ring} radius={radius} circleWidth={Size(16)} circleColor={color} duration={600}>
      {children}
    </CircleProgressView>
  )
}

/** The machine's door; its ring shows how much of the wash is done. */
export const Drum = observer(function Drum({ protocol }: { protocol: MIDEA_WASHING_MACHINE_PROTOCOL }) {
  const styles = drumStyles.use()
  const { isError, remain_time, wholeTime } = protocol
  const [above, word] = getWords(protocol)
  // With 60 of at most 80 minutes left, done is 0.25 and the ring gets 2.5 of 10. A wholeTime of
  // 0, as between washes, gives 0 instead of a division by zero.
  const done = remain_time !== undefined && wholeTime ? 1 - remain_time / wholeTime : 0
  const progress = isError ? full : full * done
  return (
    <ProgressRing progress={progress} color={(isError ? styles.fault : styles.water).color as string}>
      <View accessible accessibilityLabel={[above, word].filter(Boolean).join(' ')} style={styles.words}>
        {!!above && <QXText role="note">{above}</QXText>}
        <QXText role="display" digits>
          {word}
        </QXText>
      </View>
    </ProgressRing>
  )
})

const drumStyles = createStyles((colors) => ({
  words: { alignItems: 'center' },
  water: { color: colors.highLightTextColor },
  fault: { color: colors.tipsTextColor },
}))
