import { espaceRoles } from "@/core/records/espace";
import { espaceRoleLabel } from "../espaceLabels";
import { espaceRoleSummaries } from "./espaceRoleSummaries";

/** Says what the roles mean, to those who ask. */
export const RoleGuide = () => (
  <details className="text-sm">
    <summary className="w-fit cursor-pointer py-1 text-accent">Que permet chaque rôle ?</summary>
    <dl className="mt-2 grid gap-x-4 gap-y-2 sm:grid-cols-[auto_1fr]">
      {espaceRoles.map((role) => (
        <div key={role} className="contents max-sm:block">
          <dt className="font-semibold">{espaceRoleLabel(role)}</dt>
          <dd className="text-muted">{espaceRoleSummaries[role]}</dd>
        </div>
      ))}
    </dl>
  </details>
);
