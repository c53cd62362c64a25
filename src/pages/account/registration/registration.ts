/*
 * Collects a new member's details on slides and hands them to SignUp, which checks and registers
 * them. The choices depend on each other: the club's record gives the types, the type decides
 * between venues and schools, and that list gives the place. Type and place are linked signals, so
 * they follow live changes to the data but can also be set by the member. The form uses these same
 * signals as its fields.
 */
import { Component, computed, inject, linkedSignal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filter, map } from 'rxjs';
import { genders } from '../../../club/member/genders.ts';
import { offeredTypes } from '../../../club/member/member-types.ts';
import { Schools } from '../../../club/school/school.ts';
import { emptyForm } from '../../../club/sign-up/new-account.ts';
import type { SignUpForm } from '../../../club/sign-up/sign-up-checks.ts';
import { SignUp } from '../../../club/sign-up/sign-up.ts';
import { isOfferedAtSignUp } from '../../../club/venue/venue.ts';
import { retryOnRevisit } from '../../../services/cloud/retry-on-revisit.ts';
import { injectForm } from '../../../services/forms/form.ts';
import { addBackStep } from '../../../services/navigation/back-steps.ts';
import { Navigation } from '../../../services/navigation/navigation.ts';
import { Field } from '../../../widgets/field/field.ts';
import { ClubForm } from '../../../widgets/form/club-form.ts';
import { Icon } from '../../../widgets/icon/icon.ts';
import { ListStatus } from '../../../widgets/list-status/list-status.ts';
import { Select, type SelectOption } from '../../../widgets/select/select.ts';
import { AcceptTerms } from '../../../widgets/sign-up/accept-terms.ts';
import { NewcomerFields } from '../../../widgets/sign-up/newcomer-fields.ts';
import { Slide } from '../../../widgets/slides/slide.ts';
import { Slides } from '../../../widgets/slides/slides.ts';

/**
 * Shared by the form's errors, the register call and the template, so that messages stay up
 * equally long.
 */
const MESSAGE_TIME = 2500;

/** The sign-up page for members, non-members, school members and holiday-camp members. */
@Component({
  selector: 'club-registration',
  imports: [AcceptTerms, ClubForm, Field, Icon, ListStatus, NewcomerFields, Select, Slide, Slides],
  providers: [SignUp],
  templateUrl: './registration.html',
  styleUrl: './registration.css',
})
export class Registration {
  protected readonly signUp = inject(SignUp);
  private readonly navigation = inject(Navigation);
  private readonly slides = viewChild.required(Slides);

  protected readonly messageTime = MESSAGE_TIME;
  protected readonly genders = genders;
  protected readonly sources = [
    { value: 'Club', label: 'Club' },
    { value: 'Coach', label: 'Coach' },
    { value: 'Online', label: 'Online' },
    { value: 'Friends', label: 'Friends' },
    { value: 'LeafLate', label: 'Leaflet' },
    { value: 'HolidayCampaign', label: 'Holiday Campaign' },
  ];

  protected readonly registrationTypes = computed(() => offeredTypes(this.signUp.parentClub()));
  /** Whether the club offers nothing that a new member could join as. */
  protected readonly isClosed = computed(
    () => !!this.signUp.parentClub() && !this.registrationTypes().length,
  );
  protected readonly clubs = computed(() =>
    this.signUp
      .venues()
      .filter(isOfferedAtSignUp)
      .map(({ $key, ClubName }) => ({ value: $key, label: ClubName })),
  );
  protected readonly schools = toSignal(
    inject(Schools)
      .live(this.signUp.parentClubKey)
      .pipe(
        filter((schools) => schools.length > 0),
        map((schools) =>
          schools.map(({ $key, SchoolName }) => ({ value: $key, label: SchoolName })),
        ),
        retryOnRevisit(),
      ),
    { initialValue: [] },
  );

  /** Resets when the club's record changes, because the types may have changed. */
  private readonly type = linkedSignal<string>(() => {
    // A single type is chosen at once. With two or more, or none, the value is empty and the
    // member has to choose.
    const [first, ...others] = this.registrationTypes();
    return first && !others.length ? first.value : '';
  });
  /** The venues or schools to choose from. Undefined for the holiday camps. */
  protected readonly places = computed(() => {
    if (this.type() === 'School') return { label: 'School', options: this.schools() };
    // An empty type, before the member has chosen, also ends up with no places.
    const isAtVenue = this.type() === 'Club' || this.type() === 'Nonmember';
    return isAtVenue ? { label: 'Venue', options: this.clubs() } : undefined;
  });
  /** The first option, until the member chooses another or if their choice disappears. */
  private readonly place = linkedSignal<readonly SelectOption[], string>({
    // With no places, the options are empty and the place becomes an empty string.
    source: () => this.places()?.options ?? [],
    computation: (options, before) => {
      // Keeps the current choice by its key. If "d" was chosen and the options become c, d and e,
      // it stays "d". If d disappears, the place becomes "c". After a switch from schools to
      // venues, the old key normally isn't found, so the first venue is taken.
      const chosen = options.find(({ value }) => value === before?.value);
      return (chosen ?? options[0])?.value ?? '';
    },
  });

  protected readonly form = injectForm<SignUpForm>({
    // Passes the signals themselves, not their values, so that a choice in the form reaches places
    // and a reset reaches the form. They come after the spread because they have to override the
    // empty type and place.
    initialValues: () => ({ ...emptyForm, type: this.type, place: this.place }),
    checks: this.signUp.checks,
    send: (entered) => this.signUp.register(entered, MESSAGE_TIME),
    loader: 'Please wait',
    errorDuration: MESSAGE_TIME,
  });

  constructor() {
    // While a later slide is showing, going back returns to the previous slide instead of leaving
    // the page. The slides are read inside functions because a required view child can't be read
    // yet in the constructor.
    addBackStep(
      () => this.slides().slideIndex() > 0,
      () => this.prevSlide(),
    );
  }

  protected nextSlide(): void {
    this.slides().next();
  }

  protected prevSlide(): void {
    this.slides().prev();
  }

  protected doSign(): void {
    void this.navigation.push('login');
  }
}
