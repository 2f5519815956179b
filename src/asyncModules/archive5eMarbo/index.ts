export { default } from './archive5eMarbo.vue'
