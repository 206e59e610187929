/** All that differs between the page of the customers and that of the suppliers. */
export const partnerKinds = {
  customer: {
    path: "/espace/comptabilite/clients",
    businessType: "client",
    title: "Clients",
    infos: "Consultez les soldes, les échéances et les limites de crédit de vos clients.",
    nameHeader: "Client",
    formTitle: "Nouveau client",
    placeholder: "Rechercher un client",
    added: "Client ajouté.",
    emptyTitle: "Aucun client",
    emptyText: "Les clients apparaîtront ici dès qu’ils seront disponibles.",
  },
  supplier: {
    path: "/espace/comptabilite/suppliers",
    businessType: "fournisseur",
    title: "Fournisseurs",
    infos: "Consultez les soldes, les échéances et les limites de crédit de vos fournisseurs.",
    nameHeader: "Fournisseur",
    formTitle: "Nouveau fournisseur",
    placeholder: "Rechercher un fournisseur",
    added: "Fournisseur ajouté.",
    emptyTitle: "Aucun fournisseur",
    emptyText: "Les fournisseurs apparaîtront ici dès qu’ils seront disponibles.",
  },
} as const;

export type ListedPartnerType = keyof typeof partnerKinds;
