/*
 * Checks that a picture replaces its image with its projected content after the image reports an
 * error.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { textOf } from '../../testing/screen.ts';
import { Picture } from './picture.ts';

@Component({
  imports: [Picture],
  template: `<club-picture of="/missing.svg">Home</club-picture>`,
})
class Host {}

it("shows its content if the picture can't be loaded", async () => {
  const page = TestBed.createComponent(Host);
  await page.whenStable();
  expect(textOf(page.nativeElement)).toBe('');
  // Sent by hand, so the test doesn't have to wait for a real load to fail.
  page.nativeElement.querySelector('img').dispatchEvent(new Event('error'));
  await page.whenStable();
  expect(textOf(page.nativeElement)).toBe('Home');
  expect(page.nativeElement.querySelector('img')).toBeNull();
});
