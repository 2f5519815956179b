const AFTER_DRAW = { status: true, time: 2400 }

/** How the app follows tickets until their draw is settled. It replaces the app's own table whole. */
const TICKET_TRACKING = {
  activityStatusChecker: { interval: { time: 1 } },
  ticketExpiration: { time: 30 },
  flagExpirations: { time: 7 },
  options: {
    MARBO: { delay: AFTER_DRAW },
    DIECIEMARBO: {
      MARBO: { delay: AFTER_DRAW },
      FREQUENTE: { delay: { status: false, time: null } },
    },
    DORABELLA: { delay: { status: true, time: 600 } },
  },
  extractions: {
    MARBO: { time: { hour: '20', minute: '00' } },
    DORABELLA: {
      day: { time: { hour: '13', minute: '00' } },
      night: { time: { hour: '20', minute: '30' } },
    },
  },
  technicalTrackingStatus: true,
  globalOnlineSendNotifications: true,
  globalOnlineBackupStatus: true,
}

/** The texts that the cloud platform keeps for the app, by their key. */
export const CLOUD_SETTINGS = {
  remoteConfig: JSON.stringify({ enableCookie: false }),
  scansione_scontrini_config: JSON.stringify(TICKET_TRACKING),
  trackingBiometrico: 'true',
}
