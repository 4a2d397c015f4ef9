import { SharePrompt } from '#/ui/dashboard/share_prompt';
import { StoragePrompt } from '#/ui/dashboard/storage_prompt';

/** The notices below the home page, one at a time. */
export const Prompts = ({ hasProfile }: { hasProfile: boolean }) => (
  <StoragePrompt>{hasProfile && <SharePrompt />}</StoragePrompt>
);
