import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { I18n } from '../../../core/texts/I18n'
import { mayWriteTag } from '../../../things/changes/changeTag'
import { tagOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { type Rgb, rgbToHex } from '../../../ui/colour/colour'
import { maxShortcuts, ShortcutRow } from '../../../ui/colour/ShortcutPickers'
import { QXText } from '../../../ui/text/QXText'
import { type HueColor, toHue, toRgb } from './hues'

/** A colour in a scene's tag, which has the scene's present colours and the users' favourite colours. */
interface TaggedColor extends HueColor {
  /** Marks favourite colours. */
  isKept?: true
}
const isColor = (entry: unknown): entry is TaggedColor => typeof (entry as TaggedColor | null)?.hue === 'number'
/** The colours in a scene's tag. Unreadable entries stay there. */
export const colorsOf = (thing: Thing, scene: string): Stored<readonly TaggedColor[]> =>
  tagOf<readonly TaggedColor[]>(thing, scene, (raw) => (Array.isArray(raw) ? raw : []))
const isSame = (a: HueColor, b: HueColor): boolean => a?.hue === b.hue && a.saturation === b.saturation

/** The scene's present colours. */
export const getSceneColors = (thing: Thing, scene: string): HueColor[] =>
  colorsOf(thing, scene)
    .getKnown()
    .filter((one) => isColor(one) && !one.isKept)
/** Stores the scene's present colours; the favourite ones stay. */
export const keepSceneColors = (thing: Thing, scene: string, colors: readonly HueColor[]): Promise<boolean> =>
  colorsOf(thing, scene).change((fresh) => [...colors, ...fresh.filter((one) => !isColor(one) || one.isKept)])

interface Props {
  thing: Thing
  scene: string
  /** The colour that is being edited. */
  color: Rgb
  onPress(color: Rgb): void
}

/**
 * The users' favourite colours for one scene: a press uses a colour, "+" adds the present one, a long press removes one. A
 * borrower can only use them, as they are stored with the scene.
 */
export const OwnColors = observer(function OwnColors({ thing, scene, color, onPress }: Props) {
  const styles = ownStyles.use()
  if (thing.groupThing) return null
  const colors = colorsOf(thing, scene)
  const own = colors.getKnown().filter((one) => isColor(one) && one.isKept)
  const mayChange = mayWriteTag(thing.deviceid, scene)
  if (!mayChange && !own.length) return null
  const now = toHue(color)
  const keepColor = () =>
    colors.change((fresh) => {
      const kept = fresh.filter((one) => isColor(one) && one.isKept)
      const hasRoom = kept.length < maxShortcuts && !kept.some((one) => isSame(one, now))
      return hasRoom ? [...fresh, { ...now, isKept: true }] : fresh
    })
  const removeColor = (index: number) =>
    colors.change((fresh) => fresh.filter((one) => !(one?.isKept && isSame(one, own[index]!))))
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
        onKeep={mayChange ? () => void keepColor() : undefined}
        onRemove={mayChange ? (index) => void removeColor(index) : undefined}
      />
    </View>
  )
})

const ownStyles = createStyles(() => ({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  name: { flexShrink: 1 },
}))
