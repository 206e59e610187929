/** An entry of a sales document’s or an invoice’s history. Texts that don’t apply are empty. */
export type AuditItem = {
  auditId: string | number;
  action: string;
  actionLabel: string;
  /** "success", "warning", "danger" or "neutral"; the panel chooses for any other text. */
  actionTone: string;
  actionMessage: string;
  actorEmail: string;
  actorAvatarUrl: string;
  /** Null for the system. */
  utilisateurId: number | null;
  createdAt: string;
  metadata: Record<string, unknown> | null;
};

export type AuditQuery = {
  search?: string;
  entityType?: string;
  entityId?: number | null;
  limit?: number;
  offset?: number;
};

export const auditEntityTypes = { ventes: "sales_order", facturation: "billing_invoice" } as const;
