/*
 * Shows one category's picture, name and translated steps, then leads on to the route that the
 * category itself names. What is shown and where the button goes both come from `deviceItem` in
 * the params, so a new category needs no change here.
 */
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { Steps } from '../../../ui/page/Steps'
import { PageHead } from '../PageHead'

/** Explains how to prepare one kind of device for being added. */
export default function AllDeviceIntroduceScreen({ navigation, route }: ScreenProps<'AllDeviceIntroduceScreen'>) {
  // `route` becomes `next` because this screen has a `route` of its own, and `picture` gets a
  // capital because JSX takes a lowercase tag for a built-in element. Without steps the list is
  // just empty.
  const { name, picture: Picture, steps = [], route: next, params } = route.params.deviceItem
  return (
    <Page
      navigation={navigation}
      title={I18n.t('ADD_DEVICE')}
      bottom={<MainButton name={I18n.t('NEXT_STEP')} onPress={() => navigation.navigate(next, params)} />}
    >
      <PageHead picture={<Picture size={HorizontalSize(240)} on />} title={I18n.t(name)} />
      <Steps steps={steps.map((step) => I18n.t(step))} />
    </Page>
  )
}
