/*
 * Supplies the contents of the boxes on a booking result and carries out the action behind a box.
 * readBookingBoxes takes each box from the operator's configuration of the slip or falls back to
 * the built-in one, and followBox later runs the action that such a box carries.
 */
import { nextTick } from 'vue'
import type { SliderConfig } from '@/components/ui/Slider/sliderItem'
import type { GlobalConfigurationName } from '@/core/configuration/configurationNames'
import { isActionType } from '@/core/constants'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import type { ActionData } from '@/services/navigation/ActionsService'
import { runAfterUpdate } from '@/services/navigation/configuredActions'

/**
 * The type is a free string because it may come from the configuration; followBox checks it before
 * use.
 */
type BoxAction = ActionData & { type?: string }

interface Line {
  label?: string
  enable?: boolean
}

/** The operator may leave any member out; what is left out is not shown. */
export interface QrcodeBox {
  title?: Line
  subTitle?: Line
  img?: { enable?: boolean; src?: string }
  cta?: Line & { action?: BoxAction }
}

export interface PdvDetailBox {
  icon?: string
  title?: string
  /** Markup. */
  subTitle?: string
  action?: BoxAction
}

export interface BookingBoxes {
  qrcode: QrcodeBox
  detail: PdvDetailBox
  banner?: SliderConfig
}

export const defaultQrcodeBox: QrcodeBox = {
  title: { label: 'Mostra il QR code al rivenditore *', enable: true },
  subTitle: {
    label: 'Ti ricordiamo che il QR code contiene tutte le schedine che hai salvato',
    enable: true,
  },
  img: { enable: false, src: '/info/assets/img/schedine-da-giocare-img.png' },
  cta: {
    label: 'SCANSIONA LO SCONTRINO',
    enable: true,
    action: { type: 'OPEN-SECTION', target: 'myCards' },
  },
}

export const defaultPdvDetailBox: Required<PdvDetailBox> = {
  icon: '/info/assets/img/icons/ico-cerca-pdv.svg',
  title: 'Giocate in punto vendita',
  subTitle: 'Puoi trovare tutte le schedine che hai salvato nella sezione <strong>GIOCATE</strong>',
  action: { type: 'OPEN-SECTION', target: 'store' },
}

/** The boxes of a booking result. One that the operator gives replaces the built-in one whole. */
export function readBookingBoxes(
  remoteConfig: RemoteConfiguration | null | undefined,
  slipName: Extract<GlobalConfigurationName, `schedina${string}`>,
  screenName: string,
): BookingBoxes {
  const slip = remoteConfig?.HOME_CONFIGURATIONS_CMS?.globalConfigurations?.[slipName]
  // Only a missing slip is logged. A slip without dettaglioCarrello falls back silently, since the
  // block is optional.
  if (!isRecord(slip)) console.error(`${screenName}: the configuration has no ${slipName}`)
  const remote = isRecord(slip) && isRecord(slip.dettaglioCarrello) ? slip.dettaglioCarrello : {}
  const { qrcode, detail, banner } = remote
  // Nothing is merged: a qrcode with just a title loses the built-in cta as well. A box that is no
  // record, such as null, counts as not given, and the banner has no built-in version.
  return {
    qrcode: isRecord(qrcode) ? fillHosts(qrcode) : defaultQrcodeBox,
    detail: isRecord(detail) ? fillHosts(detail) : defaultPdvDetailBox,
    banner: isRecord(banner) ? banner : undefined,
  }
}

/** Once the view has updated: what the box announces, then its action. */
export async function followBox(
  action: BoxAction | undefined,
  announce: () => void,
): Promise<void> {
  await nextTick()
  announce()
  // An action with a missing or unknown type is dropped without a message, but announce has run by
  // then.
  if (action?.type && isActionType(action.type)) runAfterUpdate(action.type, action)
}
