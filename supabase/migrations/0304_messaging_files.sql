-- Pictures and files sent in chats, and the materials of creation tasks. Whoever has an address reads it.

insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
values ('task-materials', 'task-materials', true, 50 * 1024 * 1024,
  -- A chat sends any file, but what is not on the list only to be downloaded.
  private.media_types() || '{application/pdf,text/plain,application/octet-stream}');

create policy "Users upload chat files under their own id" on storage.objects
  for insert to authenticated
  with check (bucket_id = 'task-materials' and (storage.foldername(name))[1] = (select auth.uid())::text);

create policy "Users list their own chat files" on storage.objects
  for select to authenticated
  using (bucket_id = 'task-materials' and (storage.foldername(name))[1] = (select auth.uid())::text);
