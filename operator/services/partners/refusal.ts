/** What a partner's service answers when it does nothing. */
export const refusal = (
  messaggio:
    | 'SESSIONE_NON_VALIDA'
    | 'CREDITO_INSUFFICIENTE'
    | 'PARAMETRI_MANCANTI'
    | 'VENDITA_CHIUSA'
    | 'BIGLIETTO_VENDUTO',
) => ({ esito: 'KO', messaggio })
