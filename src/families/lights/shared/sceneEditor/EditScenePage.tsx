import { type ComponentProps, useState } from 'react'
import type { ScreenNavigation } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { leave } from '../../../../ui/page/leaving'
import type { Params } from '../../../../things/templates/template'
import { DangerButton } from '../../../../ui/page/Buttons'
import { Page, useHeader } from '../../../../ui/page/Page'
import { type SceneDraft, readDraft, writeDraft } from './draft'
import { SceneForm } from './SceneForm'

interface Props {
  navigation: ScreenNavigation
  /** As the lamp has them now. */
  values: Params
  /** What fills the gaps. */
  factory?: Params
  /** False for scenes in white. */
  hasColors?: boolean
  belowColors?: ComponentProps<typeof SceneForm>['belowColors']
  /** Offers to send the scene as it came from the factory. */
  mayReset?: boolean
  /** True when it is done: then the page closes. */
  onSave(values: Params): Promise<boolean> | boolean
}

/** Edits one scene of a light. Nothing changes until "Save"; what the page doesn't know of the scene stays with it. */
export function EditScenePage({ navigation, values, factory, hasColors, belowColors, mayReset, onSave }: Props) {
  const [first] = useState(() => readDraft(values, factory))
  const [draft, setDraft] = useState<SceneDraft>(first)
  const [isSaving, setSaving] = useState(false)
  const send = async (next: Params) => {
    if (isSaving) return
    setSaving(true)
    const isSaved = await onSave(next)
    setSaving(false)
    if (isSaved) leave(navigation)
  }
  const save = () => {
    const { rgb, ...rest } = writeDraft(draft)
    return send({ ...values, ...rest, ...(hasColors !== false && { rgb }) })
  }
  useHeader(navigation, I18n.t('EDIT'), I18n.t('SAVE'), save, draft !== first && !isSaving)
  return (
    <Page>
      <SceneForm {...{ draft, hasColors, belowColors }} onChange={setDraft} />
      {mayReset && factory && (
        <DangerButton name={I18n.t('RESET_SCENE')} busy={isSaving} onPress={() => send(factory)} />
      )}
    </Page>
  )
}
