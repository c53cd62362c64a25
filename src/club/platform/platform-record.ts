import { inject, Injectable } from '@angular/core';
import { clubSettings } from 'club-settings';
import { map, type Observable, take } from 'rxjs';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';
import { SharedServices } from '../../services/settings/shared-services.ts';

/** The company that runs the platform for its clubs. */
interface PlatformCompany {
  CompanyName?: string;
  WebsiteURL?: string;
  /** Texts about the kids' app for parents. They replace the usual ones. */
  QVPlusRegistration?: {
    readonly HeaderMsg?: string;
    readonly Step1?: string;
    readonly Step2?: string;
    readonly Step3?: string;
  };
}

@Injectable({ providedIn: 'root' })
export class Platform {
  private readonly firebase = inject(FirebaseService);
  private readonly settings = inject(SharedServices);

  company(): Observable<PlatformCompany | null> {
    return this.firebase.live(`Corvantis/${clubSettings.platformRecordKey}`);
  }

  /** Reads the company's name once, and saves it in the settings for the pages that show it. */
  saveCompanyName(): Observable<void> {
    return this.company().pipe(
      take(1),
      map((company) => {
        if (company?.CompanyName) this.settings.setCompanyName(company.CompanyName);
      }),
    );
  }
}
