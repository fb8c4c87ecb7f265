-- A user proves an account on a messenger by sending a code from it to the app's own account there.

create table private.binding_codes (
  user_id uuid not null references public.users on delete cascade,
  platform text not null,
  code_digest text not null,
  -- WhatsApp only: the number that the user typed, from which alone the code counts.
  sender text,
  expires_at timestamptz not null default now() + interval '10 minutes',
  primary key (user_id, platform),
  unique (platform, code_digest)
);

alter table private.binding_codes enable row level security;

-- Replaces the user's earlier code. False when someone else is holding the same one.
create function private.issue_binding_code(p_user_id uuid, p_platform text, p_digest text, p_sender text)
returns boolean
language plpgsql set search_path = '' as $$
begin
  delete from private.binding_codes where expires_at <= now() or (user_id = p_user_id and platform = p_platform);
  insert into private.binding_codes (user_id, platform, code_digest, sender)
  values (p_user_id, p_platform, p_digest, p_sender)
  on conflict do nothing;
  return found;
end;
$$;

-- Gives 'bound', 'taken', 'wrong' or 'ignored'. It never raises, since that would undo the count of wrong codes.
create function private.redeem_binding_code(p_platform text, p_sender text, p_digest text) returns text
language plpgsql set search_path = '' as $$
declare
  max_wrong constant integer := 5;
  v_key constant text := format('wrong-binding-codes:%s:%s', p_platform, p_sender);
  v_user_id uuid;
begin
  -- Parallel guesses queue for the count.
  perform pg_advisory_xact_lock(hashtextextended(v_key, 0));
  if exists (select from private.rate_limits where key = v_key and calls >= max_wrong and resets_at > now()) then
    return 'ignored';
  end if;

  delete from private.binding_codes
  where platform = p_platform and code_digest = p_digest and expires_at > now()
    and (sender is null or sender = p_sender) and private.held_since(user_id) is null
  returning user_id into v_user_id;

  if not found then
    if private.count_call(v_key, '1 hour') >= max_wrong then
      update private.rate_limits set resets_at = now() + interval '1 hour' where key = v_key;
    end if;
    return 'wrong';
  elsif exists (
    select from public.user_external_accounts
    where platform = p_platform and external_id = p_sender and verified and user_id <> v_user_id
  ) then
    return 'taken';
  end if;

  insert into public.user_external_accounts (user_id, platform, external_id, external_username, verified)
  values (v_user_id, p_platform, p_sender, p_sender, true)
  on conflict (user_id, platform) where platform <> 'gmail' do update
  set external_id = excluded.external_id, external_username = excluded.external_username, verified = true;
  return 'bound';
end;
$$;
