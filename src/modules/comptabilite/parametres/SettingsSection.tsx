import { type Ref, useEffect, useImperativeHandle } from "react";
import * as v from "valibot";
import { Button } from "@/ui/buttons/Button";
import { CheckboxField } from "@/ui/form/CheckboxField";
import { useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { NumberField } from "@/ui/form/NumberField";
import { SelectField } from "@/ui/form/SelectField";
import { TextField } from "@/ui/form/TextField";
import { type SchemaForm, useSchemaForm } from "@/ui/form/useSchemaForm";
import { formatDate } from "@/ui/format";
import { Checkbox } from "@/ui/inputs/Checkbox";
import { Input } from "@/ui/inputs/Input";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { accountingApi } from "../accountingApi";
import type { AccountingChartModel } from "../records/chartModel";
import { todayInUtc } from "../records/fields";
import {
  type AccountingSettings,
  type AccountingSettingsPayload,
  accountingCapabilities,
  accountingPolicies,
  accountingStandards,
  settingsMigrationSchema,
  settingsPayloadSchema,
} from "../records/settings";
import { toChartModelOption } from "./ChartModelsSection";
import { toSettingsPayload, withCapability, withValidation } from "./settingsPayload";
import type { SettingsRunner } from "./useSettingsRunner";

type SettingsSectionProps = {
  settings: AccountingSettings;
  /** `refill` discards what was typed. So do changed settings, but not a background reload that changes nothing. */
  ref: Ref<{ refill: () => void }>;
  chartModels: AccountingChartModel[];
  runner: SettingsRunner;
};

type SettingsForm = SchemaForm<AccountingSettingsPayload, AccountingSettingsPayload>;

const codeOptions = (codes: readonly string[]) => codes.map((code) => ({ value: code, label: code }));

export const SettingsSection = ({ settings, ref, chartModels, runner }: SettingsSectionProps) => {
  const form = useSchemaForm(settingsPayloadSchema, toSettingsPayload(settings), {
    submit: (payload) =>
      runner.run({
        name: "save",
        perform: () => accountingApi.updateSettings(payload),
        success: "Paramètres enregistrés.",
        reloads: "all",
      }),
  });
  const { reset } = form;
  useEffect(() => reset(toSettingsPayload(settings)), [settings, reset]);
  const refill = () => reset(toSettingsPayload(settings));
  useImperativeHandle(ref, () => ({ refill }));

  return (
    <SectionHeader mode="card" titre={`Configuration active — version ${settings.configurationVersion}`} infos="">
      <Form form={form} aria-label="Configuration active" className="flex flex-col gap-4">
        <div className="grid @3xl:grid-cols-3 @xs:grid-cols-2 grid-cols-1 gap-3">
          <SelectField form={form} name="accountingStandard" label="Norme" options={codeOptions(accountingStandards)} />
          <SelectField
            form={form}
            name="accountingPolicy"
            label="Politique"
            options={codeOptions(accountingPolicies)}
          />
          <Input mode="label" label="Devise de l’espace" value={settings.baseCurrency} readOnly />
          <NumberField
            form={form}
            name="fiscalYearStartMonth"
            label="Mois d’ouverture"
            min={1}
            max={12}
            whenEmpty={0}
          />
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
        <Button type="submit" look="main" busy={form.isPending} disabled={runner.isPending} className="@lg:self-end">
          Enregistrer sans migration
        </Button>
      </Form>
      <MigrationForm settingsForm={form} runner={runner} onScheduled={refill} />
    </SectionHeader>
  );
};

const SettingsCheckboxes = ({ form }: { form: SettingsForm }) => {
  const enabled = useFormValue(form, "enabledCapabilities");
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
      <fieldset>
        <legend>
          <h3 className="font-semibold">Fonctionnalités activées</h3>
        </legend>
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
    </>
  );
};

const migrationSchema = v.pick(settingsMigrationSchema, ["effectiveFrom", "migrationReason"]);

type MigrationFormProps = { settingsForm: SettingsForm; runner: SettingsRunner; onScheduled: () => void };

/** Sends the settings as they stand in their form, unchecked: the platform refuses what is wrong. */
const MigrationForm = ({ settingsForm, runner, onScheduled }: MigrationFormProps) => {
  const form = useSchemaForm(
    migrationSchema,
    { effectiveFrom: todayInUtc(), migrationReason: "" },
    {
      submit: (migration) =>
        runner.run({
          name: "migrate",
          perform: () => accountingApi.migrateSettings({ ...settingsForm.getValues(), ...migration }),
          success:
            migration.effectiveFrom > todayInUtc()
              ? `Version créée : elle s’appliquera le ${formatDate(migration.effectiveFrom)}.`
              : "Configuration migrée.",
          reloads: "all",
        }),
      onSuccess: (isMigrated, { effectiveFrom }): void => {
        if (!isMigrated) return;
        form.reset({ effectiveFrom, migrationReason: "" });
        // The active settings stay as they were, so nothing else refills their form.
        if (effectiveFrom > todayInUtc()) onScheduled();
      },
    },
  );
  return (
    <Form form={form} aria-label="Migration" className="flex flex-col gap-3 border-line border-t pt-4">
      <div className="grid @lg:grid-cols-[1fr_2fr] grid-cols-1 gap-3">
        <TextField form={form} name="effectiveFrom" label="Prise d’effet" type="date" />
        <TextField form={form} name="migrationReason" label="Motif de migration" />
      </div>
      <Button type="submit" busy={form.isPending} disabled={runner.isPending} className="@lg:self-end">
        Créer une version et migrer
      </Button>
    </Form>
  );
};
