-- What holds for every file that a user stores.

-- A file never changes: what people liked, were sent or have bought is what they saw. A trigger, because the storage
-- service finishes an upload past the row rules, also one that was begun when there was no such file yet.
create trigger keep_file before update of version, bucket_id, name on storage.objects
  for each row when (
    coalesce(old.owner_id, new.owner_id) is not null
    and (old.version, old.bucket_id, old.name) is distinct from (new.version, new.bucket_id, new.name)
  )
  execute function private.refuse_write('A stored file never changes');

-- An address to which anyone may upload would outlive the session that signed it. The app needs none.
create policy "Nobody signs an upload" on storage.objects as restrictive for insert to anon, authenticated
  with check (not storage.allow_only_operation('object.sign_upload_url'));

-- Which kinds of file a bucket takes. Its list of types refuses what says that it is something else, and the job
-- "check-new-files" removes what only claims to be on it.

-- The service compares a type with the list only up to its second slash, and browsers go by the last of several.
create trigger refuse_several_types before insert on storage.objects
  for each row when (
    new.owner_id is not null and new.metadata ->> 'mimetype' !~ '^[\w.+-]+/[\w.+-]+\s*(;[^,]*)?$'
  )
  execute function private.refuse_write('FILE_TYPE_REFUSED');

-- As in supabase/functions/_shared/catalogues/pictureTypes.ts.
create function private.picture_types() returns text[]
language sql immutable return string_to_array(
  'image/jpeg image/png image/webp image/gif image/avif image/heic image/heif image/bmp image/tiff', ' ');

create function private.media_types() returns text[]
language sql immutable return private.picture_types() || '{video/*,audio/*}';

create function private.office_types() returns text[]
language sql immutable return array[
  'application/msword', 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  'application/vnd.ms-excel', 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  'application/vnd.openxmlformats-officedocument.presentationml.presentation'
];

create table private.unchecked_files (
  file_id uuid primary key references storage.objects on delete cascade,
  -- When a run took it up. One whose check failed waits behind the others.
  tried_at timestamptz
);

create index on private.unchecked_files (tried_at nulls first);

alter table private.unchecked_files enable row level security;

create function private.have_file_checked() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.unchecked_files values (new.id);
  return null;
end;
$$;

create trigger have_file_checked after insert on storage.objects
  for each row when (new.owner_id is not null) execute function private.have_file_checked();

insert into private.jobs (name, every) values ('check-new-files', '1 minute');

-- The user in whose folder a file lies. A contestant's photos lie in a folder of the contestant's.
create function private.owner_of_file(p_bucket_id text, p_name text) returns text
language sql immutable return case
  when p_bucket_id <> 'contestants' then substring(p_name from '^(?:users/)?([0-9a-f]{8}-[0-9a-f-]{27})/')
end;

-- What one user stores in a day, in all buckets, or has stored by a server function. By the owner, since the storage
-- service finishes an upload without a caller. An upload that is refused leaves no file.
create function private.limit_files() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_owner constant text := coalesce(new.owner_id, private.owner_of_file(new.bucket_id, new.name));
  v_megabytes constant integer := ceil(coalesce((new.metadata ->> 'size')::numeric, 0) / 1048576);
begin
  if v_owner is not null and not (
    private.count_within(jsonb_build_object('files:' || v_owner, 1000), '1 day', 1)
    and private.count_within(jsonb_build_object('file-megabytes:' || v_owner, 5000), '1 day', v_megabytes)
  ) then
    -- The storage service passes on the message of no other state.
    raise insufficient_privilege using message = 'too_many_files';
  end if;
  return null;
end;
$$;

create trigger limit_files after insert on storage.objects
  for each row execute function private.limit_files();

-- Only its owner's rows keep a file (`1900_core_unused_files.sql`). So a row that belongs to a user through its parent says
-- whose it is, in a column `user_id`: `create trigger name_owner before insert on <table> for each row execute function
-- private.name_owner('public.<parent>', '<column with the parent's id>')`.
create function private.name_owner() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  execute format('select user_id from %s where id = $1', tg_argv[0])
  into new.user_id using (to_jsonb(new) ->> tg_argv[1])::uuid;
  return new;
end;
$$;
