import { status } from "./areas/status";
import type { Area, DemoData } from "./core/area";

/** Every part of the platform. */
export const areas: Area[] = [status];

/** What an empty platform starts with, in this order: people and workspaces first, then what belongs to them. */
export const demoData: DemoData[] = [];
