/*
 * Plays the life of a session against a stubbed platform and a fake clock, from the first check
 * through renewal and expiry to sign-out. A test gives `answerWith` its answers for each path,
 * gets a session from `signIn` or `createSession`, and compares the state or the list of requests
 * that follows. Where `followSession` runs too, the test acts on it from outside: it moves the
 * clock or dispatches window events. The order of the answers matters, because signing in already
 * uses the first one for "/auth/me".
 */
import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import { hanta } from "@tests/helpers/components/testPerson";
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from "vitest";
import { read } from "../api/requestInits";
import { utilisateurClient } from "../api/utilisateurClient";
import { setLeavingQuestion } from "../navigation/leaving/leavePages";
import { ApiNetworkError } from "../records/apiErrors";
import { createSession } from "./createSession";
import { followSession } from "./followSession";
import { setOpenDocuments } from "./openDocuments";

const minute = 60_000;
/**
 * What a renewal answers: Hanta without `profilIncomplet` and `verified`, and with an expiration
 * of its own. A test that expects the whole of Hanta after a renewal can't be satisfied by this
 * answer alone.
 */
const { profilIncomplet: _, verified: __, ...renewed } = { ...hanta, expiration: "2099-02-01T00:00:00Z" };
const expired = () => refusal(401, "sessionExpired");
const nobody = () => refusal(401, "authenticationRequired");
const outage = () => refusal(503, "internalError");

type Answer = () => Response | Promise<Response>;

/** Answers each path with its answers in turn, the last one for good; "/auth/me" knows Hanta unless it is told not to. */
const answerWith = (answers: Record<string, Answer[]>) => {
  const given: Record<string, Answer[]> = { "/auth/me": [() => success(hanta)], ...answers };
  return stubPlatform((request) => {
    const waiting = given[pathOf(request)] ?? [];
    // `splice` shortens the array that the test passed in. With [expired, loggedOut] the first
    // request gets `expired` and leaves [loggedOut], which is then read without being taken out.
    const [answer] = waiting.length > 1 ? waiting.splice(0, 1) : waiting;
    if (!answer) throw new TypeError(`no answer to ${pathOf(request)}`);
    return answer();
  });
};

let storeToken: ReturnType<typeof stubBridge>;

beforeEach(() => {
  // The fake clock drives `Date.now` as well as the timers, so pauses measured by either follow
  // `advanceTimersByTimeAsync`.
  vi.useFakeTimers();
  // A new target for each test: listeners that an earlier `followSession` left behind stay on the
  // old one and don't hear this test's events.
  vi.stubGlobal("window", new EventTarget());
  vi.stubGlobal("document", Object.assign(new EventTarget(), { visibilityState: "visible" }));
  vi.spyOn(console, "warn").mockReturnValue();
  vi.spyOn(console, "error").mockReturnValue();
  storeToken = stubBridge();
});
afterEach(() => {
  vi.useRealTimers();
});

/**
 * Signs in by a check, which takes the first answer of "/auth/me". The answers after it are for
 * what the test does next.
 */
const signIn = async () => {
  const session = createSession();
  await session.reloadSession();
  return session;
};

describe("a check that fails", () => {
  test.each<[string, Answer[], object]>([
    ["says nobody is signed in", [nobody], { authStatus: "anonymous", errorStatus: null }],
    ["finds the platform out of order", [outage], { authStatus: "networkError", errorStatus: 503 }],
    ["reaches nothing", [() => Promise.reject(new TypeError())], { authStatus: "networkError", errorStatus: null }],
  ])("%s", async (_name, answers, state) => {
    answerWith({ "/auth/me": answers });
    const session = createSession();
    // A check that gets no usable answer may reject. The rejection is dropped here because only
    // the state it leaves is compared.
    await session.reloadSession().catch(() => {});
    // An answer of 503 has a status to keep, while a request that reached nothing has none and
    // leaves null.
    expect(session.get()).toEqual({ ...state, utilisateur: null });
  });

  // A 503 doesn't say whether the session is over. Hanta stays, and the state only gains the
  // status, unlike a first check that fails, which has nobody to keep.
  test("leaves the person signed in when there was no answer", async () => {
    answerWith({ "/auth/me": [() => success(hanta), outage] });
    const session = await signIn();
    await expect(session.retry()).rejects.toThrow();
    expect(session.get()).toEqual({ authStatus: "authenticated", utilisateur: hanta, errorStatus: 503 });
  });
});

test("who signs in during the first check is found, though that check found nobody", async () => {
  const first = heldAnswer(nobody());
  answerWith({ "/auth/me": [first.answer, () => success(hanta)] });
  const session = createSession();
  const firstCheck = session.reloadSession();
  // Asked while the first check is still held. If it merely joined that one, it would resolve to
  // null too, and someone who has just signed in would be taken for nobody.
  const afterSignIn = session.reloadSession();
  first.release();
  expect(await firstCheck).toBeNull();
  expect(await afterSignIn).toEqual(hanta);
  expect(session.get().authStatus).toBe("authenticated");
});

describe("signing out", () => {
  const loggedOut = () => success({ loggedOut: true });
  const renewal = () => success({ session: renewed });

  // Each row lists the paths expected after the "/auth/me" of `signIn`. An expired session that
  // can be renewed takes three requests: a logout refused, a renewal, and a logout that works.
  // When the renewal is refused or fails, `endSession` stops after two and still clears the
  // device.
  test.each<[string, Record<string, Answer[]>, string[]]>([
    ["of a session in force", { "/auth/logout": [loggedOut] }, ["/auth/logout"]],
    ["of a session that is over", { "/auth/logout": [nobody] }, ["/auth/logout"]],
    [
      "of an expired session renews it to end it",
      { "/auth/logout": [expired, loggedOut], "/auth/refresh": [renewal] },
      ["/auth/logout", "/auth/refresh", "/auth/logout"],
    ],
    [
      "of an expired session that can't be renewed",
      { "/auth/logout": [expired], "/auth/refresh": [expired] },
      ["/auth/logout", "/auth/refresh"],
    ],
    [
      "of an expired session while the platform goes away",
      { "/auth/logout": [expired], "/auth/refresh": [outage] },
      ["/auth/logout", "/auth/refresh"],
    ],
  ])("%s ends anonymous, without a token on the device", async (_name, answers, paths) => {
    const requests = answerWith(answers);
    const session = await signIn();
    await session.logout();
    expect(requests.map(pathOf)).toEqual(["/auth/me", ...paths]);
    expect(session.get().authStatus).toBe("anonymous");
    // The last call counts, since anything handed to the bridge afterwards could store a token
    // again. What it received is a header reader, called here as the bridge would call it.
    expect(storeToken.mock.lastCall?.[0]("x-brevantil-session")).toBe("");
  });

  // A 503 isn't an authentication error, so `endSession` throws it on before it clears the token
  // or tells the other windows.
  test("that fails is told, and leaves the person signed in", async () => {
    answerWith({ "/auth/logout": [outage] });
    const session = await signIn();
    await expect(session.logout()).rejects.toThrow("Refusé.");
    expect(session.get()).toMatchObject({ authStatus: "authenticated", utilisateur: hanta });
  });

  test("that would lose text that can’t be saved asks first", async () => {
    answerWith({ "/auth/logout": [loggedOut] });
    const session = await signIn();
    // A `save` that resolves to false makes `saveDocuments` resolve to false, whatever copies the
    // device holds.
    setOpenDocuments({ save: async () => false, close: () => {} });
    // The documents are held in a variable of their module, so without this the later sign-outs
    // would find unsaved text as well.
    onTestFinished(() => setOpenDocuments({ save: async () => true, close: () => {} }));
    setLeavingQuestion(async () => false);
    // A sign-out that is declined resolves like one that is done. Only the status tells them
    // apart.
    await session.logout();
    expect(session.get().authStatus).toBe("authenticated");
    setLeavingQuestion(async () => true);
    await session.logout();
    expect(session.get().authStatus).toBe("anonymous");
  });

  test("outdates the checks that began before and during it", async () => {
    // Both held checks will answer with Hanta, one asked before the sign-out and one while it
    // waits for the platform. If either were applied, a person who has signed out would appear
    // signed in again.
    const before = heldAnswer(success(hanta));
    const during = heldAnswer(success(hanta));
    const end = heldAnswer(loggedOut());
    answerWith({ "/auth/me": [() => success(hanta), before.answer, during.answer], "/auth/logout": [end.answer] });
    const session = await signIn();
    const checks = [session.retry()];
    const signedOut = session.logout();
    checks.push(session.retry());
    // The sign-out is released first and awaited, so the answers of both checks arrive when it is
    // already complete.
    end.release();
    await signedOut;
    before.release();
    during.release();
    await Promise.all(checks);
    expect(session.get().authStatus).toBe("anonymous");
  });
});

describe("while the page lives", () => {
  const comeBack = () => window.dispatchEvent(new Event("focus"));

  test("a return asks the platform at most once a minute", async () => {
    const requests = answerWith({});
    const leave = followSession(createSession());
    // At 59,999 ms after the check at the start, two returns send nothing. At 60,000 ms two more
    // send a single request, which makes two in all.
    await vi.advanceTimersByTimeAsync(minute - 1);
    comeBack();
    comeBack();
    expect(requests).toHaveLength(1);
    await vi.advanceTimersByTimeAsync(1);
    comeBack();
    comeBack();
    await vi.advanceTimersByTimeAsync(0);
    expect(requests.map(pathOf)).toEqual(["/auth/me", "/auth/me"]);
    leave();
    // A whole minute passes again, so the pause can't be what keeps the request back: it is the
    // listeners that `leave` removed.
    await vi.advanceTimersByTimeAsync(minute);
    comeBack();
    expect(requests).toHaveLength(2);
  });

  test("a session is renewed before it expires, and a renewal refused signs out", async () => {
    const soon = new Date(Date.now() + 10 * minute).toISOString();
    const requests = answerWith({
      "/auth/me": [
        () => success({ ...hanta, expiration: soon }),
        () => success({ ...hanta, expiration: renewed.expiration }),
      ],
      "/auth/refresh": [() => success({ session: renewed }), expired],
    });
    const session = createSession();
    followSession(session);
    // Nine of the ten minutes have passed, so the renewal went out while the session was still in
    // force. The check after it reports the later expiration, from which `followSession` plans the
    // next renewal.
    await vi.advanceTimersByTimeAsync(9 * minute);
    expect(requests.map(pathOf)).toEqual(["/auth/me", "/auth/refresh", "/auth/me"]);
    expect(session.get().authStatus).toBe("authenticated");
    // This renewal gets the second answer, a 401, and the session ends without a rejection.
    await session.refreshSession();
    expect(session.get().authStatus).toBe("anonymous");
  });

  test("a renewal made for another request counts", async () => {
    answerWith({});
    const session = createSession();
    followSession(session);
    // Lets the check at the start settle, since the event can only extend a session that is
    // already there.
    await vi.advanceTimersByTimeAsync(0);
    const detail = { expiration: renewed.expiration };
    window.dispatchEvent(new CustomEvent("brevantil:auth-session-refresh", { detail }));
    // The event carries nothing but the expiration, so the other fields have to stay as they were.
    expect(session.get().utilisateur).toEqual({ ...hanta, expiration: renewed.expiration });
  });
});

describe("a request refused with 401", () => {
  const follow = async (answers: Record<string, Answer[]>) => {
    const requests = answerWith(answers);
    const session = await signIn();
    onTestFinished(followSession(session));
    const send = async () => {
      await expect(utilisateurClient.request("/espaces", read)).rejects.toMatchObject({ status: 401 });
      // The check that a refusal sets off runs beside the refused request. This gives it time to
      // end before the next request is sent.
      await vi.advanceTimersByTimeAsync(100);
    };
    return { session, send, countChecks: () => requests.filter((request) => pathOf(request) === "/auth/me").length };
  };

  // The second column is what "/espaces" answers and the third what "/auth/refresh" answers. In
  // each case the request rejects with 401, and the check that follows learns from "/auth/me" that
  // nobody is signed in.
  test.each<[string, Answer, Answer]>([
    ["a revoked session", nobody, expired],
    ["a session too old to renew", expired, expired],
    ["a renewed session that is refused again", expired, () => success({ session: renewed })],
  ])("for %s signs the person out", async (_name, refuse, answerRenewal) => {
    const { session, send } = await follow({
      "/auth/me": [() => success(hanta), nobody],
      "/espaces": [refuse],
      "/auth/refresh": [answerRenewal],
    });
    await send();
    await vi.waitFor(() => expect(session.get().authStatus).toBe("anonymous"));
  });

  test("by a route that refuses a living session doesn't check it without end", async () => {
    const { session, send, countChecks } = await follow({ "/espaces": [nobody] });
    for (const _attempt of [1, 2, 3]) await send();
    // One check is from `signIn` and one from the first refusal. The other two refusals come about
    // 100 ms apart, well within the 5000 ms that `followSession` waits before it checks again.
    expect(countChecks()).toBe(2);
    expect(session.get().authStatus).toBe("authenticated");
  });
});

describe("under a page that only its user may see", () => {
  /** Hanta's session has just ended by itself. */
  const expire = async () => {
    // Handed back to the tests, which can change the answers later. By then `signIn` has taken the
    // first one, and [nobody] is left.
    const answers = { "/auth/me": [() => success(hanta), nobody] };
    const requests = answerWith(answers);
    const session = await signIn();
    // While a page is kept, a check that finds nobody leaves the session `expired` with its
    // person, not `anonymous`. The function returned lets go of the page.
    const leavePage = session.keepPage();
    onTestFinished(followSession(session));
    await session.reloadSession();
    expect(session.get()).toMatchObject({ authStatus: "expired", utilisateur: hanta });
    return { session, answers, requests, leavePage };
  };

  test("a session that ends waits for the next sign-in, also in another window, and sends nothing meanwhile", async () => {
    const { session, answers, requests } = await expire();
    // Stays pending as long as the session is expired, and resolves once a later check finds the
    // person again.
    const reconnection = session.retry();
    const sent = requests.length;
    await vi.advanceTimersByTimeAsync(60 * minute);
    expect(requests).toHaveLength(sent);

    // Replaces the one answer left, in the same array that `answerWith` reads. The next check
    // finds a session with another id, as after a sign-in in another window.
    answers["/auth/me"].splice(0, 1, () => success({ ...hanta, sessionId: "s2" }));
    window.dispatchEvent(new Event("focus"));
    await expect(reconnection).resolves.toMatchObject({ sessionId: "s2" });
    expect(session.get().authStatus).toBe("authenticated");
  });

  test("a session that ends is over once the page is left, unless for another such page", async () => {
    const { session, leavePage } = await expire();
    leavePage();
    // Going from one such page to the next lets go of the first before the second is kept. The
    // session isn't ended at once but after pending timers have run, and by then a page is kept
    // again.
    const leaveNextPage = session.keepPage();
    await vi.advanceTimersByTimeAsync(0);
    expect(session.get().authStatus).toBe("expired");
    leaveNextPage();
    await vi.advanceTimersByTimeAsync(0);
    expect(session.get()).toMatchObject({ authStatus: "anonymous", utilisateur: null });
  });

  test("a sign-out by hand keeps nothing, in no window", async () => {
    answerWith({ "/auth/logout": [() => success({ loggedOut: true })] });
    const windows = [await signIn(), await signIn()];
    for (const session of windows) {
      session.keepPage();
      onTestFinished(followSession(session));
    }
    // Only the first session is told to sign out. The second hears of it through the
    // `BroadcastChannel` that its `followSession` opened.
    await windows[0]?.logout();
    // Messages between channels don't travel on the fake clock, so the wait for them needs real
    // time.
    vi.useRealTimers();
    await vi.waitFor(() => expect(windows.map((session) => session.get().utilisateur)).toEqual([null, null]));
  });
});

test("a renewal that gets no answer ends after a minute, and the next one is sent", async () => {
  answerWith({ "/auth/refresh": [() => new Promise(() => {}), () => success({ session: renewed })] });
  const session = await signIn();
  // The expectation is attached before the clock moves, so the rejection finds a handler when it
  // comes.
  const failure = expect(session.refreshSession()).rejects.toBeInstanceOf(ApiNetworkError);
  await vi.advanceTimersByTimeAsync(minute);
  await failure;
  // The first renewal never settles by itself, so this one shows that it no longer blocks the
  // next. The result has the fields that `renewed` lacks, so it comes from "/auth/me".
  expect(await session.refreshSession()).toEqual(hanta);
});
