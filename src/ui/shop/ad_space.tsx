/*
 * Shows up to two offers, a store's deal and a featured one, without moving the page under the
 * user's finger. `AdSpace` starts the loading and draws an empty marker until `useQuietPlace` says
 * that the place may open. The parts read the same `AdViewModel`, so an offer that is blocked in
 * the store disappears here as well. Taps are counted before they lead to a link or a game, and
 * dismissing the featured offer may first put its game on the wishlist.
 */
import { clsx } from 'clsx';
import { useEffect, useRef, useState } from 'react';
import { useApp } from '#/app/app';
import { launchUrlOrShowSnackbar, showSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import type { AdState } from '#/models/ad_state';
import { MainAdState } from '#/models/main_ad_state';
import { ResIcons } from '#/res/res_icons';
import { openGameByBGGId } from '#/ui/game_show/open_game';
import css from '#/ui/shop/ad_space.module.css';
import { Discount, Prices } from '#/ui/shop/prices';
import { AdViewModel } from '#/ui/shop/viewmodels/ad_view_model';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { Button, ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameThumbImage, Picture } from '#/ui/widgets/pictures/pictures';
import { Label } from '#/ui/widgets/texts/label';

/** One of the partner stores' offers, and the featured one until the user dismisses it. */
export function AdSpace() {
  const { ad, mainAd, loadFromServer } = useViewModel(AdViewModel);
  // `void` keeps the promise away from React, which takes an effect's return value for a cleanup
  // function.
  useEffect(() => void loadFromServer(), [loadFromServer]);
  const hasOffers = ad !== null || mainAd !== null;
  const [place, isOpen] = useQuietPlace(hasOffers);
  // The empty element is what the observer watches, so it has to be drawn even while there is
  // nothing to show.
  if (!hasOffers || !isOpen) return <div ref={place} />;
  // The `uuid` as key gives another featured offer a component of its own instead of the state of
  // the former one.
  return (
    <div className={css.offers}>
      {ad && <Deal ad={ad} />}
      {mainAd && <MainAd key={mainAd.uuid} ad={mainAd} />}
    </div>
  );
}

/**
 * Offers come when the page already stands, and must not push away what the user is about to tap. Their
 * place opens where nobody sees it: below the edge of the screen, or when the page goes and comes back.
 */
function useQuietPlace(hasOffers: boolean) {
  const { store, visibility } = useApp();
  const place = useRef<HTMLDivElement>(null);
  // Goes from false to true only: once open, the place stays open while this component lives, and
  // later offers appear in it directly.
  const [isOpen, setOpen] = useState(false);
  useEffect(
    () =>
      visibility.subscribe(() => {
        // The store may be ahead of the drawn view.
        const { ad, mainAd } = AdViewModel.select(store.getState());
        // Without an offer the place stays closed; opened empty, it would let a later offer push
        // the page down in full view.
        if (ad || mainAd) setOpen(true);
      }),
    [store, visibility],
  );
  useEffect(() => {
    // Before there are offers no observer is needed; the effect runs again when `hasOffers`
    // changes.
    if (!hasOffers || !place.current) return;
    const observer = new IntersectionObserver(([seen]) => {
      // The observer reports once right after it starts, and then when the marker enters or leaves
      // the screen. In a window 800 high, a marker at 900 opens the place and one at 500 does not.
      // One that has left over the upper edge has a negative top and stays closed too, since
      // opening it could shift what is in view.
      if (seen && seen.boundingClientRect.top >= window.innerHeight) setOpen(true);
    });
    observer.observe(place.current);
    return () => observer.disconnect();
  }, [hasOffers]);
  return [place, isOpen] as const;
}

function Deal({ ad }: { ad: AdState }) {
  const app = useApp();
  const { texts } = app;
  const { countAds, countClick, showAll } = useViewModel(AdViewModel);
  // Reached only with an address, as the button is disabled without one. The button for all offers
  // stands outside of it and keeps working.
  const open = () => {
    countClick(ad);
    launchUrlOrShowSnackbar(app, ad.url);
  };
  return (
    <section aria-label={texts.text('partner_store')} className={css.offer}>
      <ButtonBase onClick={open} disabled={!ad.url} className={css.deal}>
        <BoardGameThumbImage url={ad.image} name={ad.name} size={64} />
        <div className="texts">
          <Typography variant="small" component="div" noWrap>
            {texts.text('partner_store')} · {ad.shop}
          </Typography>
          <Typography variant="headline5" component="div" className="twoLines">
            {ad.name}
          </Typography>
          <Prices ad={ad} />
          {ad.caption && (
            <Typography variant="small" component="div">
              {ad.caption}
            </Typography>
          )}
        </div>
        <Discount ad={ad} />
      </ButtonBase>
      <Button onClick={showAll} className={css.more}>
        {texts.replaceText('games_on_sale_count', '%%GAMES%%', countAds)} ·{' '}
        {texts.text('view_more')}
      </Button>
    </section>
  );
}

/**
 * `link` decides what a tap on the offer does: the game for BGG, nothing for ERROR, otherwise the
 * address. The other target, if there is one, gets a button below. An offer of kind URL with game
 * 7 opens its address on a tap and shows a second button for the game.
 */
function MainAd({ ad }: { ad: MainAdState }) {
  const app = useApp();
  const { texts } = app;
  const { countMainClick } = useViewModel(AdViewModel);
  const { dismiss } = useDismissal(ad);
  const link = MainAdState.getMainAdLink(ad);

  const openGame = async () => {
    countMainClick(ad);
    // A result means failure and is the key of the text to show; without one the game has been
    // opened.
    const problem = await openGameByBGGId(app, ad.bgggId ?? 0);
    if (problem) showSnackbar(app, texts.text(problem), { error: true });
  };
  const openLink = () => {
    countMainClick(ad);
    if (ad.url) launchUrlOrShowSnackbar(app, ad.url);
  };
  return (
    <section aria-label={ad.name} className={css.offer}>
      <ButtonBase
        onClick={link === 'BGG' ? openGame : openLink}
        disabled={link === 'ERROR'}
        className={css.featured}
      >
        {ad.image && (
          <div className={css.picture} style={{ height: ad.heightImage ?? 180 }}>
            <Picture sources={[ad.image]} fallback={null} />
            <div className={css.caption}>{ad.caption && <Label>{ad.caption}</Label>}</div>
            <div className={css.shop}>{ad.shop && <Label>{ad.shop}</Label>}</div>
          </div>
        )}
        <div className={css.words}>
          <Typography variant="big" component="div" className={clsx('twoLines', css.name)}>
            {ad.name}
          </Typography>
          {ad.discount && (
            <Typography variant="normal" component="div">
              {ad.discount}
            </Typography>
          )}
        </div>
      </ButtonBase>
      <div className={css.actions}>
        {link === 'BGG' && ad.url && (
          <Button onClick={openLink} startIcon={<Icon name="open_in_new" />}>
            {texts.text('go_to_link')}
          </Button>
        )}
        {link === 'URL' && ad.bgggId !== null && (
          <Button onClick={openGame} startIcon={<Icon name={ResIcons.games} />}>
            {texts.text('go_to_game')}
          </Button>
        )}
        <Button onClick={dismiss} startIcon={<Icon name="close" />}>
          {texts.text('dont_show_again')}
        </Button>
      </div>
    </section>
  );
}

/** Before an offer goes for good, its game can go on the wishlist. */
function useDismissal(ad: MainAdState) {
  const app = useApp();
  const { navigator, texts } = app;
  const { isInCollection, blockMainAd, addMainAdGameToWishlist } = useViewModel(AdViewModel);
  const dismiss = async () => {
    // The question comes only for an offer that names a game which the collection lacks. Any other
    // is blocked at once.
    if (ad.bgggId !== null && !(await isInCollection(ad))) {
      const isWished = await navigator.push(SimpleAlertDialog, {
        icon: ResIcons.games,
        title: texts.text('wishlist'),
        message: texts.replaceText('add_main_ad_to_collection_message', '%%GAME%%', ad.name),
        okLabel: 'add_main_ad_to_collection',
        cancelLabel: 'no_add_main_ad_to_collection',
      });
      // The dialog has three outcomes: yes, no, and null when it is closed without an answer. Null
      // keeps the offer, while no goes on to block it without a wish.
      if (isWished === null) return;
      if (isWished && !(await addMainAdGameToWishlist(ad))) {
        showSnackbar(app, texts.text('bgg_no_answer'), { error: true });
        // If the wish could not be stored, the offer stays, so that the user can try again.
        return;
      }
      if (isWished) showSnackbar(app, texts.text('game_added_to_your_collection'));
    }
    // Comes last, because the offer and its button disappear with it, and the game could no longer
    // be wished for from here.
    blockMainAd(ad);
  };
  return { dismiss };
}
