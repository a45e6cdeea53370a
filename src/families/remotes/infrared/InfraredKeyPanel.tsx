/*
 * Draws the remote of an infrared appliance from the layout for its `tid`; an air conditioner gets
 * `AcPanel` instead. Each column of the layout lists entries, which become a cross, a stepper or a
 * row of single keys. Below them come the digits, if the layout has them, and the extra keys from
 * `protocol.exKeys`. Keys drawn here get their touch props from one function, which enables only
 * those found in `protocol.rcCommand`, and presses lead back to the protocol.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { ELECTRIC_TYPE_AC } from '../../../connectivity/infrared/InfraredConstants'
import { YkInfraredHelper } from '../../../connectivity/infrared/YkInfraredHelper'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { ChevronDown, ChevronUp, Minus, Plus } from '../../../ui/icons'
import { LtrView } from '../../../ui/small/LtrView'
import { QXText } from '../../../ui/text/QXText'
import { getKeyColors } from '../shared/keyColors'
import { AcPanel } from './AcPanel'
import { ColumnList, InfraredKeyButton } from './keys'
import { getLayout, keyTable, nameKey, steppers } from './keyTable'
import { INFRARED_PROTOCOL } from './protocol'

interface Props {
  /** The remote, or a blaster that tries out a new one. */
  thing: Thing
  /**
   * Passed down to the keys for long presses, which hand it to `_onLongPress`.
   */
  navigation: ScreenNavigation
}
/**
 * What each part of the drawing passes on, so that a key at the bottom can build its touch props.
 */
interface PartProps {
  protocol: INFRARED_PROTOCOL
  navigation: ScreenNavigation
}
/** The touch props of a key. Keys that the appliance's remote lacks are pale: they can neither be sent nor learned. */
const createTouchProps = ({ protocol, navigation }: PartProps, key: string) =>
  Object.hasOwn(protocol.rcCommand, key)
    ? { onPress: () => protocol._onPress({ key }), onLongPress: () => protocol._onLongPress({ key, navigation }) }
    : { disabled: true }

interface PlacedProps extends PartProps {
  /**
   * For `ColumnEntry` this is a whole entry, which may hold several keys parted by spaces; for
   * `Key` it's a single key.
   */
  name: string
  isCaptioned: boolean
}
/** One key, with its name below if `isCaptioned`. */
function Key({ name: key, isCaptioned, ...props }: PlacedProps) {
  // The `!` relies on layouts that name only keys of `keyTable`; for another name this line would
  // throw.
  const { name, image } = keyTable[key]!
  // Both must hold: the protocol has a power-off, and `poweroff` is among the base keys of this
  // `tid`.
  const hasOwnOff = props.protocol.hasPowerOff() && YkInfraredHelper.isBaseKeyCode(props.protocol.tid, 'poweroff')
  // With a separate off key, `power` reads "on"; otherwise it keeps the name from `keyTable`.
  // Other keys aren't affected.
  const text = I18n.t(key === 'power' && hasOwnOff ? 'ON' : name)
  return (
    <InfraredKeyButton
      name={text}
      image={image}
      caption={isCaptioned ? text : undefined}
      {...createTouchProps(props, key)}
    />
  )
}

/** A pair of keys with their name in between, such as "volume". */
function Stepper({ name, ...props }: PartProps & { name: string }) {
  const styles = panelStyles.use()
  // `ColumnEntry` has checked that the name is in `steppers`, which is why the entry is taken as
  // present.
  const { keys, text } = steppers[name]!
  // The order must match `keys`: the first image belongs to the first key, drawn above the text,
  // and the second to the one below. Only `channel` gets arrows.
  const images = name === 'channel' ? [ChevronUp, ChevronDown] : [Plus, Minus]
  const renderStep = (key: string, image: typeof Plus) => (
    <InfraredKeyButton
      name={I18n.t(keyTable[key]!.name)}
      image={image}
      shape="step"
      {...createTouchProps(props, key)}
    />
  )
  return (
    <View style={styles.stepper}>
      {renderStep(keys[0], images[0]!)}
      <QXText role="small" style={styles.stepText}>
        {I18n.t(text)}
      </QXText>
      {renderStep(keys[1], images[1]!)}
    </View>
  )
}

/** The pad of four arrows around "OK". */
function Cross(props: PartProps) {
  const styles = panelStyles.use()
  // Arrow names are translated through `keyTable`, while the centre key is written as "OK" in all
  // languages and isn't looked up there.
  const renderArrow = (key: string) => {
    const { name, image } = keyTable[key]!
    return <InfraredKeyButton name={I18n.t(name)} image={image} shape="arrow" {...createTouchProps(props, key)} />
  }
  return (
    <View style={styles.cross}>
      {renderArrow('up')}
      <View style={styles.crossRow}>
        {renderArrow('left')}
        <InfraredKeyButton name="OK" text="OK" shape="centre" {...createTouchProps(props, 'ok')} />
        {renderArrow('right')}
      </View>
      {renderArrow('down')}
    </View>
  )
}

/** One entry of a column, as described at `Layout`. */
function ColumnEntry({ name, ...props }: PlacedProps) {
  const styles = panelStyles.use()
  // This check and the next must come before the split: `cross` or a stepper's name would
  // otherwise be taken for a single key and looked up in `keyTable`.
  if (name === 'cross') return <Cross {...props} />
  if (name in steppers) return <Stepper name={name} {...props} />
  // An entry `power poweroff` gives two keys side by side if the protocol has a power-off, and
  // only `power` if not.
  const keys = name.split(' ').filter((key) => key !== 'poweroff' || props.protocol.hasPowerOff())
  // In a layout with a single column `wide` comes later in the array and wins, so the gap between
  // the keys grows from 36 to 120.
  return (
    <View style={[styles.side, getLayout(props.protocol.tid).columns.length === 1 && styles.wide]}>
      {keys.map((key) => (
        <Key key={key} name={key} {...props} />
      ))}
    </View>
  )
}

/**
 * Each string is one row and is spread into its characters: "123" gives the keys "1", "2" and "3".
 * A digit is at once the label, the React key and the name looked up in `rcCommand`. The lone "0"
 * is centred by `digitRow`.
 */
const digitRows = ['123', '456', '789', '0']
function DigitPad(props: PartProps) {
  const styles = panelStyles.use()
  return (
    <View style={styles.digits}>
      {digitRows.map((row) => (
        <View key={row} style={styles.digitRow}>
          {[...row].map((digit) => (
            <InfraredKeyButton key={digit} name={digit} text={digit} {...createTouchProps(props, digit)} />
          ))}
        </View>
      ))}
    </View>
  )
}

/** The drawn remote of an appliance. A press sends the key's code, a long press learns another code from the old remote. */
export const InfraredKeyPanel = observer(function InfraredKeyPanel({ thing, navigation }: Props) {
  // This hook has to stay above the early returns, as React needs the same hooks in the same order
  // at each render.
  const styles = panelStyles.use()
  const protocol = stateOf(thing, INFRARED_PROTOCOL)
  // A thing without infrared state draws nothing.
  if (!protocol) return null
  const part = { protocol, navigation }
  // Leaves before a layout is looked up, so neither columns nor extra keys are drawn for an air
  // conditioner.
  if (protocol.tid === ELECTRIC_TYPE_AC) return <AcPanel {...part} />
  const { columns, hasDigits } = getLayout(protocol.tid)
  // Captions appear below the keys of each column's first entry, or below all single keys if
  // there's just one column: with three columns, row 0 is captioned and row 1 isn't. Crosses and
  // steppers receive the flag too but don't use it. Extra keys pass through `createTouchProps`
  // like the others, so one without a command is pale.
  return (
    <LtrView style={styles.body}>
      <View style={styles.columns}>
        {columns.map((names, place) => (
          <View key={place} style={styles.column}>
            {names.map((name, row) => (
              <ColumnEntry key={name} name={name} isCaptioned={!row || columns.length === 1} {...part} />
            ))}
          </View>
        ))}
      </View>
      {hasDigits && <DigitPad {...part} />}
      <ColumnList
        data={protocol.exKeys}
        numColumns={3}
        renderItem={({ item: { key } }) => (
          <InfraredKeyButton
            key={key}
            name={nameKey(key)}
            text={nameKey(key)}
            shape="wide"
            {...createTouchProps(part, key)}
          />
        )}
      />
    </LtrView>
  )
})

/**
 * Exported, so a change here may also show outside this panel. `stepper` and `cross` have the key
 * colour themselves, which makes their keys look like one piece.
 */
export const panelStyles = createStyles((colors) => {
  const { key } = getKeyColors(colors)
  return {
    body: {
      gap: HorizontalSize(56),
      paddingVertical: HorizontalSize(48),
      paddingHorizontal: HorizontalSize(32),
      borderRadius: HorizontalSize(72),
      backgroundColor: colors.itemBackgroundColor,
    },
    columns: { flexDirection: 'row', justifyContent: 'space-around' },
    column: { alignItems: 'center', justifyContent: 'space-between', gap: HorizontalSize(36) },
    side: { flexDirection: 'row', gap: HorizontalSize(36) },
    wide: { gap: HorizontalSize(120) },
    stepper: { alignItems: 'center', borderRadius: radius.round, backgroundColor: key },
    stepText: { color: colors.descColor, paddingVertical: HorizontalSize(16) },
    cross: { alignItems: 'center', borderRadius: radius.round, backgroundColor: key },
    crossRow: { flexDirection: 'row' },
    digits: { gap: HorizontalSize(28) },
    digitRow: { flexDirection: 'row', justifyContent: 'center', gap: HorizontalSize(72) },
  }
})
