-- What an organisation's owner does. Each change first locks the organisation, so that none can slip past a
-- transfer or a deactivation.

create function private.lock_own_organization(p_owner_id uuid, p_org_id uuid) returns public.organizations
language plpgsql set search_path = '' as $$
declare
  v_org public.organizations;
begin
  select * into v_org from public.organizations
  where id = p_org_id and owner_user_id = p_owner_id and deactivated_at is null
  for no key update;
  if not found then
    raise 'not_org_owner';
  end if;
  return v_org;
end;
$$;

-- The other person whom an owner names by their Zumi number. A number changes hands, so it must still be that of
-- `p_seen_id`, whose name the owner has read.
create function private.named_by_owner(p_owner_id uuid, p_zumi_number text, p_seen_id uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_account public.users;
begin
  select * into v_account from public.users where zumi_number = p_zumi_number;
  if not found then
    raise 'user_not_found';
  elsif v_account.user_id <> p_seen_id then
    raise 'number_changed_hands';
  elsif v_account.account_status = 'system' then
    raise 'system_account';
  elsif v_account.user_id = p_owner_id then
    raise 'target_is_owner';
  end if;
  perform private.refuse_if_blocked(p_owner_id, v_account.user_id);
  perform private.count_strangers(p_owner_id, array[v_account.user_id]);
  return v_account.user_id;
end;
$$;

create function private.name_and_number(p_user_id uuid) returns text
language sql stable set search_path = '' as $$
  select concat_ws(' · ', private.quoted_name(display_name), 'Zumi:' || zumi_number) from private.people where user_id = p_user_id;
$$;

create function private.add_org_member(
  p_owner_id uuid, p_org_id uuid, p_zumi_number text, p_seen_id uuid, p_permissions jsonb
) returns void
language plpgsql set search_path = '' as $$
declare
  v_org constant public.organizations := private.lock_own_organization(p_owner_id, p_org_id);
  v_member_id constant uuid := private.named_by_owner(p_owner_id, p_zumi_number, p_seen_id);
begin
  insert into public.organization_members (org_id, user_id, permissions)
  values (p_org_id, v_member_id, p_permissions) on conflict do nothing;
  if not found then
    raise 'already_member';
  -- Whoever keeps leaving is not told of it again and again.
  elsif private.count_call(format('org-member:%s:%s', p_org_id, v_member_id), '7 days') > 3 then
    raise 'RATE_LIMITED';
  end if;
  perform private.tell_as_my_ai(
    v_member_id,
    format('🏢 %s has added you to the organization “%s”. It stands on your profile, where you can also leave it.',
      private.name_and_number(p_owner_id), v_org.org_name),
    format('🏢 %s 把你加入了机构「%s」。你可以在个人主页查看，也可以随时退出。',
      private.name_and_number(p_owner_id), v_org.org_name)
  );
  perform private.audit(p_owner_id, 'org.member_add', 'organizations', p_org_id::text, null,
    jsonb_build_object('user_id', v_member_id, 'permissions', p_permissions));
end;
$$;

create function private.set_org_permissions(
  p_owner_id uuid, p_org_id uuid, p_member_id uuid, p_permissions jsonb, p_read jsonb
) returns void
language plpgsql set search_path = '' as $$
declare
  v_member public.organization_members;
begin
  perform private.lock_own_organization(p_owner_id, p_org_id);
  select * into v_member from public.organization_members where org_id = p_org_id and user_id = p_member_id;
  if not found then
    raise 'member_not_found';
  elsif p_read is not null and private.changed_since(v_member.permissions, p_read, p_permissions) then
    raise 'changed_meanwhile';
  end if;

  update public.organization_members set permissions = p_permissions where id = v_member.id;
  perform private.audit(p_owner_id, 'org.member_update_permissions', 'organizations', p_org_id::text,
    jsonb_build_object('user_id', p_member_id, 'permissions', v_member.permissions),
    jsonb_build_object('user_id', p_member_id, 'permissions', p_permissions));
end;
$$;

-- The owner removes anybody, and members themselves.
create function private.remove_org_member(p_user_id uuid, p_org_id uuid, p_member_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  v_permissions jsonb;
begin
  if p_user_id <> p_member_id then
    perform private.lock_own_organization(p_user_id, p_org_id);
  end if;
  delete from public.organization_members where org_id = p_org_id and user_id = p_member_id
  returning permissions into v_permissions;
  if not found then
    raise 'member_not_found';
  end if;
  perform private.audit(p_user_id, 'org.member_remove', 'organizations', p_org_id::text,
    jsonb_build_object('user_id', p_member_id, 'permissions', v_permissions), null);
end;
$$;

-- A name is typed as it is read, and a page draws two blanks, or a hard one, as one (`_shared/catalogues/asShown.ts`).
create function private.as_shown(p_text text) returns text
language sql immutable set search_path = '' as $$
  select btrim(regexp_replace(
    regexp_replace(
      normalize(p_text, nfkc), '[\u00AD\u061C\u180E\u200B-\u200F\u202A-\u202E\u2060-\u206F\uFEFF]', '', 'g'),
    '\s+', ' ', 'g'));
$$;

-- It takes effect at once, so whoever does not want the organisation deactivates it.
create function private.transfer_organization(
  p_owner_id uuid, p_org_id uuid, p_zumi_number text, p_seen_id uuid, p_confirmation text
) returns void
language plpgsql set search_path = '' as $$
declare
  v_org public.organizations := private.lock_own_organization(p_owner_id, p_org_id);
  v_heir_id uuid;
begin
  if private.as_shown(p_confirmation) is distinct from private.as_shown('CONFIRM:' || v_org.org_name) then
    raise 'confirmation_mismatch';
  end if;
  v_heir_id := private.named_by_owner(p_owner_id, p_zumi_number, p_seen_id);
  if not private.passed_strict_kyc(v_heir_id) then
    raise 'new_owner_not_verified';
  end if;

  begin
    update public.organizations set owner_user_id = v_heir_id where id = p_org_id;
  exception when unique_violation then
    raise 'new_owner_has_org';
  end;
  delete from public.organization_members
  where org_id = p_org_id
    and (user_id = v_heir_id or private.has_blocked(user_id, v_heir_id) or private.has_blocked(v_heir_id, user_id));
  perform private.audit(p_owner_id, 'org.transfer_owner', 'organizations', p_org_id::text,
    jsonb_build_object('owner_user_id', p_owner_id), jsonb_build_object('owner_user_id', v_heir_id));
  perform private.tell_as_my_ai(
    v_heir_id,
    format('🏢 %s has made you the owner of the organization “%s”. If you don''t want it, deactivate it: it stands on your profile.',
      private.name_and_number(p_owner_id), v_org.org_name),
    format('🏢 %s 已把机构「%s」转让给你，你现在是它的 owner。如果不想要，可以在个人主页进入该机构并注销。',
      private.name_and_number(p_owner_id), v_org.org_name)
  );
end;
$$;

create function private.deactivate_organization(p_owner_id uuid, p_org_id uuid, p_confirmation text) returns void
language plpgsql set search_path = '' as $$
declare
  v_org public.organizations := private.lock_own_organization(p_owner_id, p_org_id);
  v_members jsonb;
begin
  if private.as_shown(p_confirmation) is distinct from private.as_shown(v_org.org_name) then
    raise 'confirmation_mismatch';
  end if;

  update public.organizations set deactivated_at = now() where id = p_org_id;
  with removed as (delete from public.organization_members where org_id = p_org_id returning user_id, permissions)
  select coalesce(jsonb_agg(removed), '[]') into v_members from removed;
  perform private.audit(p_owner_id, 'org.deactivate', 'organizations', p_org_id::text,
    jsonb_build_object('members', v_members), jsonb_build_object('deactivated_at', now()));
end;
$$;

-- Whoever blocks an owner, or a member, is rid of them here too.
create function private.end_blocked_memberships() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform private.remove_org_member(new.blocker_user_id, org_id, member.user_id)
  from public.organization_members as member join public.organizations as org on org.id = org_id
  where (owner_user_id, member.user_id) in (
    (new.blocker_user_id, new.blocked_user_id), (new.blocked_user_id, new.blocker_user_id)
  );
  return null;
end;
$$;

create trigger end_blocked_memberships after insert on public.user_blocks
  for each row execute function private.end_blocked_memberships();

-- "Block" asks nothing, and may be pressed by mistake. An owner who takes it back within the hour finds the member as they
-- were. The sign-in service deletes accounts, with their blocks, under its own rights.
create function private.return_blocked_member() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_returned public.organization_members;
begin
  insert into public.organization_members (org_id, user_id, permissions)
  select org.id, member.user_id, before_value -> 'permissions'
  from public.admin_audit_logs as log
  join public.organizations as org on org.id::text = resource_id and deactivated_at is null
  -- One of them is gone by now when a block goes with an account.
  join public.users as owner on owner.user_id = owner_user_id and owner.user_id = old.blocker_user_id
  join public.users as member on member.user_id = old.blocked_user_id
  where log.user_id = owner.user_id and event = 'org.member_remove'
    -- In the block's own transaction.
    and log.created_at = old.created_at and before_value ->> 'user_id' = member.user_id::text
    and not private.has_blocked(member.user_id, owner.user_id)
  on conflict do nothing
  returning * into v_returned;
  if found then
    perform private.audit(old.blocker_user_id, 'org.member_add', 'organizations', v_returned.org_id::text, null,
      jsonb_build_object('user_id', v_returned.user_id, 'permissions', v_returned.permissions));
  end if;
  return null;
end;
$$;

create trigger return_blocked_member after delete on public.user_blocks
  for each row when (old.created_at > now() - interval '1 hour')
  execute function private.return_blocked_member();
