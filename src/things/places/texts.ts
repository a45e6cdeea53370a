/*
 * Holds the wording about locations and cities in English, Chinese and Arabic, in that order, and
 * adds its keys to the shared `Texts` type.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * `satisfies` checks the table but keeps its exact keys in the type, which `typeof texts` below
 * passes on.
 */
const texts = {
  MAP_RELOCATE: ['Find my location', '定位当前位置', 'تحديد موقعي'],
  SCENE_WHERE_YOU_ARE: ['Current location', '当前位置', 'موقعك الحالي'],
  SCENE_SEARCH_CITY: ['Search for a city', '搜索城市', 'ابحث عن مدينة'],
  SCENE_CITY_NOT_FOUND: ['No cities found', '没有找到该城市', 'لم يُعثر على مدينة'],
  SCENE_PLACE_NOT_FOUND: ['Couldn’t find your location', '无法获取当前位置', 'تعذّر تحديد موقعك'],
  MAP_LPCATION_ENABLED: [
    'Allow location, or choose a city',
    '请允许访问位置信息，或选择城市',
    'اسمح بالوصول إلى موقعك أو اختر مدينة',
  ],
  PLEASE_SELECT_A_CITY: ['Choose a city', '请选择城市', 'اختر مدينة'],
} satisfies TextTable

export default texts

/**
 * Merges types only: at run time the texts are available just through the default export.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
