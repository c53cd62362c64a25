import { computed, type Signal } from '@angular/core';
import { asRecords } from '../../services/cloud/parse-record.ts';
import { injectFamilyPlaces, type PersonWithPlaces } from '../place/family-places.ts';
import type { MemberTournament } from './tournament-entries.ts';

type Player = PersonWithPlaces | null | undefined;

/**
 * The record of someone in the family, with their entries at all venues. Undefined until it has
 * loaded, null if there is none.
 */
export function injectPlayer(key: () => string | undefined): Signal<Player> {
  const family = injectFamilyPlaces();
  return computed(() => family()?.find((one) => one.key === key())?.ownRecord);
}

/** The player's own copy of an entry. It can be withdrawn. */
export function ownEntry(player: Player, tournamentKey = ''): MemberTournament | undefined {
  return asRecords<MemberTournament>(player?.Tournament)[tournamentKey];
}
