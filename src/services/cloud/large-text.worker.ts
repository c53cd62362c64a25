/** A text, or why there is none. */
export type LargeText = { readonly text: string } | { readonly failure: string };

addEventListener('message', ({ data: address }: MessageEvent<string>) => {
  void fetchText(address).then((answer) => postMessage(answer));
});

async function fetchText(address: string): Promise<LargeText> {
  try {
    const answer = await fetch(address);
    const text = await answer.text();
    return answer.ok ? { text } : { failure: `${answer.status} ${text}` };
  } catch (failure) {
    return { failure: `${failure}` };
  }
}
