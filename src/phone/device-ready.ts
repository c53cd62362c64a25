/** Resolves when the phone's Cordova plugins have loaded. Never resolves in a browser. */
export function whenDeviceReady(): Promise<void> {
  // Cordova also calls listeners that are added after the event.
  return new Promise((resolve) => {
    document.addEventListener('deviceready', () => resolve(), { once: true });
  });
}
