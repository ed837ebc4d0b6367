/*
 * Builds the share of the world that holds what clients are told: notices and promos begin with
 * demo entries, releases begin empty, feature locks open.
 */
import { type FeatureLocks, openFeatures } from './feature_locks';
import { demoNotices, type Notice } from './notices';
import { demoPromos, type Promo } from './promos';
import type { Release } from './releases';

export interface HomeWorld {
  notices: Notice[];
  promos: Promo[];
  releases: Release[];
  featureLocks: FeatureLocks;
}

export const homeWorld = (now: number): HomeWorld => ({
  notices: demoNotices(now),
  promos: demoPromos(),
  releases: [],
  featureLocks: openFeatures(),
});
