interface CapacitorGlobal {
  getPlatform(): string;
}

/**
 * Undefined in a browser. On phones, Capacitor adds its global object before the app's code runs.
 * This reads it directly, so that browsers don't have to download Capacitor.
 */
export function phonePlatform(): 'android' | 'ios' | undefined {
  const { Capacitor } = globalThis as { Capacitor?: CapacitorGlobal };
  const platform = Capacitor?.getPlatform();
  return platform === 'android' || platform === 'ios' ? platform : undefined;
}
