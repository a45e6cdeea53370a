/*
 * Serves devices whose template is the registry's one for unsupported types. It shows a spinner
 * while the types are being asked for or a plugin serves this one, an error with a retry if that
 * failed, and otherwise a note that the type is unknown. Once the type is known, `useOwnPage` pops
 * this page and opens the device again.
 */
import { useEffect } from 'react'
import { I18n } from '../../core/texts/I18n'
import { CircleQuestionMark } from '../../ui/icons'
import { DangerButton } from '../../ui/page/Buttons'
import { EmptyState, ErrorState } from '../../ui/small/EmptyState'
import { Spinner } from '../../ui/small/Spinner'
import { fromOutside } from '../cards/fromOutside'
import { openThing } from '../cards/openThing'
import type { Thing } from '../model/Thing'
import { toCurrent } from '../model/useCurrentThing'
import { askAgainForTypes, getTypesState, isServedByPlugin } from '../plugins/pluginTypes'
import { askToDeleteThing, mayDelete } from '../settings/deleteThing'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import { DetailPage } from './DetailPage'
import { type DetailProps, detailScreen } from './detailScreen'

const isOfUnknownType = ({ template, isDynamicDevice }: Thing): boolean =>
  !isDynamicDevice && template === DeviceTemplateRegistry.getUnSupport()

/** Replaces this page by the device's own once its type has been loaded. True if that happens. */
function useOwnPage({ thing, navigation, params }: DetailProps): boolean {
  // Only a change from unknown to known counts; a thing that was already known in the route's
  // params is not opened again.
  const isKnown = isOfUnknownType(params.thing) && !isOfUnknownType(thing)
  useEffect(() => {
    if (!isKnown) return
    const openOwn = () => {
      // Does nothing while another page has the focus; the listener below calls it again on the
      // return to this one.
      if (!navigation.isFocused()) return
      navigation.pop()
      const known = toCurrent(thing)
      void openThing(fromOutside(known), known)
    }
    openOwn()
    return navigation.addListener('focus', openOwn)
  }, [isKnown]) // eslint-disable-line react-hooks/exhaustive-deps -- opens it once
  return isKnown
}

/** The page of a device that this version of the app doesn't know. */
export default detailScreen((props) => {
  const { thing, navigation } = props
  // A known type counts as 'there', so it gets neither the spinner nor the error for loading
  // types.
  const types = isOfUnknownType(thing) ? getTypesState() : 'there'
  const isBeingBuilt = isOfUnknownType(thing) && isServedByPlugin(thing.uiid)
  // `useOwnPage` must stay first: it is a hook, and behind another operand `||` would skip it on
  // some renders.
  if (useOwnPage(props) || isBeingBuilt || types === 'asked')
    return (
      <DetailPage>
        <Spinner accessibilityLabel={I18n.t('LOADING')} style={{ flexGrow: 1 }} />
      </DetailPage>
    )
  return (
    <DetailPage>
      {types === 'failed' ? (
        <ErrorState onRetry={askAgainForTypes} />
      ) : (
        <EmptyState
          icon={CircleQuestionMark}
          title={I18n.t('DEVICE_UNKNOWN_TITLE')}
          desc={I18n.t('DEVICE_UNKNOWN_DESC')}
        />
      )}
      {mayDelete(thing) && (
        <DangerButton name={I18n.t('DELETE_DEVICE')} onPress={() => askToDeleteThing(thing, navigation)} />
      )}
    </DetailPage>
  )
})
