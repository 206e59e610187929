import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo, inMinutes } from "@platform/core/time";
import { wifiDevices } from "../collections";
import { wifiDemo } from "../sites/sites.demo";
import { connectVisitor } from "./simulatedVisitors";

/** In UTC, the likeliest first: lunch and the end of the working day in Antananarivo. */
const arrivalTimes = ["09:10", "14:20", "09:45", "06:05", "14:50", "11:30"];

/** A month of visits, then the people who are there now. It follows the tickets’ demo, whose sold tickets it uses. */
export const wifiSessionsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.cafe);
  const { salle, terrasse } = wifiDemo.routers;
  const visit = (deviceId: number, startedAt: string, minutes: number) =>
    connectVisitor(own, own(wifiDevices).require(deviceId), startedAt, minutes * 60);

  for (let days = 29; days > 0; days--) {
    const times = arrivalTimes.slice(0, 2 + ((days * 3) % 5)).sort();
    for (const [index, time] of times.entries())
      visit(index % 3 === 2 ? terrasse : salle, daysAgo(days, time), 15 + ((days * 13 + index * 29) % 60));
  }
  visit(salle, inMinutes(-130), 40);
  visit(salle, inMinutes(-34), 55);
  visit(terrasse, inMinutes(-21), 50);
  visit(salle, inMinutes(-12), 45);
  visit(terrasse, inMinutes(-7), 35);
  visit(salle, inMinutes(-3), 60);
};
