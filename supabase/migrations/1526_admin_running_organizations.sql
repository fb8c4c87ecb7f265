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

-- The other person whom an owner names by their Zumi number.
create function private.named_by_owner(p_owner_id uuid, p_zumi_number text) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_account public.users;
begin
  select * into v_account from public.users where zumi_number = p_zumi_number;
  if not found then
    raise 'user_not_found';
  elsif v_account.account_status = 'system' then
    raise 'system_account';
  elsif v_account.user_id = p_owner_id then
    raise 'target_is_owner';
  end if;
  perform private.refuse_if_blocked(p_owner_id, v_account.user_id);
  return v_account.user_id;
end;
$$;

create function private.add_org_member(p_owner_id uuid, p_org_id uuid, p_zumi_number text, p_permissions jsonb)
returns void
language plpgsql set search_path = '' as $$
declare
  v_member_id uuid;
begin
  perform private.lock_own_organization(p_owner_id, p_org_id);
  v_member_id := private.named_by_owner(p_owner_id, p_zumi_number);
  perform private.count_strangers(p_owner_id, array[v_member_id]);

  insert into public.organization_members (org_id, user_id, permissions)
  values (p_org_id, v_member_id, p_permissions) on conflict do nothing;
  if not found then
    raise 'already_member';
  end if;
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

create function private.remove_org_member(p_owner_id uuid, p_org_id uuid, p_member_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  v_permissions jsonb;
begin
  perform private.lock_own_organization(p_owner_id, p_org_id);
  delete from public.organization_members where org_id = p_org_id and user_id = p_member_id
  returning permissions into v_permissions;
  if not found then
    raise 'member_not_found';
  end if;
  perform private.audit(p_owner_id, 'org.member_remove', 'organizations', p_org_id::text,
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

create function private.transfer_organization(p_owner_id uuid, p_org_id uuid, p_zumi_number text, p_confirmation text)
returns void
language plpgsql set search_path = '' as $$
declare
  v_org public.organizations := private.lock_own_organization(p_owner_id, p_org_id);
  v_heir_id uuid;
begin
  if private.as_shown(p_confirmation) is distinct from private.as_shown('CONFIRM:' || v_org.org_name) then
    raise 'confirmation_mismatch';
  end if;
  v_heir_id := private.named_by_owner(p_owner_id, p_zumi_number);
  if not private.passed_strict_kyc(v_heir_id) then
    raise 'new_owner_not_verified';
  end if;

  begin
    update public.organizations set owner_user_id = v_heir_id where id = p_org_id;
  exception when unique_violation then
    raise 'new_owner_has_org';
  end;
  delete from public.organization_members where org_id = p_org_id and user_id = v_heir_id;
  perform private.audit(p_owner_id, 'org.transfer_owner', 'organizations', p_org_id::text,
    jsonb_build_object('owner_user_id', p_owner_id), jsonb_build_object('owner_user_id', v_heir_id));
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
