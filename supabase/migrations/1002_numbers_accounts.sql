-- How accounts and the market's rows follow each other.

create or replace function private.is_zumi_number_taken(p_number text) returns boolean
language sql stable set search_path = '' as $$
  select p_number = '21150002001' -- the feedback centre
    or exists (select from public.users where p_number in (zumi_number, benefit_zumi_number))
    or exists (select from public.number_marketplace where zumi_number = p_number);
$$;

create function private.count_held_numbers() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.users set numbers_held_count = numbers_held_count - 1 where user_id = old.holder_user_id;
  update public.users set numbers_held_count = numbers_held_count + 1 where user_id = new.holder_user_id;
  return null;
end;
$$;

create trigger count_added_or_removed after insert or delete on public.number_marketplace
  for each row execute function private.count_held_numbers();

create trigger count_moved after update of holder_user_id on public.number_marketplace
  for each row when (old.holder_user_id is distinct from new.holder_user_id)
  execute function private.count_held_numbers();

create function private.grant_signup_number() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.users set benefit_zumi_number = zumi_number where user_id = new.user_id;
  insert into public.number_marketplace (zumi_number, holder_user_id, created_at)
  values (new.zumi_number, new.user_id, null);
  return null;
end;
$$;

create trigger grant_signup_number after insert on public.users
  for each row execute function private.grant_signup_number();

-- One of the platform's own accounts begins as a sign-up, and then gives that number back.
create function private.revoke_signup_number() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.number_marketplace where holder_user_id = new.user_id;
  update public.users set benefit_zumi_number = null where user_id = new.user_id;
  return null;
end;
$$;

create trigger revoke_signup_number after update of account_status on public.users
  for each row when (new.account_status = 'system') execute function private.revoke_signup_number();

create function private.renumber_ai_wallet() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.ai_execution_wallets set ai_id = new.zumi_number || '*' where user_id = new.user_id;
  return null;
end;
$$;

create trigger renumber_ai_wallet after update of zumi_number on public.users
  for each row execute function private.renumber_ai_wallet();
