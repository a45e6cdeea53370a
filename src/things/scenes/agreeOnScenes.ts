import { I18n, type TextKey } from '../../core/texts/I18n'
import { writeList } from '../../core/util/words'
import { ask } from '../model/askCloud'
import type { Thing } from '../model/Thing'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { type ChangeAction, changeScenesOf, findScenesOf } from './deviceActions'

/** Carries out what the user has agreed to. Returns false if a part has failed. */
export type Ending = () => Promise<boolean>

/**
 * Asks the user to change the scenes that command a device, before the device gets another use, such as driving a motor in
 * place of lamps: the cloud would go on sending it the old commands. Returns the function that changes the scenes, or
 * undefined if the user refuses.
 */
export async function agreeOnScenes(thing: Thing, change: ChangeAction, desc: TextKey): Promise<Ending | undefined> {
  const found = await ask(async () => ({ error: 0, scenes: await findScenesOf(thing, change) }), { reload: false })
  if (!found) return undefined
  const { scenes } = found
  const isAgreed =
    !scenes.length ||
    (await DialogUtil.askWarnDialog({
      title: I18n.t('SCENES_CHANGE_TITLE'),
      desc: I18n.t(desc, { scenes: writeList(scenes.map(({ name }) => name)) }),
      confirmText: I18n.t('SCENES_CHANGE'),
      cancelText: I18n.t('CANCEL'),
    }))
  const end = async () => ({ error: (await changeScenesOf(scenes, thing, change)) ? 0 : -1 })
  return isAgreed ? async () => !scenes.length || Boolean(await ask(end)) : undefined
}
