import 'vant/es/toast/style'

export { showToast } from 'vant'

// A toast needs its icon also without a network, and the font's first use would lay out all open screens anew.
document.fonts.load('1em vant-icon').catch(() => {})
