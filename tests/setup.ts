import settings from '../settings/practice.json'

const page = document.createElement('script')
page.id = 'build-settings'
page.type = 'application/json'
page.textContent = JSON.stringify(settings)
document.head.append(page)
