-- Who shares in revenue: the audit of the split rules, and the owners of the country divisions.

create function private.audit_split_rule() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.audit(
    auth.uid(), 'business_revenue_split_updated', tg_table_name, new.business_key, to_jsonb(old),
    jsonb_build_object('split_config', new.split_config, 'ecosystem_ratio', new.ecosystem_ratio, 'active', new.active));
  return null;
end;
$$;

create trigger audit after update on public.business_revenue_splits
  for each row execute function private.audit_split_rule();

alter table public.users add unique (user_id, zumi_number);

create table public.country_division_owners (
  country_code text primary key check (country_code ~ '^[A-Z]{2}$') check (length(country_code) <= 2),
  owner_user_id uuid not null,
  owner_zumi_number text not null,
  active boolean not null default true,
  created_at timestamptz not null default now(),

  -- The number is the owner's, and follows theirs after a swap.
  foreign key (owner_user_id, owner_zumi_number) references public.users (user_id, zumi_number)
    on update cascade on delete cascade
);

create index on public.country_division_owners (owner_user_id, owner_zumi_number);

alter table public.country_division_owners enable row level security;
call private.limit_inserts('public.country_division_owners', 500, '1 hour');

grant
  select, delete,
  insert (country_code, owner_user_id, owner_zumi_number, active),
  update (country_code, owner_user_id, owner_zumi_number, active)
on public.country_division_owners to authenticated;

create policy "Platform administrators keep the divisions" on public.country_division_owners
  for all to authenticated using ((select private.administers_module('profit_split')));

create function private.audit_division() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_event constant text := case
    when tg_op = 'DELETE' then 'country_division_delete'
    when (old.country_code, old.owner_user_id) is distinct from (new.country_code, new.owner_user_id)
      then 'country_division_set'
    when old.active <> new.active then 'country_division_toggle'
  end;
begin
  if v_event is not null then
    perform private.audit(
      auth.uid(), v_event, tg_table_name, coalesce(new.country_code, old.country_code), to_jsonb(old), to_jsonb(new));
  end if;
  return null;
end;
$$;

create trigger audit after insert or update or delete on public.country_division_owners
  for each row execute function private.audit_division();

create or replace function private.division_owner(p_country_code text) returns uuid
language sql stable set search_path = '' as $$
  select owner_user_id from public.country_division_owners where country_code = p_country_code and active;
$$;
