export { default } from './stats10eMarbo.vue'
