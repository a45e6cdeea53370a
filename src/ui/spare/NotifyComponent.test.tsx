/*
 * Takes the list through a failed first load, a retry and a press on the button of a row.
 */
import { NavigationContainer } from '@react-navigation/native'
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { Inbox } from '../icons'
import { QXText } from '../text/QXText'
import { NotifyComponent } from './NotifyComponent'

interface Notice {
  id: number
}

test('notices load again after a failure, and the list says where it ends', async () => {
  const all: Notice[] = [{ id: 0 }, { id: 1 }]
  const load = vi.fn(async (offset: number, count: number) => all.slice(offset, offset + count))
  // Goes before the implementation above, for the first call only, so that the retry gets the real
  // items.
  load.mockRejectedValueOnce(new Error('offline'))
  const remove = vi.fn()
  render(
    <NavigationContainer>
      <NotifyComponent
        load={load}
        keyExtractor={(notice: Notice) => String(notice.id)}
        renderContent={(notice) => <QXText>{`notice ${notice.id}`}</QXText>}
        icon={Inbox}
        iconLabel="Archive"
        onPressIcon={remove}
      />
    </NavigationContainer>,
  )
  fireEvent.click(await screen.findByLabelText('Try again'))
  await screen.findByText('notice 0')
  fireEvent.click(screen.getAllByLabelText('Archive')[0]!)
  expect(remove).toHaveBeenCalledWith(all[0], expect.objectContaining({ navigate: expect.any(Function) }))
  // Two items are fewer than a page, so the first load that succeeds also completes the list.
  expect(screen.getByText('That’s everything')).toBeTruthy()
  // The failure and the retry: once complete, the list asks for nothing more, even if its end is
  // reached again.
  expect(load).toHaveBeenCalledTimes(2)
})
