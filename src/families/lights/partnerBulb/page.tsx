import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { useFocused } from '../../../core/navigation/useFocused'
import { I18n } from '../../../core/texts/I18n'
import { isBusy } from '../../../things/command/onItsWay'
import { getAsked, toggleThing } from '../../../things/command/toggleThing'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { isMasked } from '../../../things/detail/DeviceMaskComponent'
import { DetailPage } from '../../../things/detail/DetailPage'
import { type DetailProps, detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { onlyLast, defaultPace } from '../../../things/kits/pacer/Pacer'
import type { Thing } from '../../../things/model/Thing'
import { rgbToHex } from '../../../ui/colour/colour'
import { Lightbulb, Music, Palette, Power, Sparkles } from '../../../ui/icons'
import { useScreenOn } from '../../../ui/small/useScreenOn'
import { Ring } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { LightBody } from '../shared/LightBody'
import { mayListen } from '../shared/mayListen'
import { playStoredScene } from '../shared/playScene'
import { LAN_FIVE_COLOR_BULB_PROTOCOL, RHYTHM } from './LAN_FIVE_COLOR_BULB_PROTOCOL'
import { findPartnerScene } from './presets'
import { SoundShow } from './SoundShow'
import { openScenes } from './sceneSheet'

type Bulb = LAN_FIVE_COLOR_BULB_PROTOCOL
type Props = DetailProps & { protocol: Bulb; show: SoundShow }

/** Lets the bulb follow the sound around the phone while `isOn`. */
function useShow(thing: Thing, isOn: boolean): SoundShow {
  const [show] = useState(() => new SoundShow(thing))
  useEffect(() => {
    if (!isOn) return
    void show.start()
    return () => void show.stop()
  }, [show, isOn])
  return show
}

/** The action bar. A press on a kind of light switches the bulb to it, with its last values. */
function getBar({ thing, navigation, protocol: bulb, show }: Props): DetailBarEntry[] {
  const isOn = bulb.advertising || bulb.isOn()
  const chooseKind = (ltype: string) => playStoredScene(thing, [ltype], () => bulb.toLight(ltype), true)
  const startMusic = async () => {
    if (isOn && bulb.ltype === RHYTHM) await show.start() // the bulb plays to music already, but the microphone wasn't allowed
    else if (await mayListen()) await chooseKind(RHYTHM)
  }
  const createEntry = (
    source: typeof Music,
    text: string,
    isChosen: boolean,
    onPress: () => unknown,
  ): DetailBarEntry => ({
    source,
    text,
    chosen: isOn && isChosen,
    resting: !isOn,
    onPress: () => void (isOn && onPress()),
  })
  const { ltype } = bulb
  return [
    createEntry(Lightbulb, I18n.t('RGB_WHITE_LIGHT'), ltype === 'white', () => chooseKind('white')),
    createEntry(Palette, I18n.t('RGB_COLOURFUL_LIGHT'), ltype === 'color', () => chooseKind('color')),
    createEntry(Sparkles, I18n.t('RGB_SCENARIO'), Boolean(findPartnerScene(ltype)), () =>
      openScenes({ thing, bulb, navigation }),
    ),
    createEntry(Music, I18n.t('RHYTHM_LIVE'), ltype === RHYTHM, startMusic),
    ...getTimerEntries(navigation, thing),
  ]
}

/** The colour of the power sign, which lies on a pale disc. */
const ink = '#17211E'

/** The page while the bulb plays to music. Its background has the bulb's colour. */
const MusicPage = observer(function MusicPage(props: Props & { onPower(): void }) {
  const styles = pageStyles.use()
  const { thing, protocol: bulb, show } = props
  const { r, g, b } = show.color ?? bulb.soundColor
  useScreenOn()
  return (
    <DetailPage isLit lightColor={rgbToHex(r, g, b)} bar={getBar(props)}>
      <View style={styles.middle}>
        <QXTouchableOpacity
          accessibilityRole="switch"
          timeOutInterval={-1}
          accessibilityLabel={thing.name}
          aria-checked
          aria-busy={isBusy(thing)}
          style={styles.power}
          onPress={props.onPower}
        >
          {isBusy(thing) ? (
            <Ring size={HorizontalSize(72)} color={ink} />
          ) : (
            <Power size={HorizontalSize(72)} color={ink} />
          )}
        </QXTouchableOpacity>
      </View>
    </DetailPage>
  )
})

export default detailScreen(LAN_FIVE_COLOR_BULB_PROTOCOL, function PartnerBulbPage(props) {
  const { thing, navigation, protocol: bulb } = props
  const isOn = bulb.advertising ? undefined : bulb.isOn()
  const playsMusic = isOn !== false && bulb.ltype === RHYTHM
  const isInFront = useFocused(navigation) && AppStateStore.appState !== 'background' && !isMasked(thing)
  /** The power key has stopped the music of a bulb that never answers. The next press, or another kind of light, ends that. */
  const [isPaused, setPaused] = useState(false)
  if (isPaused && !playsMusic) setPaused(false)
  const isGoingOff = bulb.advertising ? isPaused : getAsked(thing) === false // the music goes on if "off" is refused
  const show = useShow(thing, playsMusic && isInFront && !isGoingOff)
  const pressPower = () => {
    const wasPlaying = show.stop() // first, as it may still send a colour
    setPaused(wasPlaying && bulb.advertising)
    void toggleThing(thing)
  }
  if (playsMusic) return <MusicPage {...props} show={show} onPower={pressPower} />
  const scene = findPartnerScene(bulb.ltype)
  return (
    <LightBody
      {...{ isOn }}
      {...bulb.getTabs()}
      shownKind={bulb.shownKind}
      light={bulb.sceneLight}
      hasTabs={false}
      hidesWhileOff
      note={scene && I18n.t(scene.title)}
      path={bulb.getDimmableApi()}
      pace={bulb.advertising ? onlyLast : defaultPace}
      bar={getBar({ ...props, show })}
    />
  )
})

const pageStyles = createStyles(() => ({
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  /** White in both colour schemes, because the page has the bulb's colour. */
  power: {
    width: HorizontalSize(180),
    height: HorizontalSize(180),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: 'rgba(255, 255, 255, 0.82)',
  },
}))
