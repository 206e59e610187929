/*
 * Lists a workspace’s marketing automations, newest first, and adds new ones. Creation parses the
 * body, checks the steps against the stored templates and looks for a running automation that
 * already sends one of them for the same trigger. The record is added only after all of that, so a
 * refusal stores nothing. Both routes ask isRunning whether an automation is live.
 */
import type { Area } from "@platform/core/area";
import { invalidField } from "@platform/core/refusal";
import { now } from "@platform/core/time";
import { parseInput } from "@/core/records/inputs";
import { automationInputSchema, type MarketingAutomation } from "@/modules/marketing/records/automation";
import { requireSubject, templates } from "../modeles/templateRecords";
import { mayCreate, mayRead } from "../scopes";
import { automationRuns, automations } from "./envoiRecords";
import { isRunning } from "./triggers";

export const automationRoutes: Area = ({ get, post }) => {
  get("/api/marketing/automations", mayRead, ({ own }): MarketingAutomation[] =>
    own(automations)
      .all()
      .reverse()
      .map((automation) => {
        const { automationId, name, triggerKey, steps } = automation;
        return {
          automationId,
          name,
          triggerKey,
          stepsCount: steps.length,
          runsCount: own(automationRuns).where({ automationId }).length,
          status: isRunning(own, automation) ? "active" : "inactive",
        };
      }),
  );

  post("/api/marketing/automations", mayCreate, ({ own, utilisateur, body }) => {
    const input = parseInput(automationInputSchema, body);
    const templateIds = input.steps.map(({ templateId }) => templateId);
    // A step without a subject of its own is judged by its template’s, so null passes here as long
    // as the template has a usable one. The step is stored with its null all the same.
    for (const { templateId, subject } of input.steps) {
      const template = own(templates).get(templateId);
      if (!template) throw invalidField("templateId", "Ce modèle n’existe pas.");
      requireSubject({ subject: subject ?? template.subject });
    }
    // Its twin would send everything twice, and no screen removes an automation.
    const twin = own(automations)
      .where({ triggerKey: input.triggerKey })
      .find((other) => isRunning(own, other) && other.steps.some(({ templateId }) => templateIds.includes(templateId)));
    if (twin) throw invalidField("templateId", `« ${twin.name} » envoie déjà ce modèle pour cet événement.`);
    const { automationId } = own(automations).add({ ...input, authorId: utilisateur.utilisateurId, createdAt: now() });
    return { automationId };
  });
};
