/*
 * Gives the shared page the registry's keys, gathered once at load, with the "landing" variant.
 */
import { moduleRegistry } from "@/workspace/modules/moduleRegistry";
import { AndroidModuleLandingPage } from "./AndroidModuleLandingPage";

const moduleKeys = moduleRegistry.map(({ key }) => key);

const PublicModulePage = () => <AndroidModuleLandingPage moduleKeys={moduleKeys} variant="landing" />;

export default PublicModulePage;
