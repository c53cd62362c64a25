import { linkedSignal, type WritableSignal } from '@angular/core';

/**
 * For a form field that shows part of a live record. It follows the record until the member edits
 * it, and then keeps what was typed.
 */
export function untilEdited<Value>(liveValue: () => Value): WritableSignal<Value> {
  return linkedSignal<Value, Value>({
    source: liveValue,
    computation: (now, before) => (before && before.value !== before.source ? before.value : now),
  });
}
