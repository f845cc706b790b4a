/**
 * What the application asks of the phone. This is also the place where a phone shell comes in: it sets `window.shell`
 * before the application starts, and each of these functions that it has there is used instead of the browser's fallback.
 */
export interface Phone {
  /** Whether this is the installed application rather than a page in a browser. */
  inShell(): boolean
  platform(): 'android' | 'ios' | 'other'
  /** The version of the application that the member has installed. */
  version(): string
  /** The height in pixels that the phone's own status bar takes of the top of the window. */
  statusBarHeight(): number

  /** Asks the member for the camera. Where it is refused for good, only the system settings can still allow it. */
  askForCamera(): Promise<'granted' | 'refused' | 'refused for good'>
  /** Opens the application's page of the system settings; false where the phone has no way there. */
  openSettings(): boolean

  /** Puts a text on the clipboard and tells whether it got there. */
  copy(text: string): Promise<boolean>
  /** Starts a call. */
  dial(number: string | number): void
  /** Saves a picture (its URL, data URL or content) to the album and tells whether it got there. */
  savePicture(picture: string | Blob): Promise<boolean>
  /** Lets the member pick pictures from the album or take one with the camera; none when the member cancels. */
  pickPictures(count?: number): Promise<File[]>
  /** Reads a code with the camera or from a picture; undefined when the member cancels. */
  scan(): Promise<Scanned | undefined>
  /** Where the phone is, in the coordinates of Chinese maps (GCJ-02); undefined when it is unknown. */
  locate(): Promise<Point | undefined>

  /** Pays in the chat app, with what the server gave for the order. */
  payInChatApp(order: ChatAppOrder): Promise<'paid' | 'cancelled' | 'failed'>
  openApp(packageName: string): void
  /**
   * Downloads a new version of the application. Resolves with what installs it, and only for a package that bears this
   * application's own signature; with undefined where the browser takes over and the member installs by hand.
   */
  download(url: string, progress: (step: DownloadStep) => void): Promise<(() => void) | undefined>
}

export interface Scanned {
  text: string
  kind: 'qr' | 'other'
}

export interface Point {
  lat: number
  lng: number
}

export interface ChatAppOrder {
  appid: string
  partnerid: string
  prepayid: string
  package: string
  noncestr: string
  timestamp: string | number
  sign: string
}

export interface DownloadStep {
  state: 'connecting' | 'connected' | 'receiving' | 'finished'
  /** Unknown where the server tells no size. */
  percent?: number
}

declare global {
  interface Window {
    shell?: Partial<Phone>
  }
}

/** A function of the phone: the shell's own where it has one, else the browser's fallback. */
export function onPhone<Name extends keyof Phone>(name: Name, inBrowser: Phone[Name]) {
  const call = (...args: never[]) => ((window.shell?.[name] ?? inBrowser) as (...args: never[]) => unknown)(...args)
  return call as Phone[Name]
}

export const inShell = onPhone('inShell', () => false)
