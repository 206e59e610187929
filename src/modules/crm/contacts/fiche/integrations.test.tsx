import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { activeModuleOf, bootstrapOf } from "@tests/helpers/components/testEspaces";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import {
  type ModuleIntegration,
  type ModuleIntegrationCode,
  moduleIntegrationCodes,
} from "@/core/records/moduleIntegrations";
import { CrmCommercialDocumentsSection } from "./CrmCommercialDocumentsSection";
import { CrmConversationsSection } from "./CrmConversationsSection";

const integrationOf = (codeIntegration: ModuleIntegrationCode, active: boolean): ModuleIntegration => ({
  codeIntegration,
  nomIntegration: codeIntegration,
  descriptionIntegration: codeIntegration,
  sourceModule: "crm",
  sourceReference: null,
  targetModule: null,
  targetCapability: "messages",
  sourceActive: true,
  targetActive: true,
  modulesActive: true,
  configuredActive: active,
  active,
});

const offers = {
  crmToSales: "Afficher les devis",
  crmToBilling: "Afficher les factures",
  crmToMessages: "Rechercher les conversations dans Message",
};

test.each(Object.entries(offers))("with only %s on, a contact’s page offers « %s » alone", async (onlyCode, offer) => {
  stubPlatform(() => success(moduleIntegrationCodes.map((code) => integrationOf(code, code === onlyCode))));
  await renderInEspace(
    <>
      <CrmCommercialDocumentsSection partnerId={1} />
      <CrmConversationsSection contact={{ name: "Rabe", email: null }} />
    </>,
    { bootstrap: bootstrapOf(1, [activeModuleOf(1, "ventes"), activeModuleOf(1, "facturation")]) },
  );
  await expect.element(page.getByText(offer)).toBeVisible();
  const shown = Object.values(offers).filter((text) => page.getByText(text).query());
  expect(shown).toEqual([offer]);
});
