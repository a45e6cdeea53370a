import { observer } from 'mobx-react-lite'
import { type ComponentProps, useState } from 'react'
import type { ScreenNavigation } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { useDraft } from '../../../../things/changes/Draft'
import type { Stored } from '../../../../things/changes/stored'
import type { Params } from '../../../../things/templates/template'
import { DangerButton } from '../../../../ui/page/Buttons'
import { closePage } from '../../../../ui/page/leaving'
import { Page } from '../../../../ui/page/Page'
import { readDraft, writePart } from './draft'
import { SceneForm } from './SceneForm'

interface Props {
  navigation: ScreenNavigation
  /** The scene's stored values. */
  scene: Stored<Params>
  /** Values for fields that aren't stored. */
  factory?: Params | undefined
  /** False for scenes in white. */
  hasColors?: boolean
  belowColors?: ComponentProps<typeof SceneForm>['belowColors']
  /** Offers to send the scene as it came from the factory. */
  mayReset?: boolean
}

/**
 * Edits one scene of a light. Nothing changes until "Save"; fields that weren't edited stay as other phones have set them.
 */
export const EditScenePage = observer(function EditScenePage(props: Props) {
  const { navigation, scene, factory, hasColors, belowColors, mayReset } = props
  const draft = useDraft(() => scene)
  const [isResetting, setResetting] = useState(false)
  const reset = async () => {
    setResetting(true)
    const isDone = await scene.change((fresh) => ({ ...fresh, ...factory }))
    setResetting(false)
    if (isDone) closePage(navigation)
  }
  const shown = readDraft(draft.value, factory)
  return (
    <Page navigation={navigation} title={I18n.t('EDIT')} draft={draft}>
      <SceneForm
        {...{ hasColors, belowColors }}
        draft={shown}
        onChange={(part) => draft.edit(writePart(shown, part))}
      />
      {mayReset && factory && (
        <DangerButton name={I18n.t('RESET_SCENE')} busy={isResetting} onPress={() => void reset()} />
      )}
    </Page>
  )
})
