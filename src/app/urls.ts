const server: string = (import.meta.env.PROD && import.meta.env.VITE_SERVER) || location.origin

/** The mall's own server: the one that the build was given, else the host that this page came from. */
export const $BaseUrl = server.replace(/\/$/, '')

/** A link that this page can show: where the page has https, browsers leave frames without it blank. */
export const withHttps = (url: string) => (location.protocol === 'https:' ? url.replace(/^http:/, 'https:') : url)

/** Whether a web page is the mall's own, or the application's. */
export const isOwnPage = (url: string) => [$BaseUrl, location.origin].includes(new URL(url, location.href).origin)

/** The client's web build on the server: a screen's path and query follow it. */
export const webBuild = '/app/index.php?i=1&c=entry&m=wn_shop&do=mobile'

/** The URL of a server route: its name follows. */
export const $Request = `${$BaseUrl}${webBuild}&r=`

export const $Upload = `${$Request}util.uploader`

/** Stored pictures: the name that an upload gave follows. */
export const $Cdn: string = (import.meta.env.VITE_CDN || `${$BaseUrl}/app_upload/images`).replace(/\/?$/, '/')
