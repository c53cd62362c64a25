/** Resolves when the plug-ins that the phone's shell loads by itself are there; never in a browser. */
export function whenDeviceReady(): Promise<void> {
  // Told also to those who ask later.
  return new Promise((resolve) => {
    document.addEventListener('deviceready', () => resolve(), { once: true });
  });
}
