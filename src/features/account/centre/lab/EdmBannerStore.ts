import { observable, runInAction } from 'mobx'
import { Image } from 'react-native'
import { AppEventEmitter } from '../../../../core/events/AppEventEmitter'

/** The picture that the content service has for the invitation to news by e-mail. */
class EdmBannerStoreClass {
  @observable accessor edmBannerData: string | null = ''
  listener?: { remove(): void }

  /** Answers how to stop. */
  init(): () => void {
    this.listener?.remove()
    const { CMS_DATA_UPDATE } = AppEventEmitter.EVENT
    const listener = AppEventEmitter.addListener(CMS_DATA_UPDATE, (content?: { emailSubscription?: object }) => {
      // other kinds of content come on the same way
      if (content?.emailSubscription) this._EdmBannerChange((content.emailSubscription as { picture?: string }).picture)
    })
    this.listener = listener
    return () => listener.remove()
  }
  _EdmBannerChange(picture?: string): void {
    runInAction(() => (this.edmBannerData = picture ?? ''))
    if (picture) Image.prefetch(picture).catch(() => undefined) // it loads again when it is shown
  }
  async clear(): Promise<void> {
    runInAction(() => (this.edmBannerData = null))
  }
}

export const EdmBannerStore = new EdmBannerStoreClass()
