import { openInfoPage } from './infoPages'

/** The app's camera for receipts, info/data/config/ticketsScansCameraConfig.json. */
export const TICKETS_SCANS_CAMERA_CONFIG = {
  header: {
    title: 'Scansiona lo scontrino',
    description:
      'Inquadra il QR code stampato sul fronte dello scontrino e salva la tua giocata in archivio.',
    info: 'Suggerimento: stendi lo scontrino su un piano ben illuminato ed evita i riflessi.',
  },
  noCamera: {
    title: 'Accesso alla fotocamera disabilitato',
    description: 'Abilitare l’uso della fotocamera dalle impostazioni del dispositivo.',
  },
  buttonLeft: {
    title: 'Dove è il codice?',
    hidden: false,
    ...openInfoPage('generiche/trova-codice'),
  },
  buttonRight: { title: 'Digita il seriale', hidden: true },
  footerBanner: { linkImage: '', type: '', target: '' },
}
