/*
 * Checks how one input component turns check boxes, radio buttons and text fields into
 * `modelUpdate` events. The kind of `model` decides what is told: a list for several boxes, true
 * or false for a single one, the bare value for radio buttons and text.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import InputsTemp from './InputsTemp.vue'

const label = ['10eMarbo', 'Marbo', 'Dorabella']
const value = [1, 2, 3]

it('adds and removes the values of check boxes', async () => {
  const inputs = mount(InputsTemp, { props: { type: 'checkbox', label, value, model: [2] } })
  const boxes = inputs.findAll('input')
  expect(boxes.map((box) => box.element.checked)).toEqual([false, true, false])
  await boxes[0]!.setValue(true)
  await boxes[1]!.setValue(false)
  // The host never passes the first change back, so the `model` prop is still [2] at the second
  // click. That this gives [1] and not an empty list shows that the component keeps its own state
  // in between.
  expect(inputs.emitted('modelUpdate')).toEqual([[[2, 1]], [[1]]])
})

it('switches a single check box between true and false', async () => {
  const inputs = mount(InputsTemp, {
    props: { type: 'checkbox', label: 'Non mostrare più', value: true, model: false },
  })
  const box = inputs.get('input')
  expect(box.element.checked).toBe(false)
  await box.setValue(true)
  await box.setValue(false)
  expect(inputs.emitted('modelUpdate')).toEqual([[true], [false]])
})

it('takes the value of the chosen radio button', async () => {
  const inputs = mount(InputsTemp, { props: { type: 'radio', label, value, model: 1 } })
  await inputs.findAll('input')[2]!.setValue(true)
  expect(inputs.emitted('modelUpdate')).toEqual([[3]])
})

it('starts a text with an empty model and follows each keystroke', async () => {
  const inputs = mount(InputsTemp, {
    props: { type: 'text', label: 'Nome', value: 'Giulia', model: '' },
  })
  const field = inputs.get('input')
  // For a text, `value` is not the starting content: the field follows the empty `model`, not
  // "Giulia".
  expect(field.element.value).toBe('')
  await field.setValue('A')
  await field.setValue('An')
  expect(field.element.value).toBe('An')
  expect(inputs.emitted('modelUpdate')).toEqual([['A'], ['An']])
})

it('follows a model that the host changes, without telling it back', async () => {
  const inputs = mount(InputsTemp, { props: { type: 'checkbox', value: true, model: true } })
  await inputs.setProps({ model: false })
  expect(inputs.get('input').element.checked).toBe(false)
  // An echo of the host's own change would look like a choice of the player.
  expect(inputs.emitted('modelUpdate')).toBeUndefined()
})
