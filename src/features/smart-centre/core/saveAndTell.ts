import { toast } from '../../../ui/toasts/ToastUtil'

/** True when it is saved, and somebody has read so. */
export async function saveAndTell(draft: { save(): Promise<boolean> }): Promise<boolean> {
  const isSaved = await draft.save()
  if (isSaved) toast('SUCCED')
  return isSaved
}
