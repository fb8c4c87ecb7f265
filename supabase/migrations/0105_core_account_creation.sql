-- Every sign-up gets its account, its profile and its Zumi number in the sign-up's own transaction.

-- A sequence never hands one value to two transactions, so concurrent sign-ups need no lock.
create sequence private.zumi_numbers as bigint minvalue 21150000000 maxvalue 21999999999;

-- The one place that says which numbers a sign-up must not get.
create function private.is_zumi_number_taken(p_number text) returns boolean
language sql stable set search_path = '' as $$
  select p_number = '21150002001' -- the feedback centre
    or exists (select from public.users where p_number in (zumi_number, benefit_zumi_number));
$$;

-- Not for clients: every call uses a number up.
create function public.get_next_zumi_number() returns text
language plpgsql security definer set search_path = '' as $$
declare
  v_number text;
begin
  loop
    v_number := nextval('private.zumi_numbers')::text;
    if not private.is_zumi_number_taken(v_number) then
      return v_number;
    end if;
  end loop;
end;
$$;

create function private.create_account() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- One statement, so that other features' AFTER INSERT triggers on `users` find both rows.
  with account as (
    insert into public.users (user_id, zumi_number, account_status)
    values (
      new.id,
      public.get_next_zumi_number(),
      case when new.email_confirmed_at is null then 'pending_verification' else 'active' end
    )
    returning user_id, zumi_number, kyc_status
  )
  insert into public.user_profiles (user_id, zumi_number, kyc_status, display_name)
  select user_id, zumi_number, kyc_status, case when not private.is_platform_name(name) then name end
  from account, nullif(left(btrim(new.raw_user_meta_data ->> 'display_name'), 100), '') as name;
  return null;
end;
$$;

-- Users write their metadata, and every token repeats it.
create trigger bound_metadata before insert or update of raw_user_meta_data on auth.users
  for each row when (length(new.raw_user_meta_data::text) > 10000)
  execute function private.refuse_write('The metadata is too long');

create trigger create_account after insert on auth.users
  for each row when (not new.is_anonymous)
  execute function private.create_account();

create trigger create_account_for_former_guest after update of is_anonymous on auth.users
  for each row when (old.is_anonymous and not new.is_anonymous)
  execute function private.create_account();

create function private.activate_account() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.users set account_status = 'active'
  where user_id = new.id and account_status = 'pending_verification';
  return null;
end;
$$;

-- Not "update of email_confirmed_at": that would miss a confirmation made by another trigger.
create trigger activate_account after update on auth.users
  for each row when (old.email_confirmed_at is null and new.email_confirmed_at is not null)
  execute function private.activate_account();
