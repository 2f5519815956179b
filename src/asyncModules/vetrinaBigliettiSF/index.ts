export { default } from './vetrinaBigliettiSF.vue'
