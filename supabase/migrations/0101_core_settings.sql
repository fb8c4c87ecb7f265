-- Live settings: prices, limits and switches that running clients follow without a reload.
-- Everyone reads them, so none may hold a secret. Each feature inserts its own keys.

create table public.admin_config (
  key text primary key,
  category text not null,
  value_type text not null check (value_type in ('number', 'text', 'json', 'boolean')),
  value_num numeric,
  -- A boolean is stored here too, as 'true' or 'false'.
  value_text text check (length(value_text) <= 20000),
  value_json jsonb check (length(value_json::text) <= 100000),
  unit text,
  description_cn text not null default '',
  description_en text not null default '',
  needs_dual_sig boolean not null default false,
  -- A number keeps to these, whoever writes it: what reads it was made for no other. A setting can narrow them.
  min_value numeric not null default 0,
  max_value numeric not null default 1000000,
  last_updated_at timestamptz not null default now(),
  constraint out_of_range check (value_num between min_value and max_value)
);

alter table public.admin_config enable row level security;

-- The ways to change a setting are in the administration's migrations.
grant select on public.admin_config to anon, authenticated;

create policy "Everyone reads settings" on public.admin_config
  for select to anon, authenticated using (true);

-- Otherwise an update would leave out a large value that did not change.
alter table public.admin_config replica identity full;
alter publication supabase_realtime add table public.admin_config;

-- The readers decode as the client does: a missing row, an empty value or a row of another type
-- gives the caller's default.

create function private.setting_number(p_key text, p_default numeric) returns numeric
language sql stable set search_path = '' as $$
  select coalesce(
    (select value_num from public.admin_config where key = p_key and value_type = 'number'),
    p_default
  );
$$;

create function private.setting_text(p_key text, p_default text) returns text
language sql stable set search_path = '' as $$
  select coalesce(
    (select value_text from public.admin_config where key = p_key and value_type = 'text'),
    p_default
  );
$$;

insert into public.admin_config (key, category, value_type, value_num, unit, description_en, description_cn)
values
  ('myai.auth.cap.per_call_max', 'myai', 'number', 100, 'Quon',
   'Highest per-call spending cap that a user may grant My AI', '用户可授予 My AI 的单次消费上限'),
  ('myai.auth.cap.daily_max', 'myai', 'number', 500, 'Quon',
   'Highest daily spending cap that a user may grant My AI', '用户可授予 My AI 的每日消费上限'),
  ('myai.auth.cap.monthly_max', 'myai', 'number', 2000, 'Quon',
   'Highest monthly spending cap that a user may grant My AI', '用户可授予 My AI 的每月消费上限');

-- As CLIENT_ADDRESS_HEADER is for the server functions. No screen may change it.
insert into public.admin_config (key, category, value_type, value_text, needs_dual_sig, description_en, description_cn)
values ('gateway.client_address_header', 'account', 'text', 'x-forwarded-for', true,
  'The header in which the gateway names the caller''s network address', '网关用于标明调用者网络地址的请求头');
