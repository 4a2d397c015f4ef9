import { expose } from 'comlink';
import { drawGrid, drawMosaic } from '#/services/images/covers';
import { drawGameCard } from '#/services/images/game_card';
import { drawGreeting } from '#/services/images/greeting';
import { cropPhoto, drawPhoto, readPalette, shrinkPhoto } from '#/services/images/photo';
import { drawPodium } from '#/services/images/podium';
import { drawRanking } from '#/services/images/ranking';
import { drawLabels, drawSummary } from '#/services/images/tiles';

/** Drawing takes seconds, and would hold up the page. */
const painter = {
  drawGrid,
  drawMosaic,
  drawSummary,
  drawLabels,
  drawRanking,
  drawPodium,
  drawGameCard,
  drawGreeting,
  drawPhoto,
  shrinkPhoto,
  cropPhoto,
  readPalette,
};
export type Painter = typeof painter;
expose(painter);
