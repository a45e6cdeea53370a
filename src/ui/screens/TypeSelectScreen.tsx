import type { ScreenNavigation, ScreenProps } from '../../core/module'
import { Group } from '../page/Group'
import { Page, useHeader } from '../page/Page'
import { Row } from '../page/Row'
import type { TypeOption } from './screens'

/** Runs the action of an option, or opens its page. */
export function chooseType(item: TypeOption, navigation: ScreenNavigation): void {
  if (item.onPress) item.onPress({ item, navigation })
  else if (item.nextScreen) navigation.navigate(item.nextScreen, item.otherProps)
}

/** Lists the kinds of something that can be created. A press on one opens its page. */
export default function TypeSelectScreen({ navigation, route }: ScreenProps<'TypeSelectScreen'>) {
  const { title, options } = route.params
  useHeader(navigation, title)
  return (
    <Page>
      <Group>
        {options.map((item) => (
          <Row
            key={item.title}
            name={item.title}
            description={item.desc}
            icon={item.icon}
            onPress={() => chooseType(item, navigation)}
          />
        ))}
      </Group>
    </Page>
  )
}
