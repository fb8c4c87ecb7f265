/*
 * Reads and writes the chosen report preset in user_preferences. Writing stores the preset's id
 * together with its nodes, while reading takes back only the id.
 */
import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { Preset } from "./presets";

const scheduleSchema = z.object({ preset: z.string() });

export const reportPresetQuery = (userId: string | null) =>
  queryOptions({
    queryKey: ["publish-report-preset", userId],
    async queryFn() {
      const row = userId ? await unwrap(supabase.from("user_preferences").select().maybeSingle()) : null;
      // A missing account, a missing row and a value of another shape all fail the parse, which
      // gives no data instead of throwing, and so end as "default".
      return scheduleSchema.safeParse(row?.publish_report_schedule).data?.preset ?? "default";
    },
    // A cached choice would show for a moment in place of a newer one.
    gcTime: 0,
  });

export const saveReportPreset = (userId: string, { id, nodes }: Preset) =>
  unwrap(
    supabase
      .from("user_preferences")
      .upsert({ user_id: userId, publish_report_schedule: { preset: id, nodes } }),
  );
