import "@/ui/theme.css";
import { createRoot } from "react-dom/client";

const root = document.getElementById("root");
if (!root) throw new Error("La racine Android est absente.");

createRoot(root).render(null);
