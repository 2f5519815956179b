/** What a partner's service answers when it does nothing. */
export const refusal = (
  messaggio: 'SESSIONE_NON_VALIDA' | 'CREDITO_INSUFFICIENTE' | 'PARAMETRI_MANCANTI',
) => ({ esito: 'KO', messaggio })
