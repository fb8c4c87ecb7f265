-- Which kinds of file a bucket takes. Its list of types refuses what says that it is something else, and the job
-- "check-new-files" removes what only claims to be on it.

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
  -- When a run took this version of it up. One whose check failed waits behind the others.
  tried_at timestamptz
);

create index on private.unchecked_files (tried_at nulls first);

alter table private.unchecked_files enable row level security;

create function private.have_file_checked() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.unchecked_files values (new.id) on conflict (file_id) do update set tried_at = null;
  return null;
end;
$$;

create trigger have_file_checked after insert or update of version on storage.objects
  for each row when (new.owner_id is not null) execute function private.have_file_checked();

insert into private.jobs (name, every) values ('check-new-files', '1 minute');

-- What one user stores in a day, in all buckets. By the owner, since the storage service finishes an upload without a
-- caller. An upload that is refused leaves no file.
create function private.limit_files() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_megabytes constant integer := ceil(coalesce((new.metadata ->> 'size')::numeric, 0) / 1048576);
begin
  if not private.count_within(jsonb_build_object('files:' || new.owner_id, 1000), '1 day', 1)
    or not private.count_within(jsonb_build_object('file-megabytes:' || new.owner_id, 5000), '1 day', v_megabytes)
  then
    raise 'too_many_files';
  end if;
  return null;
end;
$$;

create trigger limit_files after insert or update of version on storage.objects
  for each row when (new.owner_id is not null) execute function private.limit_files();
