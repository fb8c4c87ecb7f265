-- The secondary password, with which an administrator opens an admin session.

create table public.admin_secondary_passwords (
  user_id uuid primary key references public.users on delete cascade,
  password_hash text not null,
  wrong_tries integer not null default 0,
  locked_until timestamptz
);

alter table public.admin_secondary_passwords enable row level security;

-- A user may learn that they have one, and nothing else.
grant select (user_id) on public.admin_secondary_passwords to authenticated;

create policy "Users see that they have a secondary password" on public.admin_secondary_passwords
  for select to authenticated using (user_id = (select auth.uid()));

create function private.set_secondary_password(p_user_id uuid, p_password text) returns void
language sql set search_path = '' as $$
  insert into public.admin_secondary_passwords (user_id, password_hash)
  values (p_user_id, extensions.crypt(p_password, extensions.gen_salt('bf', 10)))
  on conflict (user_id) do update
  set password_hash = excluded.password_hash, wrong_tries = 0, locked_until = null
$$;

-- Gives null for the right password, and otherwise the reason. It never raises, since that would undo
-- the count of wrong tries; the row lock makes parallel guesses queue for that count.
create function private.refuse_secondary_password(p_user_id uuid, p_password text) returns text
language plpgsql set search_path = '' as $$
declare
  max_tries constant integer := 5;
  stored public.admin_secondary_passwords;
begin
  select * into stored from public.admin_secondary_passwords where user_id = p_user_id for update;
  if not found then return 'no_password'; end if;
  if stored.locked_until > now() then return 'locked'; end if;

  if stored.password_hash = extensions.crypt(p_password, stored.password_hash) then
    update public.admin_secondary_passwords set wrong_tries = 0 where user_id = p_user_id;
    return null;
  end if;

  update public.admin_secondary_passwords
  set wrong_tries = (wrong_tries + 1) % max_tries,
      locked_until = case when wrong_tries + 1 >= max_tries then now() + interval '15 minutes' end
  where user_id = p_user_id;
  return 'wrong_password';
end;
$$;

-- A first password needs no old one, and proves itself where it is sent again after a lost reply. But whoever borrows an
-- administrator's session must not choose it. Gives null, or why it was refused.
create function private.change_secondary_password(p_user_id uuid, p_session_id uuid, p_old text, p_new text) returns text
language plpgsql set search_path = '' as $$
declare
  refusal constant text := private.refuse_secondary_password(p_user_id, coalesce(nullif(p_old, ''), p_new));
begin
  if refusal <> 'no_password' then return refusal; end if;
  if refusal is not null and not private.has_just_signed_in(p_session_id) and exists (
    select from public.admin_roles where user_id = p_user_id and revoked_at is null
  ) then
    return 'sign_in_too_old';
  end if;

  perform private.set_secondary_password(p_user_id, p_new);
  return null;
end;
$$;
