/*
 * Renders the form for a user with the code +49 and expects Germany before anything is chosen.
 */
import { render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { expect, it } from 'vitest'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { ReceiverForm, useReceiver } from './ReceiverForm'

it('shows the receiver’s country from the beginning', async () => {
  runInAction(() => (currentUserStore.countryCode = '+49'))
  const Form = () => <ReceiverForm receiver={useReceiver()} navigation={{} as never} />
  render(<Form />)
  // Waits for the names to load; `.*` admits the invisible direction mark.
  expect(await screen.findByText(/^Germany \(.*\+49\)$/)).toBeTruthy()
})
