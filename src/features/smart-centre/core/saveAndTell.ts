import { toast } from '../../../ui/toasts/ToastUtil'

/** Saves a draft. If that has worked, tells the user and returns true. */
export async function saveAndTell(draft: { save(): Promise<boolean> }): Promise<boolean> {
  const isSaved = await draft.save()
  if (isSaved) toast('SUCCED')
  return isSaved
}
