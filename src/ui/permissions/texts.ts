/*
 * Holds the title and the reasons that `PermissionExplanation` shows, each as English, Chinese and
 * Arabic in this order. `getReason` picks one of the PERMISSION_WHY keys by the permission's name,
 * so a new reason there needs an entry here.
 */
import type { TextsOf, TextTable } from '../../core/module'

/**
 * `satisfies` checks the shape of the table but keeps its exact keys in the type, which `TextsOf`
 * is given below. An annotation with `TextTable` would put the general type in their place.
 */
const texts = {
  PERMISSION_WHY_TITLE: ['Why Orvane needs this', 'Orvane 为何需要此权限', 'لماذا يطلب Orvane ذلك'],
  PERMISSION_WHY_WIFI: [
    'Android only shows Wi-Fi networks to apps that can use your location. Orvane needs them to add devices.',
    'Android 仅向获得位置权限的应用显示 Wi-Fi 网络，Orvane 添加设备时需要用到。',
    'لا يعرض أندرويد شبكات Wi-Fi إلا للتطبيقات المسموح لها بمعرفة موقعك، ويحتاجها Orvane لإضافة الأجهزة.',
  ],
  PERMISSION_WHY_CAMERA: ['To scan codes and to take pictures.', '用于扫码和拍照。', 'لمسح الرموز والتقاط الصور.'],
  PERMISSION_WHY_MICROPHONE: [
    'So that the other person can hear you.',
    '以便对方能听到你的声音。',
    'حتى يسمعك الطرف الآخر.',
  ],
  PERMISSION_WHY_LOCATION: [
    'To find devices near you, and for scenes that follow sunrise and sunset.',
    '用于查找附近设备，以及跟随日出日落的场景。',
    'للعثور على الأجهزة القريبة وللمشاهد التي تتبع الشروق والغروب.',
  ],
  PERMISSION_WHY_BLUETOOTH: [
    'To find and control devices near you.',
    '用于查找和控制附近的设备。',
    'للعثور على الأجهزة القريبة والتحكم بها.',
  ],
  PERMISSION_WHY_NOTICES: [
    'So that you get alarms and messages from your home.',
    '以便及时收到家中的警报和消息。',
    'حتى تصلك تنبيهات منزلك ورسائله.',
  ],
  PERMISSION_WHY_MEDIA: [
    'To save pictures and videos, and to attach them to a message.',
    '用于保存图片和视频，并在反馈中附上。',
    'لحفظ الصور والفيديو وإرفاقها بالرسائل.',
  ],
  PERMISSION_WHY_OTHER: [
    'This feature needs your permission to work.',
    '此功能需要该权限才能使用。',
    'تحتاج هذه الميزة إلى الإذن لتعمل.',
  ],
} satisfies TextTable

export default texts

/**
 * Merges the keys into the shared `Texts` interface. It acts on types alone and adds nothing at
 * run time.
 */
declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
