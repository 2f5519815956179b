import { page } from '../partnerPages'

/** Whoever buys exactly these numbers may take part. */
export const PROMOTION = {
  name: 'ultimiTre',
  numbers: [88, 89, 90],
  file: `<?xml version="1.0" encoding="UTF-8"?>
<promozione>
  <mobile>
    <testoConferma><![CDATA[Grazie @NOME @COGNOME]]></testoConferma>
  </mobile>
</promozione>`,
}

/** `promozioni` of the configuration file. */
export const PROMOTION_RULES = {
  validazione_nome_cognome_regexp: { value: "^[A-Za-zÀ-ÿ][A-Za-zÀ-ÿ'’ -]+$" },
  validazione_email_regexp: { value: '^[^@\\s]+@[^@\\s]+\\.[A-Za-z]{2,}$' },
  replace_nome_cognome_regexp: { value: "[^a-zà-ÿ'’ -]" },
  path_servizio_partecipazione: { value: '{partnerOrigin}/promozione' },
}

/** The partner's page lists the values of its address, as text. */
export const PARTICIPATION_PAGE = page(
  'Partecipazione registrata',
  '<ol></ol>',
  'for (const [name, value] of new URLSearchParams(location.search)) show(`${name}: ${value}`)',
)
