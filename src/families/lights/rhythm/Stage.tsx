/*
 * Draws one tile for each lamp it is given and lets the tiles glow along with the show. React
 * renders the tiles, names and notes, while colour and strength bypass it: the tiles' refs put
 * their views into a map, and a painter installed on `rhythmShow` restyles those views for each
 * analysed window of sound. The painter holds for as long as `Stage` is mounted. The show also
 * calls it without lights when it stops, which darkens the tiles.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { AccessibilityInfo, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { Lightbulb } from '../../../ui/icons'
import { restyle, scaleView } from '../../../ui/sliders/direct'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import type { LightNow } from './analyser'
import { rhythmShow } from './RhythmShow'

const halo = 20

/** The parts of a tile that move with the music. */
interface Tile {
  disc: View | null
  glow: View | null
}

/**
 * Shows a lamp's light in its tile; `isCalm`: without movement. It changes the views directly, because 40 changes a second
 * are too many for React.
 */
function paint({ disc, glow }: Tile, light: LightNow | undefined, isCalm: boolean): void {
  // No light gives 0, so the tile goes dark. In calm mode the strength stays at 0.8 and only the
  // colour still changes.
  const strength = light ? (isCalm ? 0.8 : light.energy) : 0
  const backgroundColor = light && `rgb(${light.color.RGB.join()})`
  // Without a light the colour is left out rather than cleared; opacity 0 hides it.
  restyle(disc, { ...(backgroundColor && { backgroundColor }), opacity: strength })
  restyle(glow, {
    // filled, as it grows past the disc
    ...(backgroundColor && { backgroundColor, boxShadow: `0 0 ${halo}px ${halo / 2}px ${backgroundColor}` }),
    opacity: strength * 0.6,
  })
  // With an energy of 0.5 the disc's colour has opacity 0.5, the glow 0.3, and the glow is scaled
  // to 1.175.
  if (!isCalm) scaleView(glow, 1 + strength * 0.35)
}

/** Why the lamp doesn't take part in the show; undefined if it does. */
function getReasonLeftOut(thing: Thing): string | undefined {
  if (!thing.mdns) return I18n.t(thing.online ? 'RHYTHM_NOT_IN_LAN' : 'RHYTHM_OFFLINE')
  // While the show is still starting, lamps that haven't answered yet aren't marked. One that
  // accepts late loses its note, as `isPlaying` reads observable state.
  const isLeftOut = rhythmShow.state === 'running' && !rhythmShow.isPlaying(thing)
  return isLeftOut ? I18n.t('RHYTHM_LEFT_OUT') : undefined
}

/** The tile of one lamp. Before the show a press lets the lamp blink. */
const Light = observer(function Light({ thing, tile }: { thing: Thing; tile: Tile }) {
  const styles = stageStyles.use()
  const reason = getReasonLeftOut(thing)
  return (
    <QXTouchableOpacity
      accessibilityLabel={reason ? `${thing.name}, ${reason}` : thing.name}
      disabled={rhythmShow.state !== 'stopped'}
      disabledStyle={styles.noVeil}
      timeOutInterval={-1}
      style={[styles.light, reason !== undefined && styles.away]}
      onPress={() => void rhythmShow.identify(thing)}
    >
      <View style={styles.lamp}>
        <View ref={(view) => void (tile.glow = view)} style={styles.glow} />
        <View style={styles.disc}>
          <Lightbulb size={HorizontalSize(48)} color={styles.icon.color} />
          <View ref={(view) => void (tile.disc = view)} style={styles.color} />
        </View>
      </View>
      <QXText role="note" numberOfLines={2} style={styles.name}>
        {thing.name}
      </QXText>
      {reason && <QXText role="small">{reason}</QXText>}
    </QXTouchableOpacity>
  )
})

/** The lights of the show, in the colours that the lamps get. */
export const Stage = observer(function Stage({ lights }: { lights: readonly Thing[] }) {
  // One map for the component's whole life. It is changed in place, so filling it causes no
  // render.
  const [tiles] = useState(() => new Map<string, Tile>())
  useEffect(() => {
    // Movement is on until the system's answer arrives, and stays on if the query fails.
    let isCalm = false
    void AccessibilityInfo.isReduceMotionEnabled().then(
      (less) => (isCalm = less),
      () => undefined,
    )
    // The index counts in `playing`, not in the `lights` on the page, because `now` has the order
    // of the show: the second lamp in `playing` gets `now[1]`, even if the first has no tile.
    rhythmShow.paint = (now) =>
      rhythmShow.playing.forEach(({ deviceid }, index) => {
        const tile = tiles.get(deviceid)
        // Looked up anew, as `playing` keeps lamps that have left the home; these find nothing
        // here and go dark.
        const thing = ThingsStore.findDeviceEntityById(deviceid)
        if (tile) paint(tile, thing && rhythmShow.isPlaying(thing) ? now?.[index] : undefined, isCalm)
      })
    // The show can outlast the page, and then goes on calling a painter that does nothing.
    return () => void (rhythmShow.paint = () => {})
  }, [tiles])
  const getTile = (id: string): Tile => {
    // Each render must hand out the same object for a lamp, since its refs write to it and the
    // painter reads from it.
    if (!tiles.has(id)) tiles.set(id, { disc: null, glow: null })
    return tiles.get(id)!
  }
  return (
    <View style={stageStyles.use().stage}>
      {lights.map((thing) => (
        <Light key={thing.deviceid} thing={thing} tile={getTile(thing.deviceid)} />
      ))}
    </View>
  )
})

const stageStyles = createStyles((colors) => {
  // For a disc of 120 the lamp's box is 180 and the glow 108. At full strength the glow grows to
  // about 146, which still fits the box.
  const disc = HorizontalSize(120)
  return {
    stage: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'center',
      rowGap: HorizontalSize(24),
      paddingTop: HorizontalSize(40), // the page cuts off what glows past its top
    },
    light: { width: '33%', alignItems: 'center', gap: 4 },
    away: { opacity: 0.5 },
    noVeil: { display: 'none' }, // it would dim the show
    lamp: { width: disc * 1.5, height: disc * 1.5, alignItems: 'center', justifyContent: 'center' },
    glow: { position: 'absolute', width: disc * 0.9, height: disc * 0.9, borderRadius: radius.round, opacity: 0 },
    disc: {
      width: disc,
      height: disc,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      borderRadius: radius.round,
      backgroundColor: colors.itemBackgroundColor,
    },
    color: { position: 'absolute', inset: 0, opacity: 0 },
    icon: { color: colors.textColor },
    name: { color: colors.textColor, paddingHorizontal: HorizontalSize(8), textAlign: 'center' },
  }
})
