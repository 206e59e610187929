/** The word lists of the analysis, in lower case and without accents like the text that they are compared with. */

const list = (phrases: string) => phrases.trim().split(/,\s+/);

/**
 * French and English function words share one list. It can run over several lines because the
 * split is on a comma followed by whitespace, and a line break counts as whitespace. A comma with
 * nothing after it does not split, so one left after the last word would stay attached to it, as
 * "into,". One unaccented entry stands for several spellings: "a" also covers "à", and "ou" covers
 * "où".
 */
export const scoreStopWords = list(`
  a, afin, ai, ainsi, alors, au, aucun, aussi, avec, aux, avoir, ce, ces, cet, cette, comme, dans, de, des,
  du, elle, en, est, et, etre, faire, il, je, la, le, les, leur, mais, mes, mon, nous, ou, par, pas, plus,
  pour, que, qui, sa, se, ses, son, sur, un, une, vos, vous, the, and, for, with, from, that, this, are,
  was, were, has, have, into
`);

/**
 * Verbs are listed as a CV conjugates them, not as infinitives. Without accents the present and
 * the past participle often become the same word, so "ameliore" covers both "améliore" and
 * "amélioré"; where they still differ, both are needed, as with "concois" and "concu". Some
 * entries, such as "optimise" and "redige", also stand in the verbs of several sectors, so a count
 * over both lists has to allow for duplicates.
 */
export const generalActionVerbs = list(`
  ameliore, anime, automatise, concois, concu, coordonne, cree, deploie, developpe, dirige, encadre, forme,
  gere, implemente, lance, livre, mesure, mets, negocie, optimise, organise, pilote, reduis, redige,
  renforce, resous, structure, supervise, teste, transforme
`);

/**
 * Singular nouns that name an outcome. "performance" is also a keyword of the first sector below,
 * so the same word can count as a result and as a sign of that sector.
 */
export const resultWords = list(`
  augmentation, baisse, croissance, delai, economie, gain, impact, performance, productivite, qualite,
  reduction, resultat, revenu, satisfaction
`);

/**
 * Adjectives are in the masculine singular, and "motive" and "passionne" are the unaccented
 * "motivé" and "passionné". A feminine such as "serieuse" is a different string from "serieux" and
 * is not covered by it.
 */
export const clicheWords = list(`
  autonome, dynamique, excellent, flexible, motivation, motive, passionne, polyvalent, professionnel,
  rigoureux, serieux
`);

/**
 * One sector and the words that point to it. The lists of different sectors may overlap: "excel"
 * is a tool of finance, administration and logistics, and "paie" is a keyword of the first two.
 * Such a word alone leaves the sectors level, which is when their order in the array matters.
 */
export type JobSectorProfile = {
  /**
   * Text for display, so it keeps its capitals and accents and does not go through `list`. It
   * can't be compared with the unaccented text.
   */
  label: string;
  /**
   * Job titles, in the masculine where the two forms differ. A title of several words stays one
   * entry, since spaces alone don't split: "charge d'affaires, conseiller client" gives two
   * entries, not four. Punctuation inside a title is kept, here the straight apostrophe.
   */
  roles: string[];
  /**
   * Subjects of the work rather than titles or products. Entries can contain one another, as
   * "client" and "relation client" do in sales, so one phrase in a text may hold two keywords.
   */
  keywords: string[];
  /**
   * Names of products and kinds of software, in lower case too. Some are also ordinary words, such
   * as "word", "teams", "office" or "express", and "sage" is both a tool here and the first word
   * of the role "sage femme".
   */
  tools: string[];
  /** Count for the impact only, not for finding the sector. */
  actionVerbs: string[];
};

/** The order breaks ties. */
export const jobSectorProfiles: JobSectorProfile[] = [
  {
    label: "Technologie / développement",
    roles: list(`
      developpeur, developer, ingenieur logiciel, frontend, backend, fullstack, data, devops,
      technicien informatique
    `),
    keywords: list(`
      application, architecture, api, base de donnees, interface, logiciel, migration, performance, securite,
      tests, web
    `),
    tools: list(`
      angular, aws, docker, express, figma, git, java, javascript, kubernetes, laravel, node, php, postgresql,
      python, react, sql, typescript, vue
    `),
    actionVerbs: list(
      "automatise, code, debogue, deploie, developpe, integre, maintient, optimise, refactorise, teste",
    ),
  },
  {
    label: "Commercial / vente",
    roles: list("commercial, sales, vendeur, business developer, charge d'affaires, conseiller client"),
    keywords: list("client, crm, devis, fidelisation, negociation, pipeline, prospection, relation client, vente"),
    tools: list("hubspot, odoo, salesforce, sage, zoho"),
    actionVerbs: list("conseille, convertis, fidelise, negocie, prospecte, vends"),
  },
  {
    label: "Marketing / communication",
    roles: list("marketing, community manager, charge de communication, content manager, seo, social media"),
    keywords: list(
      "audience, campagne, contenu, conversion, marque, newsletter, referencement, reseaux sociaux, strategie",
    ),
    tools: list("analytics, canva, facebook ads, google ads, hubspot, mailchimp, meta ads, semrush, wordpress"),
    actionVerbs: list("analyse, anime, cree, diffuse, optimise, planifie, redige"),
  },
  {
    label: "Finance / comptabilité",
    roles: list("comptable, auditeur, controleur de gestion, financier, gestionnaire paie"),
    keywords: list(
      "audit, budget, cloture, comptabilite, controle, facturation, fiscalite, paie, reporting, tresorerie",
    ),
    tools: list("cegid, excel, quickbooks, sage, sap, xero"),
    actionVerbs: list("analyse, controle, declare, fiabilise, rapproche, saisis"),
  },
  {
    label: "Administration / RH",
    roles: list("assistant administratif, assistant rh, charge rh, office manager, secretaire"),
    keywords: list("administratif, agenda, contrat, courrier, dossier, paie, recrutement, reporting, rh, suivi"),
    tools: list("excel, google workspace, office, outlook, teams, word"),
    actionVerbs: list("classe, coordonne, gere, organise, planifie, redige, traite"),
  },
  {
    label: "Santé / social",
    roles: list("aide soignant, infirmier, medecin, sage femme, travailleur social"),
    keywords: list("accompagnement, dossier patient, hygiene, patient, protocole, soin, urgence"),
    tools: list("dpi, logiciel medical, medistory, weblab"),
    actionVerbs: list("accompagne, administre, coordonne, ecoute, observe, soigne, surveille"),
  },
  {
    label: "Éducation / formation",
    roles: list("enseignant, formateur, professeur, pedagogue, tuteur"),
    keywords: list("apprentissage, classe, cours, evaluation, formation, pedagogie, programme"),
    tools: list("classroom, moodle, powerpoint, teams, zoom"),
    actionVerbs: list("anime, concois, evalue, forme, transmets"),
  },
  {
    label: "BTP / industrie",
    roles: list("chef de chantier, conducteur travaux, electricien, ingenieur travaux, technicien maintenance"),
    keywords: list("chantier, controle qualite, maintenance, planning, production, securite, travaux"),
    tools: list("autocad, catia, gmao, revit, solidworks"),
    actionVerbs: list("controle, diagnostique, installe, maintient, planifie, supervise"),
  },
  {
    label: "Design / création",
    roles: list("designer, graphiste, ui designer, ux designer, directeur artistique, monteur video"),
    keywords: list("charte graphique, creation, experience utilisateur, identite visuelle, maquette, prototype"),
    tools: list("after effects, canva, figma, illustrator, indesign, photoshop, premiere"),
    actionVerbs: list("concois, cree, decline, maquette, prototype"),
  },
  {
    label: "Logistique / opérations",
    roles: list("logisticien, magasinier, responsable logistique, supply chain, chauffeur, acheteur"),
    keywords: list("achat, approvisionnement, expedition, inventaire, livraison, planning, stock, transport"),
    tools: list("erp, excel, sap, wms"),
    actionVerbs: list("approvisionne, controle, expedie, optimise, planifie, receptionne"),
  },
  {
    label: "Juridique",
    roles: list("juriste, avocat, assistant juridique, compliance, notaire"),
    keywords: list("contrat, contentieux, conformite, droit, juridique, procedure, veille"),
    tools: list("dalloz, lexis, word"),
    actionVerbs: list("analyse, conseille, negocie, redige, securise"),
  },
  {
    label: "Hôtellerie / restauration",
    roles: list("serveur, receptionniste, cuisinier, chef de rang, barman, housekeeper"),
    keywords: list("accueil, caisse, client, cuisine, hygiene, reservation, service"),
    tools: list("opera, pos, thefork"),
    actionVerbs: list("accueille, encaisse, prepare, recommande, satisfait, sert"),
  },
];
