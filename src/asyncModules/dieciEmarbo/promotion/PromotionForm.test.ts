/*
 * Takes the promotion form through one whole visit: opening it, typing a surname, sending, and
 * closing. The rules come from a stored configuration, the known entries from the bought slip.
 */
import { expect, it } from 'vitest'
import { storeConfiguration } from '@/core/configuration/remoteConfiguration'
import { button, press } from '@/testing/gameScreens'
import { settle, word } from '@/testing/gameNetwork'
import { boughtAnswers, openConfirm } from '../summary/testing'

const promozioni = {
  validazione_nome_cognome_regexp: { value: '^[A-Za-z ]+$' },
  validazione_email_regexp: { value: '.@.' },
  replace_nome_cognome_regexp: { value: '[^a-z ]' },
  path_servizio_partecipazione: { value: 'about:blank' },
}

it('filters names as they are typed, sends valid entries trimmed, and confirms', async () => {
  // Must come before the form opens, since it reads its rules once, when it is set up.
  storeConfiguration({ configurations: { promozioni } })
  // The surname is left out, so the form opens incomplete and its button is disabled.
  const promozioneOnline = { nomePromozioneOnline: 'estate', nome: 'Giulia', email: 'g@x.it' }
  const { host, sent } = await openConfirm({
    ...boughtAnswers(['MARBO'], { promozioneOnline }),
    'estate.xml':
      '<promozione><mobile><testoConferma>Grazie @NOME @COGNOME</testoConferma></mobile></promozione>',
    invioCandidatura: (entries: object) => word('CANDIDATURA_SALVATA', entries),
  })
  await press('ONLINE')
  expect(button('invia')?.element.disabled).toBe(true)

  const surname = host.get<HTMLInputElement>('[placeholder=cognome]')
  // The digit is filtered out, while the blank at the end stays in the field and does not make the
  // entry invalid.
  await surname.setValue('De 4Rossi ')
  expect([surname.element.value, button('invia')?.element.disabled]).toEqual(['De Rossi ', false])

  await host.get('form').trigger('submit')
  await settle()
  // The blank at the end is gone here. `informativa` was not among the known entries and falls
  // back to true.
  expect(sent('invioCandidatura')).toMatchObject([
    { body: { nome: 'Giulia', cognome: 'De Rossi', email: 'g@x.it', informativa: true } },
  ])
  expect(host.get('[role=status]').text()).toBe('Grazie Giulia De Rossi')

  await press('Chiudi la promozione')
  expect(host.find('form').exists()).toBe(false)
})
