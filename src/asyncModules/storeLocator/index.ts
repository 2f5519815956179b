export { default } from './storeLocator.vue'
