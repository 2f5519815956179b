/*
 * Follows a scanner's answer to what the player is told. askCamera() sorts failures by the
 * scanner's word and drops what comes after leaving; copyCameraFields() puts the operator's texts
 * into a model. Each promise is settled beforehand, so no camera takes part.
 */
import { expect, it } from 'vitest'
import { PlatformError, type CameraScreenModel } from '@/platform'
import { askCamera } from './askCamera'
import { copyCameraFields, type CameraField } from './cameraDocument'

/**
 * With a cause, askCamera() reads the error's message as the scanner's word; without one the word
 * counts as empty.
 */
const refused = (cause?: unknown) => new PlatformError('QRCodeScanner', 'refused', cause)

it.each([
  ['a scanner that is missing', new PlatformError('QRCodeScanner', 'unavailable'), /^Scansione/],
  ['a camera that may not be used', refused(['NO_CAMERA']), /^Accesso alla fotocamera/],
  ['another failure', refused(['BROKEN']), /^Scansione/],
  ['leaving the camera', refused(['USER_CANCELED']), undefined],
  ['an empty list', refused([]), undefined],
  ['no word at all', refused(), undefined],
])('has the right message for %s', async (_case, error, text) => {
  const answer = await askCamera(Promise.reject(error), new AbortController().signal)
  const shown = answer?.failure?.message?.desc
  if (text) expect(shown).toMatch(text)
  else expect(shown).toBeUndefined()
})

it('drops whatever is answered after the player has left', async () => {
  const leaving = new AbortController()
  leaving.abort()
  // One answer and one failure, since askCamera() checks the signal on both paths.
  const late = [Promise.resolve({ action: 'BACK_ACTION' }), Promise.reject(refused(['NO_CAMERA']))]
  for (const answer of late) expect(await askCamera(answer, leaving.signal)).toBeUndefined()
})

it('copies the operator’s texts up to the first group that is missing', () => {
  const model: CameraScreenModel = {
    header: { title: 'own', description: 'own', actionMessage: 'BACK_ACTION' },
    noCamera: { title: 'own' },
    buttonLeft: { title: 'own', hidden: true, actionMessage: 'LEFT' },
  }
  const fields: CameraField[] = [
    ['header', 'title'],
    ['header', 'description'],
    ['noCamera', 'title'],
    ['buttonLeft', 'hidden'],
  ]
  // The 7 is no text, so description becomes undefined. noCamera is missing, so the copy stops
  // there and hidden stays true, though the document says false.
  const document = { header: { title: 'new', description: 7 }, buttonLeft: { hidden: false } }
  expect(copyCameraFields(document, model, fields)).toBe(false)
  expect(model).toEqual({
    header: { title: 'new', description: undefined, actionMessage: 'BACK_ACTION' },
    noCamera: { title: 'own' },
    buttonLeft: { title: 'own', hidden: true, actionMessage: 'LEFT' },
  })
})
