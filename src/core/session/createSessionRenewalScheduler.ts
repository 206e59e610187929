const renewalLead = 60_000;
const leastPause = 60_000;
/** A timer set for longer fires at once. */
const longestTimer = 2 ** 31 - 1;

type Renewal = { renew: () => Promise<unknown>; onError: (error: unknown) => void };

/** Renews the session a minute before it expires. One that fails waits for `reconcile`, the next good moment. */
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
    const delay = Math.max(Date.parse(expiration) - renewalLead, earliestRenewal) - Date.now();
    if (delay > 0) timer = setTimeout(reconcile, Math.min(delay, longestTimer));
    else void startRenewal();
  };

  return {
    reconcile,
    /** The session's expiration each time it is heard of; null when nobody is signed in any more. */
    setExpiration: (next: string | null) => {
      if (next === expiration) return;
      // On a device whose clock runs ahead, a session just renewed is due again at once, without end.
      earliestRenewal = expiration === null ? 0 : Date.now() + leastPause;
      const isInvalid = next !== null && Number.isNaN(Date.parse(next));
      expiration = isInvalid ? null : next;
      if (isInvalid) onError(new Error("L’expiration de session fournie par l’API est invalide."));
      reconcile();
    },
  };
};
