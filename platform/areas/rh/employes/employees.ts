import { collection } from "@platform/core/store";
import type { RhEmployee } from "@/modules/rh/records/employee";

export type StoredEmployee = RhEmployee & { espaceId: number };
export const employees = collection<StoredEmployee>()("rhEmployees", "id");
