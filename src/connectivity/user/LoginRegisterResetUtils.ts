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

export type OperateType = 'register' | 'reset' | 'logout' | 'login' | 'bind_email' | 'bind_phone' | 'anonymous'

/** Which kind of code the cloud sends; every other purpose counts as a forgotten password. */
const codeTypes: Partial<Record<string, number>> = {
  register: 0,
  logout: 3,
  login: 4,
  bind_email: 5,
  bind_phone: 5,
  anonymous: 6,
}
const resetCode = 1

/** Seconds until the next code. Phone numbers wait longer each time where accounts may be either. */
const plainWait = 60
const stagedWaits = [120, 180, 300]

const now = () => Math.floor(Date.now() / 1000)

/** How the cloud calls an account: by its address in small letters, or by its number with the dialling code in front. */
export const nameAccount = (account: string, countryCode: string): AccountName =>
  account.includes('@') ? { email: account } : { phoneNumber: countryCode + account }

/** When the last code was sent, how often before that, and how long the next one has to wait. */
function readSend(entry: number | string) {
  const [time, count] = String(entry).split('-').map(Number) as [number, number?]
  return {
    time,
    count,
    wait: count === undefined ? plainWait : LoginRegisterResetUtils.getMessageIncrementSecondByCount(count),
    /** Noted by a clock that was fast: the user needn't wait for that. */
    isLater: time > now(),
  }
}

export interface ErrorOptions {
  onPressRegister?(): unknown
  onPressReset?(): unknown
  onPressLogin?(): unknown
  /** The error came from asking for a code. */
  SMSOperate?: boolean
  errorMsg?: string
  /** True when the caller has dealt with the code. */
  errorCodeDetermine?(code: number): boolean | void
  loginType?: string
}

interface Question {
  title: TextKey
  desc?: TextKey
  cancel: TextKey
  confirm: TextKey
  onConfirm?(): unknown
}
function ask({ title, desc, cancel, confirm, onConfirm }: Question): void {
  DialogUtil.createWarnDialog({
    title: I18n.t(title),
    desc: desc && I18n.t(desc),
    cancelText: I18n.t(cancel),
    confirmText: I18n.t(confirm),
    confirmCallBack: () => void onConfirm?.(),
  })
}

const askToRegister = ({ onPressRegister }: ErrorOptions) =>
  ask({
    title: 'NUMBER_DOES_NOT_EXIST',
    desc: 'CONTENT_INPUT_CORRECT_ACCOUNT',
    cancel: 'retry',
    confirm: 'NO_ACCOUNT_REGISTER',
    onConfirm: onPressRegister,
  })
const refusePassword = ({ SMSOperate, onPressRegister, onPressReset }: ErrorOptions) =>
  SMSOperate
    ? ask({ title: 'NUMBER_DOES_NOT_EXIST', cancel: 'cancel', confirm: 'TO_REGISTER', onConfirm: onPressRegister })
    : ask({ title: 'CONTENT_PWD_ERROR', cancel: 'retry', confirm: 'FORGET_PASSWORD', onConfirm: onPressReset })

const answers: Record<number, TextKey | ((options: ErrorOptions) => void)> = {
  400: ({ errorMsg }) => LoginRegisterResetUtils.handleError400(errorMsg),
  401: refusePassword,
  404: askToRegister,
  405: 'error_sms_code',
  409: ({ onPressLogin }) =>
    ask({ title: 'PHONE_NUMBER_HAS_REGISTERED', cancel: 'cancel', confirm: 'DIRECT_LOGIN', onConfirm: onPressLogin }),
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
/** Whether the cloud refuses the code, and nothing else. */
export const isCodeRefused = ({ error, msg = '' }: Result): boolean =>
  wrongCode.has(error) || (error === 400 && msg.includes('verificationCode'))

/** The rules that every screen with an account, a password or a verification code shares. */
export const LoginRegisterResetUtils = {
  tempAccount: '',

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

  /** The country is there for a registration alone: that tells it from a reset. */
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

  getErrorEmailDomainArray: (): Promise<string[] | null> => DataStorageUtils.get(StorageKeys.ERROR_DOMAIN_ARRAY),
  saveErrorEmailDomainArray: (domains: string[]): Promise<void> =>
    DataStorageUtils.save(StorageKeys.ERROR_DOMAIN_ARRAY, domains),
  /** Whether the address lies in a domain that the cloud refuses. */
  checkEmailInWrongSuffixArray: ({ email }: { email?: string }): boolean => Boolean(email && isRefusedDomain(email)),

  getMessageIncrementSecondByCount: (count: number): number => stagedWaits[count] ?? stagedWaits.at(-1)!,

  /** Notes when a code was sent. If the phone has no room left for that, the code still counts. */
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

  /** When the next code may be asked for, in seconds; nothing without an earlier one. */
  async getWaitEnd(operateType: string, account: string): Promise<number | null> {
    const entry = (await currentUserStore.getOperateSMSInfo())?.[account + operateType]
    if (entry === undefined) return null
    const { time, wait, isLater } = readSend(entry)
    return isLater ? null : time + wait
  },
  /** Whether the next code still has to wait. */
  async getOperateSMSTaskState(operateType: string, account: string): Promise<boolean> {
    try {
      const end = await LoginRegisterResetUtils.getWaitEnd(operateType, account)
      return end !== null && now() <= end
    } catch (error) {
      LogUtil.warn(`LoginRegisterResetUtils getOperateSMSTaskState: ${(error as Error)?.message}`)
      return false
    }
  },

  /** Tells from the cloud's words which field it refuses. */
  handleError400(errorMsg = ''): void {
    const names = (...fields: string[]) => fields.every((field) => errorMsg.includes(field))
    if (names('phoneNumber', 'verificationCode')) toast('ACCOUNT_VERIFICATION_ERROR')
    else if (names('verificationCode')) toast('error_sms_code')
    else if (names('phoneNumber')) toast('INVALID_PHONE_NUMBER')
    else if (names('email')) toast('INCORRECT_EMAIL_FORMAT')
    else toast('OPERATION_FAIL_CHECK_NETWORK_RETRY') // a press is never answered by nothing
  },

  handleLoginRegisterResetErrorCode(code = 1000, options: ErrorOptions = {}): void {
    if (options.errorCodeDetermine?.(code)) return
    const answer = answers[code] ?? 'OPERATION_FAIL_CHECK_NETWORK_RETRY'
    if (typeof answer === 'function') answer(options)
    else toast(answer)
  },
}
