/**
 * The z-index of menus, lists and tooltips: over the page (9) and under its dialogs (10). While a dialog is open, a popup
 * belongs to it and goes over it.
 */
export const popupLayer = "z-9 in-[.modal-open]:z-11";
