export { default } from './statsMarbo.vue'
