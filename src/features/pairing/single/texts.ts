/*
 * Supplies the texts for naming and placing a newly added device. Each entry holds English,
 * Chinese and Arabic in this order, so a new entry needs its translations in the same positions.
 */
import type { TextsOf, TextTable } from '../../../core/module'

/**
 * `satisfies` checks the table's shape but keeps its exact keys, from which the declaration below
 * derives its types.
 */
const texts = {
  PAIR_SUCCESS: ['Your device is ready', '设备添加成功', 'جهازك جاهز'],
  FINISH_ADD: ['Done', '完成', 'تم'],
  DEVICE_BELONG_ROOM: ['Which room is it in?', '放在哪个房间？', 'في أي غرفة هو؟'],
  MY_CURRENT_HOME_IS: ['%string', '%string', '%string'],
  CHOOSE_ANOTHER_HOME: ['Or does it belong to another home?', '或者属于其他家庭？', 'أم أنه يخص منزلًا آخر؟'],
  PAIR_NO_ROOMS: ['No rooms yet', '还没有房间', 'لا توجد غرف بعد'],
  PAIR_NEW_ROOM: ['New room', '新建房间', 'غرفة جديدة'],
  PAIR_ROOM_NAME: ['What is the room called?', '房间叫什么？', 'ما اسم الغرفة؟'],
  PAIR_ICON: ['Icon', '图标', 'الأيقونة'],
  device_name_not: ['Give your device a name', '请为设备命名', 'أعطِ جهازك اسمًا'],
  RENAME_FAIL: [
    'Your device was added, but your changes couldn’t be saved. You can make them in its settings.',
    '设备已添加，但更改保存失败。可在设备设置中修改。',
    'أُضيف جهازك، لكن تعذّر حفظ تغييراتك. يمكنك إجراؤها من إعداداته.',
  ],
  QUIT_RENAME_DEVICE: [
    'Leave without saving? The device keeps its original name.',
    '不保存就离开吗？设备将保留默认名称。',
    'هل تريد المغادرة دون حفظ؟ سيحتفظ الجهاز باسمه الأصلي.',
  ],
  LOGIN_OVERTIME_WITH_RETRY: [
    'Your sign-in has expired. Sign in and try again.',
    '登录已过期，请重新登录后再试。',
    'انتهت صلاحية تسجيل الدخول. سجّل الدخول وحاول مجددًا.',
  ],
} satisfies TextTable

export default texts

/**
 * Merges these keys into the shared `Texts` interface, so a key removed above also disappears from
 * the type there.
 */
declare module '../../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
