import { SharePrompt } from '#/ui/dashboard/share_prompt';
import { StoragePrompt } from '#/ui/dashboard/storage_prompt';

/** What there is to say once below the home page. */
export const Prompts = ({ hasProfile }: { hasProfile: boolean }) => (
  <StoragePrompt>{hasProfile && <SharePrompt />}</StoragePrompt>
);
