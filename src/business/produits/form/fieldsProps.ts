import type { ConsumerModule } from "@/core/records/consumerModules";
import type { SchemaForm } from "@/ui/form/useSchemaForm";
import type { ProductFormValues } from "./productFormValues";

export type ProductForm = SchemaForm<ProductFormValues, ProductFormValues>;

export type ProductFieldsProps = { form: ProductForm; mode: "create" | "edit"; consumerModule: ConsumerModule };
