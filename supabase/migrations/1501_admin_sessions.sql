-- Opens a session in the highest tier for which the user holds a grant, or says why not.
create function private.open_admin_session(
  p_user_id uuid, p_password text, out session_id uuid, out refusal text
)
language plpgsql set search_path = '' as $$
declare
  granted_tier text := (
    select tier from public.admin_roles
    where user_id = p_user_id and revoked_at is null
    order by tier = 'platform' desc
    limit 1
  );
begin
  refusal := case
    when granted_tier is null then 'not_admin'
    else private.refuse_secondary_password(p_user_id, p_password)
  end;
  if refusal is not null then return; end if;

  insert into public.admin_sessions (user_id, admin_tier, expires_at)
  values (p_user_id, granted_tier, now() + interval '30 minutes')
  returning id into session_id;
end;
$$;

-- Administrative power does not outlive a sign-out, on whichever device that was.
create function private.end_admin_sessions() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.admin_sessions set revoked_at = now()
  where user_id = old.user_id and revoked_at is null and expires_at > now();
  return null;
end;
$$;

create trigger end_admin_sessions after delete on auth.sessions
  for each row execute function private.end_admin_sessions();
