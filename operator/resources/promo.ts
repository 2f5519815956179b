/** What may follow a verified receipt: a partner's page, behind a captcha. */
export const PROMOTIONS = {
  VERIFICAVINCITE_DETAIL: {
    channel: ['APP', 'APP_ANDROID', 'APP_IOS'],
    data_attivazione: { start: '2025-01-01T00:00', end: '2036-01-01T00:00' },
    filtri: { values: ['QRCODE', 'BARCODE', 'DORABELLA', 'VINCENTE'] },
    delaySeconds: 2,
    url_page: '{partnerOrigin}/promo/',
    CACHE_VERSION: { value: 1 },
    url_fornitore_promo: '{partnerOrigin}/promo/partecipa',
    target_url_fornitore_promo: 'external',
  },
}
