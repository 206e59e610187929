import type { PlatformArea } from "@platform/core/area";
import { catalogueDemo } from "./catalogue/catalogue.demo";
import { catalogueRoutes } from "./catalogue/catalogueRoutes";
import { classificationRoutes } from "./catalogue/classificationRoutes";
import { peopleRoutes } from "./catalogue/peopleRoutes";
import { readerRequestRoutes } from "./demandes/readerRequestRoutes";
import { requestRoutes } from "./demandes/requestRoutes";
import { requestsDemo } from "./demandes/requests.demo";
import { readerCatalogue } from "./lecteurs/readerCatalogue";
import { readerRoutes } from "./lecteurs/readerRoutes";
import { messengerDemo } from "./messenger/messenger.demo";
import { messengerAssociation } from "./messenger/messengerAssociation";
import { messengerPage } from "./messenger/messengerPage";
import { feedback } from "./oeuvre/feedback";
import { messagesIntegration } from "./oeuvre/messagesIntegration";
import { oeuvreDemo } from "./oeuvre/oeuvre.demo";
import { workRoutes } from "./oeuvre/workRoutes";
import { computerRoutes } from "./ordinateurs/computerRoutes";
import { computersDemo } from "./ordinateurs/computers.demo";
import { simulatedComputers } from "./ordinateurs/simulatedComputers";
import { transferRoutes } from "./transferts/transferRoutes";
import { transfersDemo } from "./transferts/transfers.demo";

/** The shared catalogue of films and series, and the libraries that hold some of them. */
export const mediatheques: PlatformArea = {
  routes: [
    catalogueRoutes,
    classificationRoutes,
    peopleRoutes,
    computerRoutes,
    simulatedComputers,
    transferRoutes,
    workRoutes,
    feedback,
    messagesIntegration,
    messengerPage,
    messengerAssociation,
    readerRoutes,
    readerCatalogue,
    requestRoutes,
    readerRequestRoutes,
  ],
  demoData: [catalogueDemo, oeuvreDemo, computersDemo, transfersDemo, messengerDemo, requestsDemo],
};
