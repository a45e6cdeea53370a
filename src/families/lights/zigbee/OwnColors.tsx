import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { I18n } from '../../../core/texts/I18n'
import { changeTag } from '../../../things/changes/changeTag'
import type { Thing } from '../../../things/model/Thing'
import { type Rgb, rgbToHex } from '../../../ui/colour/colour'
import { mostShortcuts, ShortcutRow } from '../../../ui/colour/ShortcutPickers'
import { QXText } from '../../../ui/text/QXText'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { type HueColor, toHue, toRgb } from './hues'

/** A scene's tag holds the colours that it last moved through, and behind them those that people have set aside. */
interface TaggedColor extends HueColor {
  isKept?: true
}
const toList = (stored: unknown): TaggedColor[] => (Array.isArray(stored) ? stored : [])
/** There is no record of a group that could keep any. */
const readTag = (thing: Thing, scene: string) => (thing.groupThing ? [] : toList(thing.rawTags[scene]))
const isSame = (a: HueColor, b: HueColor): boolean => a.hue === b.hue && a.saturation === b.saturation

async function change(thing: Thing, scene: string, edit: (fresh: TaggedColor[]) => TaggedColor[]): Promise<boolean> {
  const { error, failed, record } = await changeTag<TaggedColor>(thing, scene, (fresh) => edit(toList(fresh)) as never)
  if (failed === 'signedOut') return false
  if (error) ToastUtil.showToast(I18n.t('CURRENT_NETWORK_NOT_USABLE'))
  else thing.updateTags({ [scene]: toList(record) })
  return !error
}

export const getSceneColors = (thing: Thing, scene: string): HueColor[] =>
  readTag(thing, scene).filter(({ isKept }) => !isKept)
export const keepSceneColors = async (thing: Thing, scene: string, colors: readonly HueColor[]): Promise<boolean> =>
  Boolean(thing.groupThing) || change(thing, scene, (fresh) => [...colors, ...fresh.filter(({ isKept }) => isKept)])

interface Props {
  thing: Thing
  scene: string
  /** The one that is being changed. */
  color: Rgb
  onPress(color: Rgb): void
}

/** The user's own colours for one scene: a press takes one, "+" keeps the present one, a long press removes it. */
export const OwnColors = observer(function OwnColors({ thing, scene, color, onPress }: Props) {
  const styles = ownStyles.use()
  if (thing.groupThing) return null
  const own = readTag(thing, scene).filter(({ isKept }) => isKept)
  const now = toHue(color)
  const keep = (fresh: TaggedColor[]): TaggedColor[] => {
    const kept = fresh.filter(({ isKept }) => isKept)
    const hasRoom = kept.length < mostShortcuts && !kept.some((one) => isSame(one, now))
    return hasRoom ? [...fresh, { ...now, isKept: true }] : fresh
  }
  const remove = (index: number) =>
    change(thing, scene, (fresh) => fresh.filter((one) => !(one.isKept && isSame(one, own[index]!))))
  return (
    <View style={styles.line}>
      <QXText role="note" style={styles.name}>
        {I18n.t('BELT_OWN_COLORS')}
      </QXText>
      <ShortcutRow
        fixed={[]}
        own={own.map((one) => ({ ...one, br: 100 }))}
        now={{ ...now, br: 100 }}
        colorOf={(one) => {
          const { r, g, b } = toRgb(one)
          return rgbToHex(r, g, b)
        }}
        isNow={(one) => isSame(one, now)}
        onPress={(one) => onPress(toRgb(one))}
        onKeep={() => void change(thing, scene, keep)}
        onRemove={(index) => void remove(index)}
      />
    </View>
  )
})

const ownStyles = createStyles(() => ({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  name: { flexShrink: 1 },
}))
