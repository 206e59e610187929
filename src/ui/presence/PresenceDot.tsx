/*
 * Draws a coloured dot in the lower right corner of an avatar, with its status as tooltip and
 * accessible name. Its measures follow the avatar's size.
 */
import { wordOf } from "@/core/values/words";
import { type PresenceStatus, presenceWords } from "./presenceRecords";

const colorByStatus: Record<PresenceStatus, string> = { online: "#22c55e", idle: "#f59e0b", lastSeen: "#94a3b8" };

type PresenceDotProps = { status: PresenceStatus; avatarSize: number; isCircle: boolean };

export const PresenceDot = ({ status, avatarSize, isCircle }: PresenceDotProps) => {
  const label = wordOf(presenceWords, status);
  // For an avatar of 90 the dot is 20 wide with a ring of 4; for 40 it is 8 with a ring of 2.
  const diameter = Math.max(8, Math.floor(avatarSize / 4.5));
  const ring = Math.max(2, Math.round(diameter * 0.2));
  // A circle leaves its corner empty, so the dot moves inwards; on other shapes it sticks out by
  // 2.
  const offset = isCircle ? Math.round(avatarSize * 0.04) : -2;
  return (
    <span
      role="img"
      aria-label={label}
      title={label}
      className="absolute rounded-full"
      style={{
        right: offset,
        bottom: offset,
        width: diameter,
        height: diameter,
        background: colorByStatus[status],
        boxShadow: `0 0 0 ${ring}px var(--surface)`,
      }}
    />
  );
};
