import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { PhoneBackButton } from '../../phone/back-button.ts';
import { closeTopOverlay } from './close-overlays.ts';
import { Stacks } from './stacks.ts';

/** Lets the back button close what lies over the pages, then go back, and at last leave the app. */
@Injectable({ providedIn: 'root' })
export class BackButton {
  private readonly stacks = inject(Stacks);
  private readonly button = inject(PhoneBackButton);
  private readonly end = inject(DestroyRef);

  listen(): void {
    this.button.pressed.pipe(takeUntilDestroyed(this.end)).subscribe(() => void this.goBack());
  }

  private async goBack(): Promise<void> {
    if (closeTopOverlay() || (await this.stacks.goBack())) return;
    await this.button.leave();
  }
}
