import { linkedSignal, type WritableSignal } from '@angular/core';

/**
 * For a form's field that shows part of a live record: it follows the record until the member
 * changes it, and then keeps what was typed.
 */
export function untilEdited<Value>(held: () => Value): WritableSignal<Value> {
  return linkedSignal<Value, Value>({
    source: held,
    computation: (now, before) => (before && before.value !== before.source ? before.value : now),
  });
}
