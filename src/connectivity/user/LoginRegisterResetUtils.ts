import { attempt } from '../../core/launch/attempt'
import { LogUtil } from '../../core/log/LogUtil'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { I18n, type TextKey } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { toast } from '../../ui/toasts/ToastUtil'
import type { AccountName, RegisterFields, SMSFields } from '../http/requests/account'
import { accountRules, getAccountWay, isRefusedDomain, passes } from './accountRules'

/** What the user is doing with the account; a verification code is valid for one of these. */
export type OperateType = 'register' | 'reset' | 'logout' | 'login' | 'bind_email' | 'bind_phone' | 'anonymous'

/** The cloud's numbers for the purposes of a verification code. Any other purpose is a forgotten password. */
const codeTypes: Partial<Record<string, number>> = {
  register: 0,
  logout: 3,
  login: 4,
  bind_email: 5,
  bind_phone: 5,
  anonymous: 6,
}
const resetCode = 1

/** Seconds until the next verification code may be requested. In some countries they grow with each code (`stagedWaits`). */
const plainWait = 60
const stagedWaits = [120, 180, 300]

/** In seconds since 1970. */
const now = () => Math.floor(Date.now() / 1000)

/** The field that names an account to the cloud: its e-mail address, or its phone number with dialling code. */
export const nameAccount = (account: string, countryCode: string): AccountName =>
  account.includes('@') ? { email: account } : { phoneNumber: countryCode + account }

/** Reads the note about the last code: when it was sent, how many came before, and how long the next one has to wait. */
function readSend(entry: number | string) {
  const [time, count] = String(entry).split('-').map(Number) as [number, number?]
  return {
    time,
    count,
    wait: count === undefined ? plainWait : LoginRegisterResetUtils.getMessageIncrementSecondByCount(count),
    /** The time is in the future, as the phone's clock was wrong then. The user needn't wait. */
    isLater: time > now(),
  }
}

/** What a page adds to the messages about refused accounts, passwords and codes, such as what their buttons do. */
export interface ErrorOptions {
  onPressRegister?(): unknown
  onPressReset?(): unknown
  onPressLogin?(): unknown
  /** The error comes from requesting a code. */
  SMSOperate?: boolean
  errorMsg?: string
  /** Returns true if the caller has handled the error itself. */
  errorCodeDetermine?(code: number): boolean | void
  /** "default" for a sign-in with a password; otherwise it was one with a code. */
  loginType?: string
}

interface Question {
  title: TextKey
  desc?: TextKey
  cancel: TextKey
  confirm: TextKey
  onConfirm?(): unknown
}
/** Shows a dialog with two buttons. */
function askUser({ title, desc, cancel, confirm, onConfirm }: Question): void {
  DialogUtil.createWarnDialog({
    title: I18n.t(title),
    desc: desc && I18n.t(desc),
    cancelText: I18n.t(cancel),
    confirmText: I18n.t(confirm),
    confirmCallBack: () => void onConfirm?.(),
  })
}

const askToRegister = ({ onPressRegister }: ErrorOptions) =>
  askUser({
    title: 'NUMBER_DOES_NOT_EXIST',
    desc: 'CONTENT_INPUT_CORRECT_ACCOUNT',
    cancel: 'retry',
    confirm: 'NO_ACCOUNT_REGISTER',
    onConfirm: onPressRegister,
  })
const refusePassword = ({ SMSOperate, onPressRegister, onPressReset }: ErrorOptions) =>
  SMSOperate
    ? askUser({ title: 'NUMBER_DOES_NOT_EXIST', cancel: 'cancel', confirm: 'TO_REGISTER', onConfirm: onPressRegister })
    : askUser({ title: 'CONTENT_PWD_ERROR', cancel: 'retry', confirm: 'FORGET_PASSWORD', onConfirm: onPressReset })

/** The message for each error code of the cloud: a text, or a function that shows a dialog. */
const messages: Record<number, TextKey | ((options: ErrorOptions) => void)> = {
  400: ({ errorMsg }) => LoginRegisterResetUtils.handleError400(errorMsg),
  401: refusePassword,
  404: askToRegister,
  405: 'error_sms_code',
  409: ({ onPressLogin }) =>
    askUser({
      title: 'PHONE_NUMBER_HAS_REGISTERED',
      cancel: 'cancel',
      confirm: 'DIRECT_LOGIN',
      onConfirm: onPressLogin,
    }),
  498: 'error_sms_code',
  10001: refusePassword,
  10002: 'error_sms_code',
  10003: askToRegister,
  10005: 'LOGIN_FAILED_TRY_AGAIN',
  10006: 'LOGIN_FAILED_TRY_AGAIN',
  10007: 'LOGIN_FAILED_TRY_AGAIN',
  10008: 'LOGIN_FAILED_TRY_AGAIN',
  10009: 'PHONE_NUMBER_HAS_REGISTERED',
  10014: ({ loginType }) =>
    toast(loginType === 'default' ? 'ACCOUNT_PASSWORD_ERROR' : 'SMS_VERIFICATION_CODE_INCORRECT'),
}

const wrongCode = new Set([405, 498, 10002, 10014])
/** Whether the cloud has refused the verification code. */
export const isCodeRefused = ({ error, msg = '' }: Result): boolean =>
  wrongCode.has(error) || (error === 400 && msg.includes('verificationCode'))

/** What all pages with an account, a password or a verification code share: checks, request fields and error messages. */
export const LoginRegisterResetUtils = {
  /** The account that was typed on one page, for the next page. */
  tempAccount: '',

  // These checks show the first fault. They return true if there is none.

  checkLoginValidity: (countryCode: string, account: string, password: string): boolean =>
    passes(
      !countryCode && 'PLEASE_SELECT_COUNTRY_OR_REGION',
      accountRules.login(account),
      !password && 'CONTENT_CANT_EMPTY',
    ),

  async checkAccountValidity(
    operateType: string,
    account: string,
    region?: string,
    way = getAccountWay(operateType),
  ): Promise<boolean> {
    LogUtil.info(`LoginRegisterResetUtils: ${operateType} in ${region}`)
    return passes(accountRules.account(account, way, operateType !== 'reset'))
  },

  checkRegisterResetPasswordValidity: (password: string, confirmPassword: string, verifyCode: string): boolean =>
    passes(
      accountRules.code(verifyCode),
      accountRules.length(password),
      accountRules.confirmation(password, confirmPassword),
      accountRules.signs(password),
    ),

  getSMSParams: (operateType: string, account: string, countryCode: string): SMSFields => ({
    type: codeTypes[operateType] ?? resetCode,
    countryCode,
    ...nameAccount(account, countryCode),
  }),

  /** The fields of a registration or a password reset. Only a registration has a `countryCode`. */
  getRegisterAndResetParams: (
    operateType: string,
    account: string,
    verificationCode: string,
    password: string,
    countryCode: string,
  ): RegisterFields => ({
    ...nameAccount(account.includes('@') ? account.trim().toLowerCase() : account, countryCode),
    verificationCode,
    password,
    ...(operateType === 'register' && { countryCode }),
  }),

  /** The stored list of e-mail domains that the cloud refuses. */
  getErrorEmailDomainArray: (): Promise<string[] | null> => DataStorageUtils.get(StorageKeys.ERROR_DOMAIN_ARRAY),
  saveErrorEmailDomainArray: (domains: string[]): Promise<void> =>
    DataStorageUtils.save(StorageKeys.ERROR_DOMAIN_ARRAY, domains),
  /** Whether the cloud refuses this e-mail address's domain. */
  checkEmailInWrongSuffixArray: ({ email }: { email?: string }): boolean => Boolean(email && isRefusedDomain(email)),

  /** Seconds until the next code may be requested, by the number of codes before. */
  getMessageIncrementSecondByCount: (count: number): number => stagedWaits[count] ?? stagedWaits.at(-1)!,

  /** Stores when a code was sent. A failure is only logged. */
  async operateSMSTime(operateType: string, account: string): Promise<void> {
    const record = { ...(await currentUserStore.getOperateSMSInfo()) }
    const key = account + operateType
    const last = record[key] === undefined ? undefined : readSend(record[key])
    if (!last || last.isLater || now() - last.time >= last.wait) {
      const count = last?.count === undefined ? 0 : Math.min(last.count + 1, stagedWaits.length - 1)
      record[key] = currentUserStore.isASRegion(account) ? `${now()}-${count}` : now()
    }
    await attempt('time of a code', () => currentUserStore.saveOperateSMSInfo(record))
  },

  /** When the next code may be requested, in seconds since 1970; null if none was sent before. */
  async getWaitEnd(operateType: string, account: string): Promise<number | null> {
    const entry = (await currentUserStore.getOperateSMSInfo())?.[account + operateType]
    if (entry === undefined) return null
    const { time, wait, isLater } = readSend(entry)
    return isLater ? null : time + wait
  },
  /** Whether the user still has to wait before requesting the next code. */
  async getOperateSMSTaskState(operateType: string, account: string): Promise<boolean> {
    try {
      const end = await LoginRegisterResetUtils.getWaitEnd(operateType, account)
      return end !== null && now() <= end
    } catch (error) {
      LogUtil.warn(`LoginRegisterResetUtils getOperateSMSTaskState: ${(error as Error)?.message}`)
      return false
    }
  },

  /** Shows which field the cloud refuses, by the names in its message. */
  handleError400(errorMsg = ''): void {
    const mentions = (...fields: string[]) => fields.every((field) => errorMsg.includes(field))
    if (mentions('phoneNumber', 'verificationCode')) toast('ACCOUNT_VERIFICATION_ERROR')
    else if (mentions('verificationCode')) toast('error_sms_code')
    else if (mentions('phoneNumber')) toast('INVALID_PHONE_NUMBER')
    else if (mentions('email')) toast('INCORRECT_EMAIL_FORMAT')
    else toast('OPERATION_FAIL_CHECK_NETWORK_RETRY')
  },

  /** Shows the message for an error code. */
  handleLoginRegisterResetErrorCode(code = 1000, options: ErrorOptions = {}): void {
    if (options.errorCodeDetermine?.(code)) return
    const message = messages[code] ?? 'OPERATION_FAIL_CHECK_NETWORK_RETRY'
    if (typeof message === 'function') message(options)
    else toast(message)
  },
}
