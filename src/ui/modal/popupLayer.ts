/**
 * The layer of menus, lists and hints: over the page (9) and under its dialogs (10). While a dialog is open, what opens
 * belongs to it and stands over it.
 */
export const popupLayer = "z-9 in-[.modal-open]:z-11";
