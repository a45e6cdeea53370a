import type { TextsOf, TextTable } from '../../core/module'

const texts = {
  SHARE_TITLE_COPY: ['Copy link', '复制链接', 'نسخ الرابط'],
  SHARE_TITLE_WECHAT: ['WeChat', '微信', 'WeChat'],
  SHARE_TITLE_MOMENTS: ['Moments', '朋友圈', 'Moments'],
  SHARE_CANCEL: ['Not shared', '已取消分享', 'لم تتم المشاركة'],
  SHARE_SUCCESS: ['Shared', '分享成功', 'تمت المشاركة'],
  SHARE_FAIL: ['Sharing failed', '分享失败', 'تعذّرت المشاركة'],
} satisfies TextTable

export default texts

declare module '../../core/module' {
  interface Texts extends TextsOf<typeof texts> {}
}
