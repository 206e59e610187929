import { useAuth } from "@/core/session/contextAuthentification";
import { Button } from "@/ui/buttons/Button";
import { useAttempt } from "./useAttempt";

/** Asks again who is signed in, where the platform could not be reached. */
export const RetrySessionButton = () => {
  const { retry } = useAuth();
  const { busy, attempt } = useAttempt();
  return (
    <Button look="main" busy={busy} onClick={() => attempt(async () => void (await retry()))}>
      Réessayer la session
    </Button>
  );
};
