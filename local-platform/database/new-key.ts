// In ASCII order, so that keys sort like the numbers they encode.
const digits = '-0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ_abcdefghijklmnopqrstuvwxyz';

const keyLength = 20;
const randomBits = 72;

let latest = 0n;

/** A unique key of 20 characters that sorts after all earlier ones. */
export function newKey(): string {
  const candidate = (BigInt(Date.now()) << BigInt(randomBits)) + randomNumber();
  latest = candidate > latest ? candidate : latest + 1n;
  return encode(latest);
}

function randomNumber(): bigint {
  const half = randomBits / 2;
  const randomHalf = () => BigInt(Math.floor(Math.random() * 2 ** half));
  return (randomHalf() << BigInt(half)) + randomHalf();
}

function encode(number: bigint): string {
  let key = '';
  for (let rest = number; key.length < keyLength; rest >>= 6n)
    key = digits[Number(rest & 63n)] + key;
  return key;
}
