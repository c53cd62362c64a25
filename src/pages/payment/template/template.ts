/*
 * Shows a form with the sample fields of a card payment and posts it to the address from the
 * club's settings when the button is tapped. The browser submits the form itself, so the values go
 * out as they stand in the inputs at that moment.
 */
import { Component } from '@angular/core';
import { clubSettings } from 'club-settings';

const { pageURL, responseURL, signature } = clubSettings.acquirerTest;

/**
 * A sample payment for the card acquirer's test page, to try out the fields of its requests. The
 * response shows in a window of its own.
 */
@Component({
  selector: 'club-template',
  template: `
    <main>
      <h1 class="visually-hidden">Card Payment Test</h1>
      <form method="post" target="my_iframe" [action]="pageURL">
        @for (field of shown; track field.name) {
          <label class="field">
            <small>{{ field.name }}</small>
            <input type="text" [name]="field.name" [value]="field.value" />
          </label>
        }
        @for (field of hidden; track field.name) {
          <input type="hidden" [name]="field.name" [value]="field.value" />
        }
        <button type="submit" class="button">Click here to Purchase</button>
      </form>
    </main>
  `,
})
export class template {
  protected readonly pageURL = pageURL;
  /**
   * These can be edited on the page. An edit doesn't change `SHA1HASH`, which is a fixed value
   * from the settings.
   */
  protected readonly shown = [
    { name: 'TIMESTAMP', value: '20170322192921' },
    { name: 'MERCHANT_ID', value: 'Merchant ID' },
    { name: 'ACCOUNT', value: 'internet' },
  ];
  /**
   * Sent after the shown fields, in this order. The spec compares the names in order, so a new or
   * moved field must be changed there too.
   */
  protected readonly hidden = [
    { name: 'ORDER_ID', value: 'N6qsk4kYRZihmPrTXWYS6g' },
    { name: 'AMOUNT', value: '1001' },
    { name: 'CURRENCY', value: 'EUR' },
    { name: 'AUTO_SETTLE_FLAG', value: '1' },
    { name: 'HPP_LANG', value: 'GB' },
    { name: 'HPP_VERSION', value: '2' },
    { name: 'HPP_POST_RESPONSE', value: responseURL },
    { name: 'CARD_PAYMENT_BUTTON', value: 'Pay Now' },
    { name: 'SHA1HASH', value: signature },
  ];
}
