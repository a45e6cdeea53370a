/*
 * Builds screen components that differ only in their title and kind of message. The title is
 * translated at each render, not when the screen is made, and the list learns from `useFocused`
 * whether its page is in front.
 */
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { useHeader } from '../../../ui/page/Page'
import { ThemedContainer } from '../../../ui/small/ThemedContainer'
import type { MainType } from '../centre/message'
import { MessageListView } from '../centre/MessageListView'
import { useFocused } from '../../../core/navigation/useFocused'

/** Makes a page with the messages of one kind. */
export const createNotifyScreen = (title: TextKey, mainType: MainType) =>
  function NotifyScreen({ navigation }: ScreenProps) {
    useHeader(navigation, I18n.t(title))
    return (
      <ThemedContainer>
        <MessageListView mainType={mainType} navigation={navigation} isShown={useFocused(navigation)} />
      </ThemedContainer>
    )
  }
