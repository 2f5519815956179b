export { default } from './iframeWrapper.vue'
