import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { openSheet } from '../../../ui/lists/openSheet'

interface Choice<T> {
  title: string
  options: readonly { value: T; name: string; description?: string }[]
  chosen?: T
}

/** One of a few, on a sheet: a touch chooses and closes it. Resolves with nothing when the sheet is left. */
export const chooseInSheet = <T extends string | number>({
  title,
  options,
  chosen,
}: Choice<T>): Promise<T | undefined> =>
  new Promise((done) =>
    openSheet({ title, onClosed: () => done(undefined) }, (close) => (
      <Group>
        {options.map(({ value, name, description }) => (
          <Row
            key={value}
            name={name}
            description={description}
            picked={value === chosen}
            onPress={() => {
              done(value)
              close()
            }}
          />
        ))}
      </Group>
    )),
  )
