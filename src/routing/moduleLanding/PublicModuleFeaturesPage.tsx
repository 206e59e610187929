/*
 * Hands the keys of the registered modules to the shared page, and asks for its "features"
 * variant.
 */
import { moduleRegistry } from "@/workspace/modules/moduleRegistry";
import { AndroidModuleLandingPage } from "./AndroidModuleLandingPage";

const moduleKeys = moduleRegistry.map(({ key }) => key);

const PublicModuleFeaturesPage = () => <AndroidModuleLandingPage moduleKeys={moduleKeys} variant="features" />;

export default PublicModuleFeaturesPage;
