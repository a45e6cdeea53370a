/*
 * Holds a choice of true, false or undefined and hands it to the route's `onSubmitData` on saving,
 * if it has changed. `onRightComponentPress` runs after that in either case, and the page then
 * pops itself unless it was opened for adding.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

/**
 * Indexed by `type`, so the order must stay: 0 rang, 1 alerted, 2 on.
 */
const names = ['DOORBELL_RANG', 'DOORBELL_ALERTED', 'ON'] as const
/** The `type` for leaving and coming home, beside the accessory types 0 and 1. */
const leavingHome = 2

/** Chooses whether this accessory, or leaving or coming home, starts a scene. */
export default function DoorbellOperationScreen({ navigation, route }: ScreenProps<'DoorbellOperationScreen'>) {
  const { type, key, data, title = '', isAdd, onSubmitData, onRightComponentPress } = route.params
  const [choice, setChoice] = useState(data)
  const isChanged = choice !== data
  const save = () => {
    if (isChanged) onSubmitData(key, choice ?? false)
    onRightComponentPress()
    if (!isAdd) navigation.pop()
  }
  // The last argument is true after a change; without one it is undefined while adding and false
  // otherwise.
  useHeader(navigation, title, I18n.t('Save'), save, isChanged || (isAdd ? undefined : false))
  return (
    <Page>
      <Group>
        <Row name={I18n.t(names[type])} picked={choice === true} onPress={() => setChoice(!choice)} />
        {type === leavingHome && (
          <Row name={I18n.t('OFF')} picked={choice === false} onPress={() => setChoice(false)} />
        )}
      </Group>
    </Page>
  )
}
