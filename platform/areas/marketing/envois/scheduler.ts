import type { Area } from "@platform/core/area";
import { moduleActivations } from "@platform/core/modules";
import { ownedBy } from "@platform/core/own";
import type { Services } from "@platform/core/services";
import { now } from "@platform/core/time";
import { checkCalendarTriggers } from "./calendarTriggers";
import { startCampaign } from "./campaigns";
import { campaigns } from "./envoiRecords";
import { type Mailer, sendDueEmails, sendingTime } from "./queue";

const turnMs = 1000;

/** All that it needs is stored: what fell due while the platform was stopped leaves at its first turn. */
export const marketingScheduler: Area = ({ onStart, onClose }) => {
  let timer: NodeJS.Timeout | undefined;
  onStart((services) => {
    timer = setInterval(() => runScheduler(services), turnMs);
  });
  onClose(() => clearInterval(timer));
};

/** That of the last workspace that had time to send: the next turn begins after it. */
let lastActivationId = 0;

/** One turn, for each workspace that uses the module. A fault in one doesn’t hold back the others. */
export const runScheduler = (services: Services) => {
  const { store } = services;
  const active = store.acrossEspaces(moduleActivations).where({ codeModule: "marketing", active: true });
  const wasServed = ({ activationId }: { activationId: number }) => Number(activationId <= lastActivationId);
  active.sort((one, other) => wasServed(one) - wasServed(other));
  sendingTime.spent = 0;
  for (const { activationId, espaceId } of active) {
    if (sendingTime.spent < sendingTime.most) lastActivationId = activationId;
    try {
      store.transaction(() => sendWhatIsDue({ ...services, own: ownedBy(store, espaceId) }));
    } catch (error) {
      console.error(`Marketing queue of workspace ${espaceId}`, error);
    }
  }
};

export const sendWhatIsDue = (mailer: Mailer) => {
  const { store, own } = mailer;
  checkCalendarTriggers(store, own);
  // One reading of the clock: a campaign’s e-mails must not fall due before the campaign has started.
  const at = now();
  const due = own(campaigns).where(({ scheduledAt, startedAt }) => !startedAt && !!scheduledAt && scheduledAt <= at);
  for (const campaign of due) startCampaign(own, campaign, at);
  sendDueEmails(mailer, at);
};
