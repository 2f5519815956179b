import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import Carousel from '@/components/ui/Carousel/Carousel.vue'
import OutcomePages from './OutcomePages.vue'

it('plays again what is in sight, also before its page has come to rest', async () => {
  const pages = mount(OutcomePages, { props: { plays: ['A', 'B'] } })
  pages.findComponent(Carousel).vm.$emit('change', 1)
  await pages.get('footer button').trigger('click')
  expect(pages.emitted('replay')).toEqual([['B']])
})
