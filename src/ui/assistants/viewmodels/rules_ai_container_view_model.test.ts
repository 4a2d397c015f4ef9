import { expect, test } from 'vitest';
import { testServices } from '#/modules/jobs/test_services';
import { LoadRulesAction } from '#/store/rules';
import { RulesAIContainerViewModel } from '#/ui/assistants/viewmodels/rules_ai_container_view_model';
import { bggForTests } from '../../../../fake_bgg/test_bgg';

const service = await bggForTests();

test('a game that BGG does not know is left out, and is no failure', async () => {
  const app = await testServices(service.newClient);
  const [known] = service.bgg.world.games.keys();
  const chatAbout = (bggId: number) => ({ id: null, bggId, expansions: [], chat: [] });
  app.store.dispatch(LoadRulesAction([chatAbout(999_999_999), chatAbout(known ?? 0)]));
  const { loadGames } = RulesAIContainerViewModel.operations(app);
  const shown = () => {
    const { chats, isLoaded } = RulesAIContainerViewModel.select(app.store.getState());
    return { isLoaded, ids: chats.map(({ game }) => game.id) };
  };

  service.bgg.next({ match: '/xmlapi2/thing', status: 500, times: 9 });
  expect(await loadGames()).toBe('bgg_no_answer');
  expect(shown()).toEqual({ isLoaded: false, ids: [] });

  service.bgg.reset();
  expect(await loadGames()).toBeNull();
  expect(shown()).toEqual({ isLoaded: true, ids: [known] });
});
