const renewalLeadMs = 60_000;
const minPauseMs = 60_000;
/** A timer set for longer fires at once. */
const maxTimerMs = 2 ** 31 - 1;

type Renewal = { renew: () => Promise<unknown>; onError: (error: unknown) => void };

/** Renews the session a minute before it expires. A failed renewal is retried at the next `reconcile`. */
export const createSessionRenewalScheduler = ({ renew, onError }: Renewal) => {
  let expiration: string | null = null;
  let earliestRenewal = 0;
  let isRenewing = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const startRenewal = async () => {
    if (isRenewing) return;
    isRenewing = true;
    try {
      await renew();
    } catch (error) {
      if (expiration !== null) onError(error);
    } finally {
      isRenewing = false;
    }
  };

  const reconcile = () => {
    clearTimeout(timer);
    if (expiration === null) return;
    const delay = Math.max(Date.parse(expiration) - renewalLeadMs, earliestRenewal) - Date.now();
    if (delay > 0) timer = setTimeout(reconcile, Math.min(delay, maxTimerMs));
    else void startRenewal();
  };

  return {
    reconcile,
    /** Called with each new expiration; null after sign-out. */
    setExpiration: (next: string | null) => {
      if (next === expiration) return;
      // On a device whose clock runs ahead, a session just renewed is due again at once, without end.
      earliestRenewal = expiration === null ? 0 : Date.now() + minPauseMs;
      const isInvalid = next !== null && Number.isNaN(Date.parse(next));
      expiration = isInvalid ? null : next;
      if (isInvalid) onError(new Error("L’expiration de session fournie par l’API est invalide."));
      reconcile();
    },
  };
};
