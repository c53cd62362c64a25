/** The text, or the reason why it couldn't be fetched. */
export type LargeText = { readonly text: string } | { readonly failure: string };

// The promise is left unawaited because `fetchText` turns its failures into results.
addEventListener('message', ({ data: address }: MessageEvent<string>) => {
  void fetchText(address).then((result) => postMessage(result));
});

async function fetchText(address: string): Promise<LargeText> {
  try {
    const response = await fetch(address);
    const text = await response.text();
    // The body is read even for an error status: a 401 with the body "denied" becomes the failure
    // "401 denied".
    return response.ok ? { text } : { failure: `${response.status} ${text}` };
  } catch (failure) {
    return { failure: String(failure) };
  }
}
