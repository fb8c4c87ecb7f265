-- The code last sent to each user to prove a phone number. A spent row stays, to space out the messages.

create table private.phone_codes (
  user_id uuid primary key references public.users on delete cascade,
  phone text not null,
  code_hash text not null,
  tries_left smallint not null default 5,
  sent_at timestamptz not null default now()
);

alter table private.phone_codes enable row level security;

-- False while the last code is less than a minute old.
create function private.issue_phone_code(p_user_id uuid, p_phone text, p_code_hash text) returns boolean
language plpgsql set search_path = '' as $$
begin
  insert into private.phone_codes as earlier (user_id, phone, code_hash)
  values (p_user_id, p_phone, p_code_hash)
  on conflict (user_id) do update
    set phone = excluded.phone, code_hash = excluded.code_hash, tries_left = default, sent_at = default
    where earlier.sent_at <= now() - interval '60 seconds';
  return found;
end;
$$;

-- Gives 'verified', 'wrong', 'expired' or 'taken'. It raises nothing, so that a wrong try stays counted.
create function private.redeem_phone_code(p_user_id uuid, p_phone text, p_code_hash text) returns text
language plpgsql set search_path = '' as $$
declare
  v_matches boolean;
begin
  update private.phone_codes
  set tries_left = case when code_hash = p_code_hash then 0 else tries_left - 1 end
  where user_id = p_user_id and phone = p_phone and tries_left > 0 and sent_at > now() - interval '10 minutes'
  returning code_hash = p_code_hash into v_matches;

  if not found then
    -- Whoever asks again may have lost the reply that it is verified.
    return case when exists (select from private.user_phones where (user_id, phone) = (p_user_id, p_phone))
      then 'verified' else 'expired' end;
  elsif not v_matches then
    return 'wrong';
  end if;

  begin
    perform private.record_verified_phone(p_user_id, p_phone);
    return 'verified';
  exception when unique_violation then
    return 'taken';
  end;
end;
$$;

create function private.purge_phone_codes() returns void
language sql set search_path = '' as $$
  delete from private.phone_codes where sent_at < now() - interval '1 hour';
$$;

insert into private.jobs (name, every, function_name)
values ('purge-phone-codes', '1 hour', 'private.purge_phone_codes');
