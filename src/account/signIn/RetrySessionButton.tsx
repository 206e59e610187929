import { useAuth } from "@/core/session/contextAuthentification";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";

/** Asks again who is signed in, where the platform could not be reached. */
export const RetrySessionButton = () => {
  // The notice around the button already says what a failure would.
  const { run, isPending } = useAction(useAuth().retry, { inlineError: true });
  return (
    <Button look="main" busy={isPending} onClick={() => run()}>
      Réessayer la session
    </Button>
  );
};
