import { linkedSignal, type WritableSignal } from '@angular/core';

/**
 * For a form field that shows part of a live record. It follows the record until the member edits
 * it, and then keeps what was typed.
 */
export function untilEdited<Value>(liveValue: () => Value): WritableSignal<Value> {
  // While a write is being sent, the record already shows what was typed. If the write is refused,
  // the record changes back. So a field with the record's value can have been edited too.
  let isEdited = false;
  return linkedSignal<Value, Value>({
    source: liveValue,
    computation: (now, before) => {
      isEdited ||= before !== undefined && before.value !== before.source;
      return isEdited && before ? before.value : now;
    },
  });
}
