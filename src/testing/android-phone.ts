/**
 * Makes the app believe that it runs on a phone: `vi.stubGlobal('Capacitor', androidPhone)`.
 * Capacitor can't change `getPlatform`, and uses the web versions of its plugins.
 */
export const androidPhone = {
  get getPlatform() {
    return () => 'android';
  },
  set getPlatform(_: unknown) {},
};
