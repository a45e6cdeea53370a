import { observable, reaction, runInAction } from 'mobx'
import { Image } from 'react-native'
import { CMSManager } from '../../../../connectivity/content/CMSManager'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'

/** The picture that the content service has for the invitation to news by e-mail. */
class EdmBannerStoreClass {
  /** The picture's address; empty without one. */
  @observable accessor edmBannerData: string | null = ''
  /** Ends what `init` has begun. */
  listener?: { remove(): void }

  /** Follows the picture in the content service's data. Returns a function to stop it. */
  init(): () => void {
    this.listener?.remove()
    const stop = reaction(
      () => ({ at: currentUserStore.at, picture: CMSManager.cmsData.NOTE?.emailSubscription?.picture }),
      ({ picture }) => this._EdmBannerChange(picture),
      { fireImmediately: true },
    )
    this.listener = { remove: stop }
    return stop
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
