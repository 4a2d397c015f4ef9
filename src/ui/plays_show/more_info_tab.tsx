/*
 * Shows the facts of a play as rows that can be edited in place, from its location and length to
 * its tags, own fields and links to a campaign, league or game night. The rows share one path: a
 * tap opens a dialog or flips a value, and the resulting model call is passed as a promise to the
 * `save` that the row provides. A dismissed dialog ends that path before the model is called.
 * `DateRow` works the same way but is exported on its own, and the three kinds of link share
 * `LinkRow`.
 */
import type { ComponentProps } from 'react';
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import {
  getHumanDateTimeStringLang,
  isSameDay,
  now,
  time000,
  UNDATED,
} from '#/extensions/date_time';
import { toHourTime } from '#/extensions/int';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { LeagueState } from '#/models/league_state';
import type { PlayState } from '#/models/play_state';
import { ResIcons } from '#/res/res_icons';
import { openCampaign } from '#/ui/campaigns/open_campaign';
import { openLeague } from '#/ui/leagues/open_league';
import { openMetting } from '#/ui/mettings/open_metting';
import type { PlayShowModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';
import { EditDateDialog } from '#/ui/widgets/calendar/edit_date_dialog';
import { TimeDialog } from '#/ui/widgets/calendar/time_dialog';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import { List } from '#/ui/widgets/elements/list';
import { EditNumberDialog } from '#/ui/widgets/inputs/edit_number_dialog';
import { InfoRow } from '#/ui/widgets/inputs/info_row';
import { OwnFields } from '#/ui/widgets/inputs/own_fields';
import { TagsRow } from '#/ui/widgets/inputs/tags_row';
import { LocationsDialog } from '#/ui/widgets/locations/locations_dialog';
import { CampaignDialog } from '#/ui/widgets/plays/campaign_dialog';
import { LeagueDialog } from '#/ui/widgets/plays/league_dialog';
import { MettingDialog } from '#/ui/widgets/plays/metting_dialog';

type Props = { play: PlayState; model: PlayShowModel };

/** Location, duration and other facts of the play. A tap changes a fact. */
export function MoreInfoTab({ play, model }: Props) {
  const { navigator, texts } = useApp();
  // A length of null or 0 counts as not recorded and shows the "no length" text. The hour form is
  // added only above 60: a play of 60 minutes shows minutes alone, one of 90 shows both.
  const { location, online, noInStats, length, quantity, tags, playDate } = play;
  return (
    <List>
      <InfoRow
        icon={ResIcons.location}
        label={location ? texts.text('location') : undefined}
        onTap={async save => {
          const chosen = await navigator.push(LocationsDialog);
          // The test is on the dialog's answer, not on the location inside it, so dismissing the
          // dialog is told apart from whatever location the answer carries.
          if (chosen) await save(model.onChangeLocation(chosen.location));
        }}
      >
        {location ? noInfoIfIsEmpty(texts, location.name) : texts.text('no_location')}
      </InfoRow>
      <InfoRow
        icon={online ? 'language' : 'table_restaurant'}
        openIcon="swap_horiz"
        onTap={save => save(model.onToggleOnline())}
      >
        {texts.text(online ? 'online' : 'in_person')}
      </InfoRow>
      <InfoRow
        icon="bar_chart"
        openIcon="swap_horiz"
        onTap={save => save(model.onToggleNoInStats())}
      >
        {texts.text(noInStats ? 'no_in_stats' : 'in_stats')}
      </InfoRow>
      <InfoRow
        icon="timer"
        label={length ? texts.text('time') : undefined}
        onTap={async save => {
          const minutes = await navigator.push(TimeDialog, { date: playDate, length });
          // Only null means dismissed. A plain truthiness test would also drop 0, and a recorded
          // length could then not be set back to 0.
          if (minutes !== null) await save(model.onChangeLength(minutes));
        }}
      >
        {length ? texts.replaceText('minutes_count', '0', length) : texts.text('no_length')}
        {length !== null && length > 60 && ` (${toHourTime(texts, length)})`}
      </InfoRow>
      <InfoRow
        icon="layers"
        onTap={async save => {
          const number = await navigator.push(EditNumberDialog, {
            label: texts.text('quantity'),
            value: quantity,
            positive: true,
          });
          // Null again stands for a dismissed dialog, and the quantity stays as it was.
          if (number !== null) await save(model.onChangeQuantity(number));
        }}
      >
        {texts.withValue('quantity', quantity)}
      </InfoRow>
      <Competitions play={play} model={model} />
      <TagsRow tags={tags} known={model.tags} onChanged={model.onChangeTags} />
      <OwnFields
        moreFor="PLAY"
        fields={model.extraDataForPlay.filter(field => !field.infoInListForPlayers)}
        onChanged={model.onSaveExtraDataForPlay}
      />
    </List>
  );
}

/** When the play began. */
export function DateRow({ play, model }: Props) {
  const { navigator, texts } = useApp();
  return (
    <InfoRow
      icon="calendar_today"
      label={texts.text('day_play')}
      onTap={async save => {
        // `UNDATED` is a placeholder day for plays without a date. Opening the calendar there
        // would be of no use, so an undated play starts at today instead, while a dated one starts
        // at its own date.
        const isDated = !isSameDay(play.playDate, UNDATED);
        const date = await navigator.push(EditDateDialog, {
          date: isDated ? play.playDate : time000(now()),
        });
        // Today is only a suggestion for an undated play: it is not stored unless the dialog
        // returns a date.
        if (date) await save(model.onChangeDateTime(date));
      }}
    >
      {getHumanDateTimeStringLang(texts, play.playDate)}
    </InfoRow>
  );
}

/** The game night, league and campaign of the play, or those that it could belong to. */
function Competitions({ play, model }: Props) {
  // The campaign and league rows appear when one is linked or at least one could be chosen, so a
  // play that fits none does not show an empty row. The game night row depends on the list in
  // `mettings`, which may also be null.
  const app = useApp();
  const { navigator, texts } = app;
  const { campaignsForThisPlay, leaguesForThisPlay, mettings } = model;
  return (
    <>
      {(model.campaign || campaignsForThisPlay.length > 0) && (
        <LinkRow
          icon={ResIcons.campaign}
          linked={model.campaign}
          onOpen={campaign => openCampaign(app, campaign)}
          none="no_campaign"
          unlink={['campaign_unlink_title', 'campaign_unlink_msg', model.onRemoveCampaign]}
          onTap={async save => {
            // This tap handler is reached only while no campaign is linked, since `LinkRow`
            // otherwise opens the linked one. The same holds for the league and game night below.
            const campaign = await navigator.push(CampaignDialog, {
              campaigns: campaignsForThisPlay,
            });
            if (campaign) await save(model.onChangeCampaign(campaign));
          }}
        />
      )}
      {(model.league || leaguesForThisPlay.length > 0) && (
        <LinkRow
          icon={ResIcons.league}
          linked={model.league}
          onOpen={league => openLeague(app, league)}
          none="no_league"
          unlink={['league_unlink_title', 'league_unlink_msg', model.onRemoveLeague]}
          onTap={async save => {
            const league = await navigator.push(LeagueDialog, { leagues: leaguesForThisPlay });
            if (!league) return;
            // `play.players` holds results, so the player is taken out of each one for the
            // comparison with the league.
            const players = play.players.map(({ player }) => player);
            // The offered leagues may include some with other players. Choosing one of those shows
            // an error and leaves the play unlinked: a league of Ann and Ben, for instance, is
            // refused for a play of Ann, Ben and Cleo.
            if (LeagueState.hasSamePlayers(league, players))
              await save(model.onChangeLeague(league));
            else showSnackbar(app, texts.text('same_player_in_league'), { error: true });
          }}
        />
      )}
      {mettings && mettings.length > 0 && (
        <LinkRow
          icon={ResIcons.metting}
          linked={model.metting}
          onOpen={metting => openMetting(app, metting)}
          none="no_metting"
          unlink={['metting_unlink_title', 'metting_unlink_msg', model.onRemoveMetting]}
          onTap={async save => {
            const metting = await navigator.push(MettingDialog, { mettings });
            if (metting) await save(model.onChangeMetting(metting));
          }}
        />
      )}
    </>
  );
}

/**
 * `Linked` ties `linked` to `onOpen`, so a row that shows a league can only be given a function
 * that opens leagues.
 */
type LinkRowProps<Linked> = Pick<ComponentProps<typeof InfoRow>, 'icon' | 'onTap'> & {
  linked: Linked | null;
  onOpen: (linked: Linked) => void;
  /**
   * Text key for the row while nothing is linked.
   */
  none: TextKey;
  /**
   * The order matters, as the tuple is taken apart by position: the title and message of the
   * confirmation, then the function that removes the link.
   */
  unlink: readonly [title: TextKey, message: TextKey, remove: () => Promise<void>];
};

/**
 * A tap opens the linked game night, league or campaign, or chooses one. The link has to be removed before
 * another one can be chosen.
 */
function LinkRow<Linked extends Readonly<{ name: string }>>({
  icon,
  linked,
  none,
  unlink,
  onTap,
  onOpen,
}: LinkRowProps<Linked>) {
  const app = useApp();
  const [title, message, remove] = unlink;
  // The link is removed only after the user confirms; declining leaves it untouched.
  const askToRemove = async () => {
    if (await askToDelete(app, title, message)) await remove();
  };
  // The two rows behave differently on purpose. A linked one opens its target and can be deleted,
  // while an empty one has no delete action and passes the caller's `onTap` through, which offers
  // the choice.
  return linked ? (
    <InfoRow icon={icon} openIcon={null} onTap={() => onOpen(linked)} onDelete={askToRemove}>
      {noInfoIfIsEmpty(app.texts, linked.name)}
    </InfoRow>
  ) : (
    <InfoRow icon={icon} onTap={onTap}>
      {app.texts.text(none)}
    </InfoRow>
  );
}
