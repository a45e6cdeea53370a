/*
 * Shows the rows of the scene editor that are neither triggers nor actions, and decides which of
 * them suit the scene as it is now. Every decision is derived from the scene's condition, its id,
 * its devices and the signed-in user, so rows come and go while the user edits. Changes go through
 * the editor, by its change method or its submit method for the active time, and the observed
 * scene then redraws the rows.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { createDefaultWindow } from '../../../things/scenes/SceneEffectiveDateTime'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { ShowInCurrentHomeItem } from '../shared/ShowInCurrentHomeItem'
import { getMatterDeviceidsByScene, HubRow } from './hubs'
import type { SceneEditor } from './SceneEditor'

interface Props {
  editor: SceneEditor
  navigation: ScreenNavigation
}

/** Whether the scene is an automation. */
const judgeInterScene = ({ condition }: SceneEntity): boolean => condition?.type === 'and' || condition?.type === 'or'
/** Whether the active time is offered. A scene that starts at a time of day needs none, unless one was set already. */
const hasEffectiveTime = ({ condition }: SceneEntity): boolean =>
  condition!.triggers.every(({ isAnyTime }) => isAnyTime) ||
  condition!.effectiveDateTimes.some(({ type, weeks }) => type !== 'any' || weeks.length < 7)

/**
 * Offered, for example, while an automation has no triggers at all, since every() holds for an
 * empty list. With a trigger at a set time it stays only if a window limits something, such as one
 * of type 'any' with five days, as 5 < 7.
 */
const EffectiveTimeRow = observer(function EffectiveTimeRow({ editor, navigation }: Props) {
  // The default is used only if the list is empty. If there are several windows, the row shows and
  // hands over the first.
  const [window = createDefaultWindow()] = editor.scene.condition!.effectiveDateTimes
  const open = () =>
    navigation.navigate('NewSceneEffectiveDateTimeScreen', {
      effectiveDateTime: window,
      // The page that calls back passes its own navigation, and that one is used to leave it after
      // the window has been stored.
      onSubmitEffectiveTime: ({ effectiveDateTime, navigation: picker }: any) => {
        editor._onSubmitEffectiveTime(effectiveDateTime)
        picker.goBack()
      },
    })
  return <Row name={I18n.t('SCENE_TIME')} description={window.getDescStr(true)} onPress={open} />
})

const accountScreen = 'UserCenterOrvaneAccountScreen'
/** Without an e-mail address the row leads to the account. */
const EmailRow = observer(function EmailRow({ editor, navigation }: Props) {
  const { email } = currentUserStore
  const name = I18n.t('RECEIVE_EMAIL')
  if (!email)
    return (
      <Row
        name={name}
        description={I18n.t('PLEASE_ADD_AN_EMAIL_ADDRESS_TO_ACCOUNT')}
        {...(hasRoute(accountScreen) && {
          // If the account screen isn't registered, false is spread, which adds no property: the
          // row still explains what is lacking but has no press handler.
          onPress: () => navigation.navigate(accountScreen, { goBackRouteName: 'SceneAddOrUpdateScreen' }),
        })}
      />
    )
  const address = currentUserStore.getEncryptedAccount(email) ?? ''
  return (
    <Row
      name={name}
      description={I18n.t('SCENE_AN_EMAIL_SCENE').replace('%string', address)}
      on={editor.scene.notify}
      onToggle={(notify) => editor.change((scene) => scene.setNotify(notify))}
    />
  )
})

/** The scene's other settings: active time, notices, home tab, hub. */
export const SceneSettings = observer(function SceneSettings(props: Props) {
  const { editor } = props
  const { scene } = editor
  // Undefined while nothing starts the scene, which hides both the e-mail row and the home tab
  // row. The latter also needs an id, so a new scene doesn't have it before it is saved.
  // judgeInterScene has to stay in front of hasEffectiveTime, which reads the condition without
  // checking that there is one.
  const type = scene.condition?.type
  return (
    <Group>
      {judgeInterScene(scene) && hasEffectiveTime(scene) && <EffectiveTimeRow {...props} />}
      {type && type !== 'click' && currentUserStore.userRegion !== 'cn' && <EmailRow {...props} />}
      {type === 'click' && scene.id && (
        <ShowInCurrentHomeItem
          iconStateOn={scene.showOnHomepage}
          onPress={(showOnHomepage) => editor.change((one) => (one.showOnHomepage = showOnHomepage))}
        />
      )}
      {getMatterDeviceidsByScene(scene).length > 0 && (
        <HubRow scene={scene} onChoose={(controller) => editor.change((one) => (one.controller = controller))} />
      )}
    </Group>
  )
})
