import { expect, test } from "vitest";
import { formatHandshakeAge, handshakeTone } from "./wireguardFormats";

const now = 1_000_000;

test.for([
  [now + 5, now, "0s", "good"],
  [now - 179, now, "2 min", "good"],
  [now - 180, now, "3 min", "warning"],
  [now - 3600, now, "1 h", "neutral"],
  [now - 86_400, now, "1 j", "neutral"],
  [null, now, "jamais", "bad"],
  [now, 0, "—", "neutral"],
] as const)("a handshake at %s, listed at %s, reads %s", ([handshake, listedAt, age, tone]) => {
  expect([formatHandshakeAge(handshake, listedAt), handshakeTone(handshake, listedAt)]).toEqual([age, tone]);
});
