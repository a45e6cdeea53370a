import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n, writePercent } from '../../../core/texts/I18n'
import { toNumber, toRecord } from '../../../core/util/outside'
import { Plus } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { ToastUtil, toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { useFootLine } from '../../../ui/toasts/useFootLine'
import { tagOf } from '../../changes/ofThing'
import type { Thing } from '../../model/Thing'
import { maySee } from '../../settings/deviceRows'
import { moving, type MovingKind } from './moving'
import { toClosed, toOpen } from './place'

/** The keys of the favourite positions in their record. */
export const presetKeys = ['1', '2', '3'] as const

/** Reads and changes a motor’s favourite positions, which the cloud stores for all phones. */
export const presetsOf = (thing: Thing) => tagOf(thing, 'percentPreferences', toRecord)
/** A favourite position in percent; undefined if it isn't set. */
export function readPreset(presets: Record<string, unknown>, key: string): number | undefined {
  const place = toNumber(Object.hasOwn(presets, key) ? presets[key] : undefined, -1)
  return place >= 0 && place <= 100 ? place : undefined
}

interface Props {
  /** The device with the places; of a group, its main device. */
  thing: Thing
  kind: MovingKind
  /** Positions count how far the motor has closed; otherwise 100 is open. */
  isForward?: boolean
  /** Why the motor can't go to a position now. */
  tip?: string
  /** Whether the present position can be saved, even if the motor can't go to a place. */
  canSave?: boolean
  /** The present position. */
  place: number | undefined
  recall(place: number): void
}

/** Three favourite positions: a press moves the motor there, for the owner a long press saves its present position. */
export const PresetRow = observer(function PresetRow(props: Props) {
  const { thing, kind, isForward, tip, canSave = !tip, place, recall } = props
  const styles = presetStyles.use()
  const presets = presetsOf(thing)
  const maySave = maySee('MOTOR_PRESETS', thing)
  const shownKeys = presetKeys.filter((key) => maySave || readPreset(presets.getKnown(), key) !== undefined)
  const Picture = moving[kind]
  const footLine = useFootLine()
  const save = async (key: string) => {
    if (!canSave) return ToastUtil.showToast(tip ?? I18n.t('SET_ITINERARY_TIP'))
    if (place === undefined) return toast('MOTOR_PLACE_UNKNOWN')
    if (!netWorkStore.network.isNetConnected) return toast('not_internet_current')
    const shown = readPreset(presets.getKnown(), key)
    /** Another phone has saved this place since the page was rendered. */
    let savedElsewhere: number | undefined
    const isDone = await presets.change((fresh) => {
      const now = readPreset(fresh, key)
      savedElsewhere = now === shown || now === place ? undefined : now
      return savedElsewhere === undefined ? { ...fresh, [key]: place } : fresh
    })
    if (!isDone) return
    if (savedElsewhere !== undefined)
      return ToastUtil.showToast(
        I18n.t('MOTOR_PRESET_ELSEWHERE', { place: writePercent(toOpen(savedElsewhere, isForward)) }),
      )
    ToastUtil.showToast(I18n.t('SHOW_CURRENT_PERCENT').replace('{X}', String(toOpen(place, isForward))))
  }
  if (!shownKeys.length) return null
  return (
    <View {...footLine} accessibilityLabel={I18n.t('MOTOR_PRESETS')} style={styles.row}>
      {shownKeys.map((key) => {
        const stored = readPreset(presets.getKnown(), key)
        const isSet = stored !== undefined
        const text = isSet ? writePercent(toOpen(stored, isForward)) : I18n.t('LONG_PRESS_TO_SET')
        return (
          <QXTouchableOpacity
            key={key}
            accessibilityLabel={`${I18n.t('MOTOR_PRESET', { number: key })}, ${text}`}
            accessibilityHint={maySave ? I18n.t('LONG_PRESS_TO_SET') : undefined}
            disabled={Boolean(tip)}
            disabledCallBack={() => tip && ToastUtil.showToast(tip)}
            style={[styles.preset, isSet && styles.set]}
            onPress={() => (isSet ? recall(stored) : toast('LONG_PRESS_TO_SET'))}
            onLongPress={maySave ? () => void save(key) : undefined}
          >
            {isSet ? (
              <Picture size={HorizontalSize(64)} on closed={toClosed(stored, isForward)} />
            ) : (
              <View style={styles.empty}>
                <Plus size={HorizontalSize(36)} color={styles.text.color} />
              </View>
            )}
            <QXText role="small" digits numberOfLines={3} style={isSet ? styles.setText : styles.text}>
              {text}
            </QXText>
          </QXTouchableOpacity>
        )
      })}
    </View>
  )
})

const presetStyles = createStyles((colors) => ({
  row: { flexDirection: 'row', gap: HorizontalSize(20) },
  preset: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(8),
    minHeight: HorizontalSize(140),
    paddingVertical: HorizontalSize(14),
    paddingHorizontal: HorizontalSize(8),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  set: { backgroundColor: colors.itemBackgroundColor },
  empty: { height: HorizontalSize(64), justifyContent: 'center' },
  text: { textAlign: 'center', color: colors.descColor },
  setText: { color: colors.textColor },
}))
