// The digits in text order, so that the keys sort as the numbers that they spell.
const digits = '-0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ_abcdefghijklmnopqrstuvwxyz';

const keyLength = 20;
const randomBits = 72;

let latest = 0n;

/** A key of 20 characters: unique, and sorted after every key made before it. */
export function newKey(): string {
  const fresh = (BigInt(Date.now()) << BigInt(randomBits)) + randomNumber();
  latest = fresh > latest ? fresh : latest + 1n;
  return spell(latest);
}

function randomNumber(): bigint {
  const half = randomBits / 2;
  const randomHalf = () => BigInt(Math.floor(Math.random() * 2 ** half));
  return (randomHalf() << BigInt(half)) + randomHalf();
}

function spell(number: bigint): string {
  let key = '';
  for (let rest = number; key.length < keyLength; rest >>= 6n)
    key = digits[Number(rest & 63n)] + key;
  return key;
}
