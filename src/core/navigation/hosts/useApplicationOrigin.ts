import { useLayoutEffect, useState } from "react";
import { useLocation, useNavigate } from "react-router";
import { isPlainObject } from "../../values/isPlainObject";
import { canonicalOrigin, classifyHostname } from "./tenantDomain";

/** The host that an entry of the history names. One of a former domain, or of another application, isn't ours. */
const readOrigin = (state: unknown) => {
  const origin = isPlainObject(state) ? state.applicationOrigin : null;
  if (typeof origin !== "string" || !URL.canParse(origin)) return null;
  const { kind } = classifyHostname(new URL(origin).hostname);
  return kind === "canonical" || kind === "tenantCandidate" ? origin : null;
};

/**
 * The host on which the application stands, as the current entry of the history says it: the platform's own where it
 * says nothing. A plain "#" link makes an entry without any state; the person is then still where they were.
 */
export const useApplicationOrigin = (): string => {
  const { pathname, search, hash, state } = useLocation();
  const navigate = useNavigate();
  const [previousOrigin, setPreviousOrigin] = useState(() => canonicalOrigin().origin);

  const isFragmentEntry = window.history.state === null;
  const origin = readOrigin(state) ?? (isFragmentEntry ? previousOrigin : canonicalOrigin().origin);
  if (origin !== previousOrigin) setPreviousOrigin(origin);

  useLayoutEffect(() => {
    if (isFragmentEntry) navigate({ pathname, search, hash }, { replace: true, state: { applicationOrigin: origin } });
  }, [isFragmentEntry, navigate, pathname, search, hash, origin]);

  return origin;
};
