interface PhoneShell {
  getPlatform(): string;
}

/**
 * The phone that the app is installed on; no value in a browser. Asks the bridge that the phone's
 * shell puts on the page before the app's code, so that a browser loads nothing for the answer.
 */
export function phonePlatform(): 'android' | 'ios' | undefined {
  const { Capacitor: shell } = globalThis as { Capacitor?: PhoneShell };
  const platform = shell?.getPlatform();
  return platform === 'android' || platform === 'ios' ? platform : undefined;
}
