import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import type { Observable } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';

/** The company that runs the platform for its clubs. */
export interface PlatformCompany {
  CompanyName?: string;
}

@Injectable({ providedIn: 'root' })
export class Platform {
  private readonly firebase = inject(FirebaseService);

  company(): Observable<PlatformCompany | null> {
    return this.firebase.live(`Corvantis/${clubSettings.platformRecordKey}`);
  }
}
