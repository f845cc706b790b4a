export interface Tile {
  label: string
  /** The key of its amount. A tile without one is a shortcut. */
  field?: string
  /** Stands for a missing amount, if not "0.00". */
  fallback?: string
  /** An icon of the control kit, for a shortcut. */
  icon?: string
  link?: string
}
