import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../core/module'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { Group } from '../../ui/page/Group'
import { closePage } from '../../ui/page/leaving'
import { Page, useHeader } from '../../ui/page/Page'
import { Row } from '../../ui/page/Row'
import type { Thing } from '../model/Thing'
import { useCurrentThing } from '../model/useCurrentThing'
import type { Params } from '../templates/template'
import { type SendOptions, sendSetting } from './sendSetting'
import { useWaking } from './useWaking'

/** What a page with one choice shows and sends. */
interface ChoicePage<T> extends SendOptions {
  title: TextKey
  /** Explains the choice, below it. */
  note?: TextKey
  choices: readonly { id: T; name: TextKey | (() => string); description?: TextKey }[]
  /** The present choice. */
  picked(thing: Thing): T | undefined
  toParams(id: T, thing: Thing): Params
  /** A question before the choice is sent, for choices with a disadvantage. */
  question?: { title: TextKey; desc: TextKey }
  /** The device has to be woken by a press on its button. */
  sleeps?: boolean
}
interface Props {
  navigation: ScreenNavigation
  route: { params: { thing: Thing } }
}

const askFirst = ({ name }: Thing, { title, desc }: NonNullable<ChoicePage<never>['question']>): Promise<boolean> =>
  DialogUtil.askWarnDialog({
    title: I18n.t(title, { name }),
    desc: I18n.t(desc),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('CHANGE_IT'),
  })

/** Creates the page for one setting of a device: a press sends the choice, and the page closes when the device has it. */
export const choiceScreen = <T extends string | number>(page: ChoicePage<T>) =>
  observer(function ChoiceScreen({ navigation, route }: Props) {
    const { title, note, choices, picked, toParams, question, sleeps, ...options } = page
    const thing = useCurrentThing(route.params.thing, navigation)
    useHeader(navigation, I18n.t(title))
    const askForPress = useWaking(sleeps ? thing : undefined)
    const now = picked(thing)
    const send = async (id: T): Promise<void> => {
      const onSilence = sleeps ? () => askForPress(() => void send(id)) : undefined
      if (await sendSetting(thing, toParams(id, thing), { ...options, onSilence })) closePage(navigation)
    }
    const choose = async (id: T) => {
      // The marked one is sent, too, as the device may never have reported it. But for that alone the user needn't answer a
      // question or wake the device.
      if (id === now && (question || sleeps)) return closePage(navigation)
      return !question || (await askFirst(thing, question)) ? send(id) : undefined
    }
    return (
      <Page>
        <Group note={note && I18n.t(note)}>
          {choices.map(({ id, name, description }) => (
            <Row
              key={String(id)}
              name={typeof name === 'function' ? name() : I18n.t(name)}
              description={description && I18n.t(description)}
              picked={id === now}
              onPress={() => void choose(id)}
            />
          ))}
        </Group>
      </Page>
    )
  })
