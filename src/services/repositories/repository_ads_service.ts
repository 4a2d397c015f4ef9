/*
 * Keeps the offers and the featured offers in two tables and reads back those that are valid
 * today. `isFor` is applied both before storing and after reading, so offers for other countries
 * are dropped at either end. The dates are checked in SQL, the countries in memory. Adding does
 * not empty a table first; that takes a separate call.
 */
import { getDateStringDB, now } from '#/extensions/date_time';
import type { AdEntity, MainAdEntity } from '#/models/ad_entity';
import { AdRepository } from '#/models/repository/ad_repository';
import { MainAdRepository } from '#/models/repository/main_ad_repository';
import type { Stored } from '#/models/repository/record';
import { Table } from '#/services/database/database_table';
import { DatabaseService } from '#/services/repositories/database_service';

/**
 * Both days are included, and NULL leaves that side open. `?1` stands twice for the one bound
 * date, so an offer that starts and ends today passes.
 */
const TODAY = '(startDate IS NULL OR startDate <= ?1) AND (endDate IS NULL OR endDate >= ?1)';

/** The offers of partner stores, and the featured ones among them. */
export class RepositoryAdsService extends DatabaseService {
  readonly #ads = new Table(this, AdRepository);
  readonly #mainAds = new Table(this, MainAdRepository);

  /** Today's offers. If the country is unknown, those of all countries. */
  async getAds(country: string | null): Promise<Stored<AdRepository>[]> {
    const ads = await this.#ads.all(`WHERE ${TODAY}`, [getDateStringDB(now())]);
    return ads.filter(ad => isFor(ad, country));
  }

  async getMainAds(country: string | null): Promise<Stored<MainAdRepository>[]> {
    const mainAds = await this.#mainAds.all(`WHERE ${TODAY}`, [getDateStringDB(now())]);
    return mainAds.filter(ad => isFor(ad, country));
  }

  /** If one offer cannot be stored, the others still are. `lang` chooses among its names. */
  addAds(ads: readonly AdEntity[], lang: string, country: string | null): Promise<void> {
    const rows = ads.filter(ad => isFor(ad, country)).map(ad => AdRepository.fromEntity(ad, lang));
    return this.#ads.insertAll(rows, { skipFailing: true });
  }

  addMainAds(mainAds: readonly MainAdEntity[], country: string | null): Promise<void> {
    const rows = mainAds.filter(ad => isFor(ad, country)).map(toRow);
    return this.#mainAds.insertAll(rows);
  }

  deleteAllAds(): Promise<number> {
    return this.#ads.deleteAll();
  }

  deleteAllMainAds(): Promise<number> {
    return this.#mainAds.deleteAll();
  }
}

/**
 * The fields after the spread win over those of the entity: flags become 0 or 1, and missing
 * numbers become 0.
 */
const toRow = (ad: MainAdEntity): MainAdRepository => ({
  ...ad,
  id: null,
  hasRaffle: Number(ad.hasRaffle),
  onlyForTesting: Number(ad.onlyForTesting),
  typeAd: ad.typeAd ?? 0,
  linkPreference: ad.linkPreference ?? 0,
});

/**
 * `lang` is read as a comma-separated list of country codes: 'ES, pt' gives 'es' and ' pt', and
 * the latter, once trimmed, matches the country 'PT'. If either side is null or empty, the offer
 * counts.
 */
function isFor({ lang }: Readonly<{ lang: string | null }>, country: string | null): boolean {
  if (!lang || !country) return true;
  const countries = lang.toLowerCase().split(',');
  return countries.some(code => code.trim() === country.toLowerCase());
}
