import { useTexts } from '#/app/app';
import { Message } from '#/ui/widgets/message';

export function DashboardContainer() {
  const texts = useTexts();
  return <Message message={texts.text('no_games_msg')} />;
}
