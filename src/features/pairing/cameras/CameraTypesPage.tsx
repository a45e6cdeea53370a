/*
 * Lets the user pick a way to add a camera and leads on to the screen where that way begins. One
 * factory builds three pages from two lists of ways and a picture. The list does more than fill
 * the rows: it also decides whether an account is checked before going on.
 */
import { useState } from 'react'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { CameraPicture, DoorbellPicture } from '../../../things/templates/pictures'
import type { Picture } from '../../../things/templates/template'
import { AudioLines, Pencil, QrCode, type Search, Wifi } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { needsAccount } from '../codes/needsAccount'
import { OutdoorCameraPicture } from '../categories/pictures'
import { PageHead } from '../PageHead'

/** One way to add a camera. */
interface Way {
  pairType: number
  icon: typeof Search
  name: TextKey
  text: TextKey
}
const { IOT_PAIR, P2P_PAIR } = PAIR_TYPE
/** For cameras of the app's own maker. */
const ownWays: readonly Way[] = [
  {
    pairType: IOT_PAIR.VOICE,
    icon: AudioLines,
    name: 'VOICE_PAIR_TITLE',
    text: 'CAMERA_BY_SOUND_TEXT',
  },
  {
    pairType: IOT_PAIR.MANUAL,
    icon: Pencil,
    name: 'CAMERA_BY_ID',
    text: 'CAMERA_BY_ID_TEXT',
  },
  {
    pairType: IOT_PAIR.QR_CODE,
    icon: QrCode,
    name: 'CAMERA_BY_CODE',
    text: 'CAMERA_BY_CODE_TEXT',
  },
]
/**
 * The last way borrows its icon and texts from the third of `ownWays` and changes only the type,
 * so reordering that list would change this one as well.
 */
const partnerWays: readonly Way[] = [
  {
    pairType: P2P_PAIR.WIFI,
    icon: Wifi,
    name: 'CAMERA_BY_WIFI',
    text: 'CAMERA_BY_WIFI_TEXT',
  },
  { ...ownWays[2]!, pairType: P2P_PAIR.QR_CODE },
]

/** Creates the page on which the user chooses how to add a camera. */
const createTypesPage = (ways: readonly Way[], Camera: Picture) =>
  function CameraTypesPage({ navigation }: ScreenProps) {
    // Holds the entry itself, because the rows compare by identity to show which is picked. The
    // first is chosen from the start, so a list mustn't be empty.
    const [chosen, setChosen] = useState(ways[0]!)
    const goOn = () => {
      const { pairType } = chosen
      // Applies to the page for own cameras only; when `needsAccount` returns true, the user stays
      // here.
      if (ways === ownWays && needsAccount(navigation)) return
      // Adding by hand has its own introduction, while the other ways first need a Wi-Fi and pass
      // their type along.
      if (pairType === IOT_PAIR.MANUAL) navigation.navigate('IotManualPairIntroduceScreen')
      else navigation.navigate('ChooseWifiScreen', { pairType })
    }
    return (
      <Page
        navigation={navigation}
        title={I18n.t('ADD_DEVICE')}
        bottom={<MainButton name={I18n.t('NEXT_STEP')} onPress={goOn} />}
      >
        <PageHead
          picture={<Camera size={HorizontalSize(240)} on />}
          title={I18n.t(chosen.name)}
          text={I18n.t(chosen.text)}
        />
        <Group>
          {ways.map((way) => (
            <Row
              key={way.pairType}
              icon={way.icon}
              name={I18n.t(way.name)}
              picked={way === chosen}
              onPress={() => setChosen(way)}
            />
          ))}
        </Group>
      </Page>
    )
  }
/**
 * Created once at module level: a page made anew during rendering would be a different component
 * and lose the user's choice.
 */
export const OwnCameraTypes = createTypesPage(ownWays, CameraPicture)
export const PartnerCameraTypes = createTypesPage(partnerWays, OutdoorCameraPicture)
export const DoorBellTypes = createTypesPage(partnerWays, DoorbellPicture)
