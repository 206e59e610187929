/*
 * Builds the account menu from the entries that the person may see. The entry whose address covers
 * the current path is the active one, and it goes with the list to `useNavAlerts`, whose keys come
 * back as marks. Opening an entry clears its key.
 */
import { isPathUnder } from "@/core/navigation/appPaths";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { AccountNavSection } from "./AccountNavSection";
import { useAccountNavItems } from "./useAccountNavItems";
import { useNavAlerts } from "./useNavAlerts";

/** The account's pages, with a mark on those where something new has happened. */
export const AccountNav = () => {
  const pathname = useWorkspacePathname();
  const items = useAccountNavItems();
  const activeItem = items.find(({ href }) => isPathUnder(pathname, href));
  const { alertedKeys, clearAlert } = useNavAlerts(items, activeItem);
  // This return has to stay below the hooks, because React needs the same hooks to run on every
  // render.
  if (items.length === 0) return null;

  return (
    <nav aria-label="Navigation du compte" className="card flex flex-col gap-1 p-2">
      {items.map((item) => (
        <AccountNavSection
          key={item.key}
          item={item}
          pathname={pathname}
          isAlerted={item !== activeItem && alertedKeys.has(item.key)}
          onOpen={() => clearAlert(item.key)}
        />
      ))}
    </nav>
  );
};
