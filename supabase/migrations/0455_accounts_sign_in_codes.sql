-- The sign-in service counts wrong codes by network address alone, so whoever has many of those could guess six digits.
-- It therefore makes codes of ten, which are kept here, and people are sent six digits of our own.

create table private.sign_in_codes (
  -- An e-mail address or a phone number, as the sign-in service writes it. The service hands over a code before the
  -- account of a newcomer can be seen, so this is no reference.
  recipient text primary key,
  -- The service's code, which opens only with the six digits.
  sealed_code text not null,
  tries_left smallint not null default 5,
  sent_at timestamptz not null default now()
);

alter table private.sign_in_codes enable row level security;

-- For whom the codes that are sent to a recipient, and the tries at them, are counted.
create function private.codes_for(p_recipient text, p_address text) returns text
language sql stable set search_path = '' as $$
  select case when private.is_at_home(
    coalesce(private.account_at(p_recipient), (select id from auth.users where phone = p_recipient)), p_address
  ) then 'at-home' else 'anybody' end;
$$;

create function private.purge_sign_in_codes() returns void
language sql set search_path = '' as $$
  delete from private.sign_in_codes where sent_at < now() - interval '1 hour';
$$;

insert into private.jobs (name, every, function_name)
values ('purge-sign-in-codes', '1 hour', 'private.purge_sign_in_codes');
