/*
 * Lets the user pick one photo, uploads it and tells the panel to use it, while a preview follows
 * each step. `choosePicture` does the work and reports through `show`, the setter of the page's
 * `own` state: first the path alone, then the path with its address, or undefined if a step fails.
 * The page compares `own` with the address in the panel's state to decide which picture to draw.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { uploadPicture } from '../../../../connectivity/uploads/pictures'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { toText } from '../../../../core/util/outside'
import { MediaModule } from '../../../../native/media'
import { commandThing } from '../../../../things/command/commandThing'
import type { Thing } from '../../../../things/model/Thing'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { stateOf } from '../../../../things/protocol/stateOf'
import { Image } from '../../../../ui/icons'
import { MainButton } from '../../../../ui/page/Buttons'
import { Page } from '../../../../ui/page/Page'
import { useOnce } from '../../../../ui/touch/useOnce'
import { mayPickFiles } from '../../../../ui/permissions/mayPickFiles'
import { QXText } from '../../../../ui/text/QXText'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { DEVICE_SETTING_IMAGE } from '../../../../ui/touch/DEVICE_SETTING_IMAGE'
import { QXImage } from '../../../../ui/touch/QXImage'
import { MIRAVO_PRO_PROTOCOL } from '../protocol'

/** A photo on the phone; `address` is its upload, once the panel has accepted it. */
interface OwnPicture {
  path: string
  address?: string
}
/** Lets the user choose a photo and sends it to the panel. The page shows it meanwhile, through `show`. */
async function choosePicture(panel: Thing, show: (picture?: OwnPicture) => void): Promise<void> {
  if (!(await mayPickFiles())) return
  const [picked] = await MediaModule.pickFiles({ kind: 'photo', limit: 1 })
  // Returning before `show` leaves `own` as it was, so the page goes on showing the earlier
  // picture.
  if (!picked) return
  show({ path: picked.uri })
  // The preview is already up at this point. What goes to the panel is the result of this upload,
  // not the local path, which only this phone can open.
  const customScreen = await uploadPicture(picked)
  if (!customScreen) toast('SCREEN_PICTURE_FAILED')
  // An empty upload result stops the expression here, so no command goes out and `isDone` is
  // false.
  const isDone = Boolean(customScreen) && (await commandThing(panel, { customScreen }))
  // Keeping the address with the path lets the page notice later that the panel has another
  // picture. On failure, undefined drops the preview and the page falls back to the picture in the
  // panel's state.
  show(isDone ? { path: picked.uri, address: customScreen! } : undefined)
  if (isDone) toast('SUCCED')
}

/**
 * Fixed rather than taken from the colour scheme, because it is drawn on the panel's frame, whose
 * dark background is fixed too.
 */
const pale = '#94A09B'
/** Stands in for a picture that is missing or can't be loaded. */
const NoPicture = () => <Image size={HorizontalSize(72)} color={pale} />

/** Chooses a photo of the user's for the panel's resting screen. */
export default observer(function CustomScreen({ navigation, route }: ScreenProps<'CustomScreen'>) {
  const styles = pictureStyles.use()
  const thing = useCurrentThing(route.params.thing, navigation)
  const [own, show] = useState<OwnPicture>()
  const [isBusy, choose] = useOnce(() => choosePicture(thing, show))
  const known = toText(stateOf(thing, MIRAVO_PRO_PROTOCOL)?.customScreen)
  // Without an address, `own.address ?? known` is `known` itself, so the local file is drawn
  // during the upload. With address A, it is drawn as long as the panel's state also says A; once
  // the state says B, B is drawn.
  const uri = own && (own.address ?? known) === known ? own.path : known // another phone may have chosen since
  // A template without `customScreenConfig` gives the empty object, so both defaults apply. The
  // empty second text then leaves out its line below.
  const { mainTranslation = I18n.t('UPLOAD_SCREEN_TIPS'), otherTranslation = '' } =
    thing.template.settingTemplate.customScreenConfig?.translation() ?? {}
  return (
    <Page
      navigation={navigation}
      title={I18n.t('CUSTOM_UIID195')}
      bottom={
        <MainButton
          name={I18n.t(uri ? 'SCREEN_PICTURE_OTHER' : 'SCREEN_PICTURE_CHOOSE')}
          busy={isBusy}
          onPress={() => void choose()}
        />
      }
    >
      <View style={styles.panel}>
        {uri ? (
          <QXImage source={{ uri }} imgErr={NoPicture} resizeMode="cover" style={styles.picture} />
        ) : (
          <View style={styles.empty}>
            <NoPicture />
            <QXText role="note" style={styles.none}>
              {I18n.t('SCREEN_PICTURE_NONE')}
            </QXText>
          </View>
        )}
      </View>
      <View style={styles.tips}>
        <QXImage source={DEVICE_SETTING_IMAGE.ICON_WARN} style={styles.warning} />
        <View style={styles.words}>
          <QXText role="body">{mainTranslation}</QXText>
          {!!otherTranslation && <QXText role="note">{otherTranslation}</QXText>}
        </View>
      </View>
    </Page>
  )
})

/**
 * `picture` and `empty` share the ratio 1.6, so the frame keeps its height when a photo replaces
 * the placeholder: at a width of 320, both are 200 high.
 */
const pictureStyles = createStyles((colors) => ({
  /** The same in the light and the dark scheme. */
  panel: {
    padding: HorizontalSize(20),
    borderWidth: 1,
    borderColor: colors.separatorColor,
    borderRadius: radius.card,
    backgroundColor: '#0e1113',
  },
  picture: { width: '100%', aspectRatio: 1.6, borderRadius: radius.field },
  empty: { aspectRatio: 1.6, alignItems: 'center', justifyContent: 'center', gap: HorizontalSize(20) },
  none: { color: pale },
  tips: { flexDirection: 'row', gap: HorizontalSize(20), paddingHorizontal: HorizontalSize(30) },
  warning: { width: HorizontalSize(44), height: HorizontalSize(44) },
  words: { flex: 1, gap: HorizontalSize(12) },
}))
