/*
 * Checks the built-in home record: which showcase addresses it contains, and that its callers
 * share no state.
 */
import { expect, it } from 'vitest'
import { defaultHomeConfigurations } from '.'

// The first variable carries its own quotes because it must be JSON text. The second is a bare
// address, which does not parse as JSON.
it('builds a showcase address only from a variable that holds one', () => {
  const { homeConfigurations } = defaultHomeConfigurations({
    SCALFITO_VETRINA: '"https://showcase.test"',
    SCALFITO_VETRINA_BIGLIETTI: 'https://no-json.test',
  })

  expect(homeConfigurations.urlVetrinaSF.value).toMatch(
    /^https:\/\/showcase\.test\/experience-fragments\//,
  )
  // Without a usable site the value is left out altogether, rather than being a path with no host.
  expect(homeConfigurations.urlVetrinaBiglietti).toEqual({ description: 'url remota SCF' })
})

// The day is added to the first record and looked for in a second one, so a shared array would
// show up as 2, 4, 6, 0.
it('hands out a record of its own with each call', () => {
  const streamOf = ({ homeConfigurations }: ReturnType<typeof defaultHomeConfigurations>) =>
    homeConfigurations.defaultConfigCMS.globalConfigurations.streaming10eMarboAttivazione

  streamOf(defaultHomeConfigurations()).giorniSettimanali.push(0)
  expect(streamOf(defaultHomeConfigurations()).giorniSettimanali).toEqual([2, 4, 6])
})
