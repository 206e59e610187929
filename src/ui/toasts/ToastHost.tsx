import { dynamic } from "@/core/navigation/routes/dynamic";

/** Where the toasts of the page appear. Imported lazily, to keep it out of the entry bundle. */
export const ToastHost = dynamic(() => import("./ToastStack"), { silent: true });
