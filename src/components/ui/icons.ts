/*
 * Gathers the app's icons as strings of SVG markup under fixed names. Most are drawings imported
 * with `?raw`, which gives the text of the file; the remaining ones are shape lists from lucide,
 * turned into the same kind of string once, when the module loads. The keys of the table also
 * serve as the type of a valid icon name, and at run time they decide whether a configured name is
 * used directly or looked up among the configured ones.
 */
import { Camera, EyeOff, Flashlight, MapPin, Minus, QrCode, ScanFace, type IconNode } from 'lucide'
import alert from '@/assets/icons/alert.svg?raw'
import arrowLeft from '@/assets/icons/arrow-left.svg?raw'
import arrowRight from '@/assets/icons/arrow-right.svg?raw'
import banknoteArrowDown from '@/assets/icons/banknote-arrow-down.svg?raw'
import banknoteArrowUp from '@/assets/icons/banknote-arrow-up.svg?raw'
import bin from '@/assets/icons/bin.svg?raw'
import check from '@/assets/icons/check.svg?raw'
import chevronDown from '@/assets/icons/chevron-down.svg?raw'
import chevronLeft from '@/assets/icons/chevron-left.svg?raw'
import chevronRight from '@/assets/icons/chevron-right.svg?raw'
import chevronUp from '@/assets/icons/chevron-up.svg?raw'
import circleAlert from '@/assets/icons/circle-alert.svg?raw'
import clock from '@/assets/icons/clock.svg?raw'
import erase from '@/assets/icons/erase.svg?raw'
import eraser from '@/assets/icons/eraser.svg?raw'
import eye from '@/assets/icons/eye.svg?raw'
import filters from '@/assets/icons/filters.svg?raw'
import fingerprintPattern from '@/assets/icons/fingerprint-pattern.svg?raw'
import gift from '@/assets/icons/gift.svg?raw'
import headset from '@/assets/icons/headset.svg?raw'
import heart from '@/assets/icons/heart.svg?raw'
import help from '@/assets/icons/help.svg?raw'
import history from '@/assets/icons/history.svg?raw'
import info from '@/assets/icons/info.svg?raw'
import keyRound from '@/assets/icons/key-round.svg?raw'
import logOut from '@/assets/icons/log-out.svg?raw'
import mail from '@/assets/icons/mail.svg?raw'
import opzioneExtra from '@/assets/icons/opzione-extra.svg?raw'
import opzioneGong from '@/assets/icons/opzione-gong.svg?raw'
import opzioneVudevaRiv from '@/assets/icons/opzione-vudeva-riv.svg?raw'
import opzioneZevoroRez from '@/assets/icons/opzione-zevoro-rez.svg?raw'
import pen from '@/assets/icons/pen.svg?raw'
import plus from '@/assets/icons/plus.svg?raw'
import refresh from '@/assets/icons/refresh.svg?raw'
import search from '@/assets/icons/search.svg?raw'
import settings from '@/assets/icons/settings.svg?raw'
import shuffle from '@/assets/icons/shuffle.svg?raw'
import soundOff from '@/assets/icons/sound-off.svg?raw'
import soundOn from '@/assets/icons/sound-on.svg?raw'
import star from '@/assets/icons/star.svg?raw'
import tabAccount from '@/assets/icons/tab-account.svg?raw'
import tabAccountOn from '@/assets/icons/tab-account-on.svg?raw'
import tabHome from '@/assets/icons/tab-home.svg?raw'
import tabHomeOn from '@/assets/icons/tab-home-on.svg?raw'
import tabNews from '@/assets/icons/tab-news.svg?raw'
import tabNewsOn from '@/assets/icons/tab-news-on.svg?raw'
import tabTickets from '@/assets/icons/tab-tickets.svg?raw'
import tabTicketsOn from '@/assets/icons/tab-tickets-on.svg?raw'
import tabVerify from '@/assets/icons/tab-verify.svg?raw'
import tabVerifyOn from '@/assets/icons/tab-verify-on.svg?raw'
import trophy from '@/assets/icons/trophy.svg?raw'
import undo2 from '@/assets/icons/undo-2.svg?raw'
import userRound from '@/assets/icons/user-round.svg?raw'
import wallet from '@/assets/icons/wallet.svg?raw'
import x from '@/assets/icons/x.svg?raw'

/**
 * A lucide icon is a list of pairs, each a tag and its attributes. The pair of 'path' and { d: 'M5
 * 12h14' } becomes one self-closing path element with that d, and the elements are joined in list
 * order, which matters in SVG because later shapes are painted over earlier ones.
 */
function fromLucide(shapes: IconNode): string {
  const markup = shapes.map(([tag, attributes]) => {
    // Values go in without escaping, so they must contain no double quote; path data and plain
    // numbers meet that, and a number such as 14 is simply written as text.
    const pairs = Object.entries(attributes).map(([name, value]) => `${name}="${value}"`)
    return `<${tag} ${pairs.join(' ')}/>`
  })
  // Lucide draws on a grid of 24 by 24, hence the fixed viewBox; another size here would crop or
  // shrink the shapes. Only the viewBox is written: lucide's usual stroke settings are not part of
  // the string, so whatever shows the icon has to style it. With SVG's defaults, a black fill and
  // no stroke, an open line like the one of `minus` would be invisible. The viewBox followed by
  // the shapes is also the form that `svgParts` can take apart.
  return `<svg viewBox="0 0 24 24">${markup.join('')}</svg>`
}

/** Every icon of the app by its name. Our own drawings come first; lucide fills the gaps. */
export const ICONS = {
  alert,
  'arrow-left': arrowLeft,
  'arrow-right': arrowRight,
  'banknote-arrow-down': banknoteArrowDown,
  'banknote-arrow-up': banknoteArrowUp,
  bin,
  check,
  'chevron-down': chevronDown,
  'chevron-left': chevronLeft,
  'chevron-right': chevronRight,
  'chevron-up': chevronUp,
  'circle-alert': circleAlert,
  clock,
  erase,
  eraser,
  eye,
  filters,
  'fingerprint-pattern': fingerprintPattern,
  gift,
  headset,
  heart,
  help,
  history,
  info,
  'key-round': keyRound,
  'log-out': logOut,
  mail,
  'opzione-extra': opzioneExtra,
  'opzione-gong': opzioneGong,
  'opzione-vudeva-riv': opzioneVudevaRiv,
  'opzione-zevoro-rez': opzioneZevoroRez,
  pen,
  plus,
  refresh,
  search,
  settings,
  shuffle,
  'sound-off': soundOff,
  'sound-on': soundOn,
  star,
  'tab-account': tabAccount,
  'tab-account-on': tabAccountOn,
  'tab-home': tabHome,
  'tab-home-on': tabHomeOn,
  'tab-news': tabNews,
  'tab-news-on': tabNewsOn,
  'tab-tickets': tabTickets,
  'tab-tickets-on': tabTicketsOn,
  'tab-verify': tabVerify,
  'tab-verify-on': tabVerifyOn,
  trophy,
  'undo-2': undo2,
  'user-round': userRound,
  wallet,
  x,
  camera: fromLucide(Camera),
  'eye-off': fromLucide(EyeOff),
  flashlight: fromLucide(Flashlight),
  'map-pin': fromLucide(MapPin),
  minus: fromLucide(Minus),
  'qr-code': fromLucide(QrCode),
  'scan-face': fromLucide(ScanFace),
} as const satisfies Record<string, string>

/**
 * Derived from the table, so a new entry extends the type and a removed one breaks the places that
 * still name it, such as the values in `CONFIGURED_ICONS`. This works because `satisfies` checks
 * the values and keeps the literal keys; a plain Record annotation would widen the type to any
 * string. A new name also needs a group with the same id in drawings.svg, or the drawings test
 * fails.
 */
export type IconName = keyof typeof ICONS
