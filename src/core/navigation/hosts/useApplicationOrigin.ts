import { useLayoutEffect, useState } from "react";
import { useLocation, useNavigate } from "react-router";
import { canonicalOrigin } from "./tenantDomain";

/**
 * The host on which the application stands, as the current entry of the history says it: the platform's own where it
 * says nothing. A plain "#" link makes an entry without any state; the person is then still where they were.
 */
export const useApplicationOrigin = (): string => {
  const { pathname, search, hash, state } = useLocation();
  const navigate = useNavigate();
  const [previousOrigin, setPreviousOrigin] = useState(() => canonicalOrigin().origin);

  const isFragmentEntry = window.history.state === null;
  const origin = state?.applicationOrigin ?? (isFragmentEntry ? previousOrigin : canonicalOrigin().origin);
  if (origin !== previousOrigin) setPreviousOrigin(origin);

  useLayoutEffect(() => {
    if (isFragmentEntry) navigate({ pathname, search, hash }, { replace: true, state: { applicationOrigin: origin } });
  }, [isFragmentEntry, navigate, pathname, search, hash, origin]);

  return origin;
};
