/*
 * Draws a watch from plain views and an SVG strap, and puts the user's first devices on its face.
 * The parts are stacked in the order in which they are rendered: the case comes last and covers
 * the inner ends of the strap and the inner edges of the crown and button. The picture and its
 * lines are observers, so a renamed or switched device shows at once.
 */
import { observer } from 'mobx-react-lite'
import { useId } from 'react'
import { View } from 'react-native'
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg'
import { SchemeContext } from '../../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../../core/look/createStyles'
import { radius } from '../../../../core/look/type'
import { I18n } from '../../../../core/texts/I18n'
import { writeTime } from '../../../../core/util/words'
import { QXDeviceIcon } from '../../../../things/cards/parts'
import { isLit } from '../../../../things/cards/state'
import { isStateCurrent } from '../../../../things/model/stateAge'
import type { Thing } from '../../../../things/model/Thing'
import { QXText } from '../../../../ui/text/QXText'
import { spoken } from '../../../../ui/text/spoken'
import { watchThings } from '../watchThings'

/**
 * Outer size of the case. The crown and the button start at `width / 2 - 2` from the middle, which
 * is 96, so they reach 2 under the case's edge at 98.
 */
const width = 196
const height = 232
/**
 * The case is centred in 240 by 344, which leaves 22 on either side for the crown and 56 above and
 * below for the strap. It thus spans 56 to 288 from the top.
 */
const stage = { width: 240, height: height + 112 }
/** How many devices the watch's face has room for. */
const maxShown = 3

/** A device on the watch's face. */
const DeviceLine = observer(function DeviceLine({ thing }: { thing: Thing }) {
  const styles = watchStyles.use()
  const isOn = isLit(thing)
  // Whether the state is current is asked first, so a lit device with an outdated state is
  // announced as offline. The word goes only to screen readers; the line itself shows the name.
  const state = I18n.t(!isStateCurrent(thing) ? 'OFFLINE' : isOn ? 'ON' : 'OFF')
  return (
    <View accessible accessibilityLabel={spoken(thing.name, state)} style={[styles.line, isOn && styles.lit]}>
      <QXDeviceIcon thing={thing} size={48} />
      <QXText role="small" numberOfLines={1} style={styles.name}>
        {thing.name}
      </QXText>
    </View>
  )
})

/** The strap of the watch, which fades towards its ends. */
function Strap({ color }: { color: string }) {
  // The gradient's name, by which both halves refer to it. It is unique to this strap, so two
  // pictures can't take each other's gradient.
  const id = useId()
  // Half of 240, so 120. A half is 128 wide at the case, from 56 to 184, and narrows to 100 at its
  // outer end, from 70 to 170.
  const middle = stage.width / 2
  /** One half of the strap, from the edge of the case outwards. */
  const half = (y: number, way: 1 | -1) =>
    [`M${middle - 64} ${y}`, `L${middle - 50} ${y + way * 80}`, `H${middle + 50}`, `L${middle + 64} ${y}`, 'Z'].join('')
  // `userSpaceOnUse` lays one gradient over the full 344, so the halves fade at opposite ends;
  // measured by each shape, both would fade at both ends. `index % 3` is 0 for the first and last
  // stop, which makes them transparent, with full colour from about 69 to 275. The halves start at
  // 80 and 264, each 24 behind the case, so no gap shows at its rounded corners.
  return (
    <Svg {...stage} style={{ position: 'absolute' }}>
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="0" y2={stage.height} gradientUnits="userSpaceOnUse">
          {[0, 0.2, 0.8, 1].map((offset, index) => (
            <Stop key={offset} offset={offset} stopColor={color} stopOpacity={index % 3 ? 1 : 0} />
          ))}
        </LinearGradient>
      </Defs>
      <Path d={half(80, -1)} fill={`url(#${id})`} />
      <Path d={half(stage.height - 80, 1)} fill={`url(#${id})`} />
    </Svg>
  )
}

/** A picture of the watch with the first of the user's devices. */
export const WatchPicture = observer(function WatchPicture() {
  const styles = watchStyles.use()
  // With five devices the first three are drawn; with none, the face shows a text instead.
  const things = watchThings.shown.slice(0, maxShown)
  // The face is black in both modes, so everything inside it is rendered in the dark scheme to
  // stay readable. The time is read at each render, and no timer moves it on.
  return (
    <View style={styles.stage}>
      <Strap color={String(styles.strap.color)} />
      <View style={styles.crown} />
      <View style={styles.button} />
      <View style={styles.body}>
        <SchemeContext value="dark">
          <View style={styles.face}>
            <QXText role="small" digits style={styles.time}>
              {writeTime(Date.now())}
            </QXText>
            {things.map((thing) => (
              <DeviceLine key={thing.deviceid} thing={thing} />
            ))}
            {!things.length && (
              <QXText role="small" style={styles.empty}>
                {I18n.t('WATCH_SHOWS_NOTHING')}
              </QXText>
            )}
          </View>
        </SchemeContext>
      </View>
    </View>
  )
})

/** A watch has the same colours in light and dark mode. */
const watchStyles = createStyles((colors) => ({
  stage: { ...stage, alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
  strap: { color: colors.buttonBackgroundColor },
  crown: {
    position: 'absolute',
    left: '50%',
    top: 116,
    width: 9,
    height: 34,
    marginLeft: width / 2 - 2,
    borderRadius: 4,
    backgroundColor: '#7A8480',
  },
  button: {
    position: 'absolute',
    left: '50%',
    top: 176,
    width: 5,
    height: 46,
    marginLeft: width / 2 - 2,
    borderRadius: 3,
    backgroundColor: '#5C6662',
  },
  body: {
    width,
    height,
    padding: 10,
    borderRadius: 54,
    backgroundColor: '#2B3230',
    borderWidth: 2,
    borderColor: '#66706C',
  },
  face: { flex: 1, gap: 6, padding: 12, borderRadius: 42, overflow: 'hidden', backgroundColor: '#000000' },
  time: { alignSelf: 'flex-end', marginEnd: 10, color: '#FFFFFF' },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 46,
    paddingHorizontal: 10,
    borderRadius: radius.field,
    backgroundColor: '#1A201E',
  },
  lit: { backgroundColor: '#153B31' },
  name: { flex: 1, color: '#F2F5F4' },
  empty: { flex: 1, textAlign: 'center', textAlignVertical: 'center', paddingTop: 50, color: '#A3AEA9' },
}))
