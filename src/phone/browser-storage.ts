/** What the browser didn't store. The app has these values until it is closed. */
const unsaved = new Map<string, string>();

/** Use this in place of `localStorage`, which fails if the browser blocks it or if it's full. */
export const browserStorage = {
  getItem(key: string): string | null {
    try {
      return unsaved.get(key) ?? localStorage.getItem(key);
    } catch {
      return null;
    }
  },

  setItem(key: string, value: string): void {
    try {
      localStorage.setItem(key, value);
      unsaved.delete(key);
    } catch {
      this.removeItem(key); // the old value must not return when the app starts again
      unsaved.set(key, value);
    }
  },

  removeItem(key: string): void {
    unsaved.delete(key);
    try {
      localStorage.removeItem(key);
    } catch {
      // It has no value to remove.
    }
  },
};
