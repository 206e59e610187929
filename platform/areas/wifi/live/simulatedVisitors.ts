import { randomInt } from "node:crypto";
import type { Own } from "@platform/core/own";
import { type StoredDevice, type StoredSession, type StoredVoucher, wifiSessions, wifiVouchers } from "../collections";
import { openSessions, secondsAfter } from "./sessions";
import { activateVoucher, allowanceOf } from "./ticketUse";

// Simulated: the people who connect to a router.

const hostnames = [
  "Telephone-de-Fara",
  "Portable-Andry",
  "android-7c41e2",
  "Tablette-Mialy",
  "PC-Tojo",
  "Telephone-de-Lalaina",
  "android-b09d55",
  "Portable-Nirina",
  "Telephone-de-Haja",
  "PC-Voahangy",
  "android-31fa08",
  "Tablette-Rado",
];

/** The time it takes to sit down with a ticket just bought. */
const settlingSeconds = 60;

const hexPair = (value: number) => (value % 256).toString(16).padStart(2, "0").toUpperCase();

/**
 * Opens the session of somebody who isn’t connected yet, if there is one. They use a sold ticket that still allows it,
 * within its limits, or else the router’s local account.
 */
export const connectVisitor = (
  own: Own,
  { siteId, deviceId }: StoredDevice,
  startedAt: string,
  staySeconds: number,
) => {
  const present = openSessions(own, { deviceId }, startedAt);
  const absent = hostnames.filter((name) => !present.some(({ clientHostname }) => clientHostname === name));
  const clientHostname = absent[randomInt(absent.length || 1)];
  if (!clientHostname) return null;
  const seat = hostnames.indexOf(clientHostname);

  const found = findTicket(own, deviceId, present, startedAt);
  const ticket = found && !found.activatedAt ? activateVoucher(own, found, startedAt) : found;
  const allowance = ticket && allowanceOf(own, ticket, startedAt);
  // Half the limit at most, which leaves room for the peaks.
  const uploadBps = Math.min(randomInt(40_000, 200_000), (allowance?.uploadBps ?? Infinity) / 2);
  const downloadBps = Math.min(randomInt(300_000, 1_800_000), (allowance?.downloadBps ?? Infinity) / 2);

  const ends: [StoredSession["endStatus"], number][] = [
    ["disconnected", staySeconds],
    ["expired", allowance?.validitySeconds ?? Infinity],
    ["timeout", allowance?.usageSeconds ?? Infinity],
    ["quotaReached", Math.ceil(((allowance?.bytes ?? Infinity) * 8) / (uploadBps + downloadBps))],
  ];
  const [endStatus, seconds] = ends.reduce((first, end) => (end[1] < first[1] ? end : first));

  const session = own(wifiSessions).add({
    siteId,
    deviceId,
    voucherId: ticket?.voucherId ?? null,
    clientHostname,
    clientMac: [2, deviceId, seat * 37 + 90, seat * 59 + 12, seat * 83 + 161, seat + 1].map(hexPair).join(":"),
    clientIp: `10.5.${deviceId % 256}.${seat + 20}`,
    startedAt,
    endsAt: secondsAfter(startedAt, seconds),
    endStatus,
    uploadBps,
    downloadBps,
  });
  return { session, activatesTicket: ticket !== found };
};

const findTicket = (own: Own, deviceId: number, present: StoredSession[], at: string) => {
  const soldBefore = secondsAfter(at, -settlingSeconds);
  const isUsable = (voucher: StoredVoucher) => {
    const { voucherId, soldAt, activatedAt, expiresAt } = voucher;
    if (!soldAt || soldAt > soldBefore || (expiresAt && expiresAt <= at)) return false;
    if (present.some((session) => session.voucherId === voucherId)) return false;
    // Nothing else starts a ticket here: whatever its plan says, its first connection does.
    return (
      !activatedAt || (activatedAt <= at && Object.values(allowanceOf(own, voucher, at)).every((left) => left > 0))
    );
  };
  // The latest first: somebody who has just paid is the next to connect.
  return own(wifiVouchers).where({ deviceId, status: "sold", provisioningStatus: "succeeded" }).findLast(isUsable);
};
