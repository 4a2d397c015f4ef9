import { Typography } from '@mui/material';
import { useTexts } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getHumanDateTimeStringLang } from '#/extensions/date_time';
import { PlayersTab } from '#/ui/plays_show/players_tab';
import { PlayShowContainerViewModel } from '#/ui/plays_show/viewmodels/play_show_container_view_model';

/** All that is known of the open play. */
export function PlayShowContainer() {
  const texts = useTexts();
  const model = useViewModel(PlayShowContainerViewModel);
  const { play } = model;
  if (!play) return null;
  return (
    <>
      <Typography variant="normal" component="p" sx={{ px: 2, pt: 2, m: 0 }}>
        {getHumanDateTimeStringLang(texts, play.playDate)}
      </Typography>
      <PlayersTab play={play} model={model} />
    </>
  );
}
