/*
 * Shows the active accounting configuration in one form and, beneath it, a second form that turns
 * those settings into a new version. A plain save sends the first form's values, while a migration
 * first merges them with freshly loaded settings and then adds an effect date and a reason. Both
 * requests pass through the runner, which holds the pending state and the error they share. The
 * `start` ref keeps the baseline that tells typed changes from loaded ones, so it has to move
 * whenever the form is refilled or saved.
 */
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef } from "react";
import * as v from "valibot";
import { isSameValue } from "@/core/values/isSameValue";
import { todayIn } from "@/core/values/timeZones";
import { useTimeZone } from "@/core/workspace/espaceTime";
import { Button } from "@/ui/buttons/Button";
import { CheckboxField } from "@/ui/form/CheckboxField";
import { DateField } from "@/ui/form/DateField";
import { Field, useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { mergeChanges } from "@/ui/form/mergeChanges";
import { NumberField } from "@/ui/form/NumberField";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { type SchemaForm, useSchemaForm } from "@/ui/form/useSchemaForm";
import { formatDate } from "@/ui/format";
import { Checkbox } from "@/ui/inputs/Checkbox";
import { Input } from "@/ui/inputs/Input";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { accountingApi } from "../accountingApi";
import type { AccountingChartModel } from "../records/chartModel";
import {
  type AccountingSettings,
  type AccountingSettingsPayload,
  accountingCapabilities,
  accountingPolicyWords,
  accountingStandardWords,
  settingsMigrationSchema,
  settingsPayloadSchema,
} from "../records/settings";
import { toChartModelOption } from "./ChartModelsSection";
import { toSettingsPayload, withCapability, withValidation } from "./settingsPayload";
import type { SettingsRunner } from "./useSettingsRunner";

type SettingsSectionProps = {
  /**
   * Some of it is only displayed: the version number and the base currency are not part of the
   * payload, so neither form sends them.
   */
  settings: AccountingSettings;
  /** `refill` discards what was typed. */
  ref: Ref<{ refill: () => void }>;
  /**
   * Only active models are offered in the list, so a default model that has since been deactivated
   * has no option of its own there.
   */
  chartModels: AccountingChartModel[];
  /**
   * Both forms send through its `watch` and disable their buttons on its `isPending`, so a
   * migration can't be started from its button while a save is running, nor the reverse.
   */
  runner: SettingsRunner;
};

type SettingsForm = SchemaForm<AccountingSettingsPayload, AccountingSettingsPayload>;

/**
 * Asks the platform again instead of using the `settings` prop, which may be older than what
 * somebody else has saved.
 */
const loadSettings = async () => toSettingsPayload(await accountingApi.settings());

export const SettingsSection = ({ settings, ref, chartModels, runner }: SettingsSectionProps) => {
  const form = useSchemaForm(settingsPayloadSchema, toSettingsPayload(settings), {
    // `watch` rethrows after noting the error, so the form also learns that the save failed.
    submit: (payload) => runner.watch(() => accountingApi.updateSettings(payload)),
    latest: loadSettings,
    success: "Paramètres enregistrés.",
    invalidates: [["comptabilite"]],
    // What was saved becomes the new baseline. When the reloaded settings arrive, a form left
    // alone since then equals `start` and is refilled, while one typed in meanwhile is left as it
    // is. The ref is declared further down, which works because this callback runs only after a
    // submission.
    onSuccess: (_, payload) => {
      start.current = payload;
    },
  });

  /** What the form was filled with, or has saved since. */
  const start = useRef(toSettingsPayload(settings));
  // Moves the baseline and the form together. Resetting the form alone would leave `start` on
  // older values, and the next comparison or merge would take the difference for something typed.
  const refill = () => {
    start.current = toSettingsPayload(settings);
    form.reset(start.current);
  };
  // Without a dependency list the handle is rebuilt after each render, so a parent calling
  // `refill` gets the settings of the latest render and not those of the first.
  useImperativeHandle(ref, () => ({ refill }));

  // An effect event reads the current form and `refill` without making them dependencies, so the
  // check runs when the settings change and not at each keystroke.
  const follow = useEffectEvent((latest: AccountingSettings) => {
    const isAsTyped = (payload: AccountingSettingsPayload) => isSameValue(payload, form.getValues());
    // Two cases allow a refill: nothing was typed since the baseline, or what was typed is what
    // the platform now holds. The second occurs after an immediate migration, which doesn't move
    // `start`: with a baseline month of 1, a form at 4 and new settings at 4, the form is refilled
    // and the baseline becomes 4.
    if (isAsTyped(start.current) || isAsTyped(toSettingsPayload(latest))) refill();
  });
  // A form in which somebody has typed keeps its values, and takes over what others changed when it is saved.
  useEffect(() => follow(settings), [settings]);

  // Gives the migration its settings. It throws when the form isn't settled, and that rejection
  // travels through the runner's `watch` like a refusal from the platform.
  const mergeSettings = async () => {
    if (!(await form.areSettled())) throw new Error("Complétez d’abord la configuration active.");
    const latest = await loadSettings();
    // A three-way merge: `start` is the common base, the form holds this user's changes, and
    // `latest` holds those of others. Without the base, an untouched field couldn't be told from
    // one deliberately set to its old value.
    const { values } = mergeChanges(start.current, form.getValues(), latest);
    // The form takes the merged values before the migration is sent, so it shows what was
    // submitted even if the request then fails.
    form.setValues(values);
    return values;
  };

  // The forms are siblings because HTML doesn't allow one form inside another. The migration
  // therefore reaches the settings through `mergeSettings`, not through its own fields.
  return (
    <SectionHeader mode="card" titre={`Configuration active — version ${settings.configurationVersion}`} infos="">
      <Form form={form} aria-label="Configuration active" className="flex flex-col gap-4">
        <div className="grid @3xl:grid-cols-3 @xs:grid-cols-2 grid-cols-1 gap-3">
          <SelectField
            form={form}
            name="accountingStandard"
            label="Norme"
            options={toOptions(accountingStandardWords)}
          />
          <SelectField
            form={form}
            name="accountingPolicy"
            label="Politique"
            options={toOptions(accountingPolicyWords)}
          />
          <Input mode="label" label="Devise de l’espace" value={settings.baseCurrency} readOnly />
          <NumberField form={form} name="fiscalYearStartMonth" label="Mois d’ouverture" whenEmpty={0} />
          <div className="@max-3xl:col-span-full">
            <SelectField
              form={form}
              name="defaultChartModelId"
              label="Modèle actif"
              placeholder="Aucun"
              options={chartModels.filter(({ active }) => active).map(toChartModelOption)}
            />
          </div>
        </div>
        <SettingsCheckboxes form={form} />
        <Button type="submit" look="main" busy={form.isSending} disabled={runner.isPending} className="@lg:self-end">
          Enregistrer sans migration
        </Button>
      </Form>
      <MigrationForm readSettings={mergeSettings} runner={runner} onScheduled={refill} />
    </SectionHeader>
  );
};

/**
 * One tick here can change several fields, so these boxes replace the whole set of values through
 * `withValidation` and `withCapability`. Binding them directly to their own field would let the
 * validation flag and its capability, or the taxes and their defaults, drift apart.
 */
const SettingsCheckboxes = ({ form }: { form: SettingsForm }) => {
  // Subscribes to the flag, because it also changes from elsewhere: unticking the validation
  // capability below switches it off.
  const isValidationEnabled = useFormValue(form, "validationEnabled");
  return (
    <>
      <div className="grid @3xl:grid-cols-3 @lg:grid-cols-2 gap-x-3">
        <Checkbox
          label="Validation"
          hint="Une écriture saisie doit être approuvée avant d’être comptabilisée."
          value={isValidationEnabled}
          onChange={(on) => form.setValues(withValidation(form.getValues(), on))}
        />
        <CheckboxField
          form={form}
          name="automaticPostingEnabled"
          label="Comptabilisation automatique"
          hint="Sinon, les écritures des autres modules restent en brouillon."
        />
      </div>
      <Field form={form} name="enabledCapabilities">
        {({ value: enabled, error }) => (
          <fieldset>
            <legend>
              <h3 className="font-semibold">Fonctionnalités activées</h3>
            </legend>
            {error && <p className="text-danger text-sm">{error}</p>}
            <div className="grid @3xl:grid-cols-3 grid-cols-2 gap-x-3">
              {accountingCapabilities.map(({ value, label }) => (
                <Checkbox
                  key={value}
                  label={label}
                  value={enabled.includes(value)}
                  onChange={(on) => form.setValues(withCapability(form.getValues(), value, on))}
                />
              ))}
            </div>
          </fieldset>
        )}
      </Field>
    </>
  );
};

/**
 * Only these two fields are held and checked by the migration form; the settings join them at
 * submission.
 */
const migrationSchema = v.pick(settingsMigrationSchema, ["effectiveFrom", "migrationReason"]);

type MigrationFormProps = {
  /**
   * Called at each submission, not when the form is rendered, so the migration carries what the
   * settings form holds at that moment.
   */
  readSettings: () => Promise<AccountingSettingsPayload>;
  runner: SettingsRunner;
  /**
   * Called only when the new version takes effect after today.
   */
  onScheduled: () => void;
};

/** Sends the settings as they stand in their form, unchecked: the platform refuses what is wrong. */
const MigrationForm = ({ readSettings, runner, onScheduled }: MigrationFormProps) => {
  const timeZone = useTimeZone();
  const form = useSchemaForm(
    migrationSchema,
    { effectiveFrom: todayIn(timeZone), migrationReason: "" },
    {
      latest: undefined,
      // Reading the settings happens inside `watch`, so a failed merge also reaches the shared
      // error line and the buttons stay disabled meanwhile. The migration fields are spread last
      // and would win over a setting of the same name.
      submit: (migration, creationId) =>
        runner.watch(async () =>
          accountingApi.migrateSettings({ ...(await readSettings()), ...migration }, creationId),
        ),
      // Only a date strictly after today in the workspace's time zone counts as scheduled. If
      // today is the 10th, the 11th announces a later start, while the 10th or the 9th is reported
      // as migrated.
      success: (_answer, { effectiveFrom }) =>
        effectiveFrom > todayIn(timeZone)
          ? `Version créée : elle s’appliquera le ${formatDate(effectiveFrom)}.`
          : "Configuration migrée.",
      invalidates: [["comptabilite"]],
      // The date is kept and the reason emptied, so another migration needs a reason of its own.
      onSuccess: (_answer, { effectiveFrom }): void => {
        form.reset({ effectiveFrom, migrationReason: "" });
        // The active settings stay as they were, so nothing else refills their form.
        if (effectiveFrom > todayIn(timeZone)) onScheduled();
      },
    },
  );
  return (
    <Form form={form} aria-label="Migration" className="flex flex-col gap-3 border-line border-t pt-4">
      <div className="grid @lg:grid-cols-[1fr_2fr] grid-cols-1 gap-3">
        <DateField form={form} name="effectiveFrom" label="Prise d’effet" />
        <TextField form={form} name="migrationReason" label="Motif de migration" />
      </div>
      <Button type="submit" busy={form.isSending} disabled={runner.isPending} className="@lg:self-end">
        Créer une version et migrer
      </Button>
    </Form>
  );
};
