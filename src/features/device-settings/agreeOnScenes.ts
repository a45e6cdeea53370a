import { I18n, type TextKey } from '../../core/texts/I18n'
import { writeList } from '../../core/util/words'
import { ask } from '../../things/model/askCloud'
import type { Thing } from '../../things/model/Thing'
import { type ChangeAction, changeScenesOf, findScenesOf } from '../../things/scenes/deviceActions'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'

/**
 * The cloud runs scenes by itself: what they do with a device has to change before the device does. True when none is left
 * that would do it as before; the user is asked first, and told which they are.
 */
export async function agreeOnScenes(thing: Thing, change: ChangeAction, desc: TextKey): Promise<boolean> {
  const found = await ask(async () => ({ error: 0, scenes: await findScenesOf(thing, change) }))
  if (!found?.scenes.length) return Boolean(found)
  const { scenes } = found
  const isAgreed = await DialogUtil.askWarnDialog({
    title: I18n.t('SCENES_CHANGE_TITLE'),
    desc: I18n.t(desc, { scenes: writeList(scenes.map(({ name }) => name)) }),
    confirmText: I18n.t('SCENES_CHANGE'),
    cancelText: I18n.t('CANCEL'),
  })
  if (!isAgreed) return false
  return Boolean(
    await ask(async () => ({ error: (await changeScenesOf(scenes, thing, change)) ? 0 : -1 }), 'OPERATE_FAIL'),
  )
}
