/*
 * Draws the panel as its owner sees it on the wall: getButtons supplies six tiles, which sit on
 * the glass above the list of devices. Pressing a tile opens the editor of that button and does
 * not start its scene. The setting rows open the same editor by way of a list.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { SubDeviceList } from '../../../things/kits/hub/SubDeviceList'
import { isOwners } from '../../../things/settings/deviceRows'
import { LtrView } from '../../../ui/small/LtrView'
import { PanelGlass, PanelTile } from '../shared/PanelGlass'
import { getButtons, pictureOf } from './buttons'

/** A panel whose buttons start scenes, and the devices behind it. Its owner gives each button a name and a picture. */
export default detailScreen(function ScenePanelPage({ thing, navigation }) {
  const styles = panelStyles.use()
  // For anyone but the owner, onPress is undefined, which makes PanelTile disable the press while
  // the tile looks the same.
  const isOwn = isOwners(thing)
  return (
    <DetailPage bar={getTimerEntries(navigation, thing)}>
      <PanelGlass wallpaperId={5}>
        {/* the panel reads from the left in every language */}
        <LtrView style={styles.buttons}>
          {getButtons(thing).map((button) => (
            <View key={button.index} style={styles.place}>
              <PanelTile
                name={button.title}
                icon={pictureOf(button)}
                onPress={
                  isOwn ? () => navigation.push('SceneDetailEditingScreen', { thing, index: button.index }) : undefined
                }
              />
            </View>
          ))}
        </LtrView>
      </PanelGlass>
      <SubDeviceList isCounted />
    </DetailPage>
  )
})

/**
 * Three places of 33.33% take 99.99% of a line, so they fit, and the six buttons wrap into two
 * lines of three.
 */
const panelStyles = createStyles(() => ({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', padding: HorizontalSize(14) },
  place: { width: '33.33%' },
}))
