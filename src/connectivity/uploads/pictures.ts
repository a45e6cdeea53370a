/*
 * Stores a picture in two steps: the cloud first grants a form for a new, unique name, then the
 * file is posted with that form's fields. A failure in either step is logged and ends as
 * undefined, so callers needn't catch.
 */
import { v4 as uuid } from 'uuid'
import { LogUtil } from '../../core/log/LogUtil'
import { nameFailure } from '../http/failure'
import { toFilePart } from './filePart'
import { postForm, uploadS3 } from './uploads'

interface LocalPicture {
  uri: string
  /** MIME type. */
  type: string
}

/** Uploads a picture to the cloud's storage. Its address there, or undefined after a failure. */
export async function uploadPicture({ uri, type }: LocalPicture): Promise<string | undefined> {
  try {
    // `image/svg+xml` gives `svg`; a type that doesn't match gives `jpeg`.
    const ending = /^image\/(\w+)/.exec(type)?.[1] ?? 'jpeg'
    const name = `picture-${uuid()}.${ending}`
    const { error, data } = await uploadS3('orvane-app', name)
    if (error !== 0 || !data) throw { error }
    const { ok, status } = await postForm(data.url, data.fields, await toFilePart(uri, name, type))
    LogUtil.info('uploads ', 'picture ', status)
    // A trailing slash is cut so that the join doesn't double it.
    return ok ? `${data.url.replace(/\/$/, '')}/${data.fields['key'] ?? name}` : undefined
  } catch (error) {
    LogUtil.warn('uploads ', 'picture ', nameFailure(error))
    return undefined
  }
}
