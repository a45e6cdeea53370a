import type { ReactNode } from 'react'
import type { KeyboardTypeOptions } from 'react-native'
import type { Module, ScreenNavigation } from '../../core/module'
import type { Fault } from '../rows/useFault'
import type { Picture } from '../touch/QXImage'

/** An item of `SortScreen`. Its other properties stay as they are. */
export interface SortItem {
  name?: string
  /** Shown with the type "customSort". */
  icon?: Picture
  /** Shown with the same type, and where the items are of several homes. */
  familyName?: string
  isGroup?: boolean
  /** Counted from 1 with the type "componentSort". */
  index?: number
}

/** An option of `TypeSelectScreen`. */
export interface TypeOption {
  icon?: Picture
  title: string
  desc?: string
  nextScreen?: string
  /** Params of `nextScreen`. */
  otherProps?: object
  /** Replaces `nextScreen`. */
  onPress?(chosen: { item: TypeOption; navigation: ScreenNavigation }): void
}

declare module '../../core/module' {
  interface Routes {
    SortScreen: {
      sortListData?: readonly any[]
      navOptions?: {
        centerText?: string
        rightComponentText?: string
        /** Gets the items in their new order, and closes the screen after storing it. */
        onRightComponentPress?(data: any[]): unknown
      }
      /** Height of a row in points. */
      childrenHeight?: number
      type?: 'normal' | 'componentSort' | 'customSort'
      /** Whether this order has been stored meanwhile: then leaving asks nothing, though the page is still open. */
      isKept?(data: any[]): boolean
      sortDesc?: string
    }
    EditNameScreen: {
      defaultValue?: string
      placeholder?: string
      leftText?: string
      keyboardType?: KeyboardTypeOptions
      secureTextEntry?: boolean
      showIconEye?: boolean
      maxLength?: number
      /** The toast when the field is empty. */
      emptyValueToast?: string
      /** A hint under the field. */
      bottomComponent?: ReactNode
      /** Whether this name has been stored meanwhile: then leaving asks nothing, though the page is still open. */
      isKept?(value: string): boolean
      navOptions: {
        centerText?: string
        /** Stores the value and closes the screen, or says with `fault` why the value is refused. */
        onRightComponentPress(entered: { value: string; navigation: ScreenNavigation; fault: Fault }): unknown
      }
    }
    PrivacyAndPolicyScreen: { title: string; contentText: string }
    DefaultCMSEmptyScreen: { load(): void }
    TypeSelectScreen: { title: string; options: readonly TypeOption[] }
  }
}

/** Screens without a subject of their own, which other modules open with their texts and callbacks. */
export const genericScreens: Module['screens'] = {
  SortScreen: () => import('./SortScreen'),
  EditNameScreen: () => import('./EditNameScreen'),
  PrivacyAndPolicyScreen: () => import('./PrivacyAndPolicyScreen'),
  DefaultCMSEmptyScreen: () => import('./DefaultCMSEmptyScreen'),
  TypeSelectScreen: () => import('./TypeSelectScreen'),
  SelectDateScreen: () => import('../charts/SelectDateScreen'),
}
