import "@/ui/theme.css";
