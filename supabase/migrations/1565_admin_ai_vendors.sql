-- The catalogue of outside AI vendors, with their costs and the platform's markup.

create table public.ai_vendors (
  id uuid primary key default gen_random_uuid(),
  vendor_key text not null unique check (btrim(vendor_key) <> '') check (length(vendor_key) <= 100),
  vendor_name text not null check (btrim(vendor_name) <> '') check (length(vendor_name) <= 100),
  vendor_logo_url text check (length(vendor_logo_url) <= 2000),
  api_endpoint text check (length(api_endpoint) <= 2000),
  cost_unit text not null default 'per_1k_tokens'
    check (cost_unit in ('per_1k_tokens', 'per_call', 'per_minute', 'per_image', 'per_second')),
  cost_amount_usd numeric(18, 8) not null default 0 check (cost_amount_usd >= 0),
  retail_price_self_usd numeric(18, 8) check (retail_price_self_usd >= 0),
  retail_price_others_min_usd numeric(18, 8) check (retail_price_others_min_usd >= 0),
  retail_price_others_max_usd numeric(18, 8) check (retail_price_others_max_usd >= 0),
  retail_price_notes text check (length(retail_price_notes) <= 2000),
  -- A fraction: 0.35 is 35 %.
  platform_markup_percent numeric not null default 0 check (platform_markup_percent between 0 and 5),
  auto_downgrade_threshold_usd numeric(18, 8) check (auto_downgrade_threshold_usd >= 0),
  fallback_vendor_key text check (length(fallback_vendor_key) <= 100),
  active boolean not null default false,
  notes text check (length(notes) <= 2000)
);

alter table public.ai_vendors enable row level security;
call private.limit_inserts('public.ai_vendors', 100, '1 hour');

create trigger insert_once before insert on public.ai_vendors
  for each row when (current_user = 'authenticated') execute function private.insert_once();

grant select, insert, update, delete on public.ai_vendors to authenticated;

create policy "Platform administrators keep the vendors" on public.ai_vendors
  for all to authenticated using ((select private.administers_module('*')));
