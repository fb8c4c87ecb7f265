-- One picture that an image task has asked for, and the files that such tasks read and make.

create table public.image_projects (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  task_id uuid not null references public.chat_tasks on delete cascade,
  prompt text not null check (length(prompt) <= 4000),
  aspect_ratio text not null check (aspect_ratio in ('1:1', '16:9', '9:16', '4:3')),
  style text check (length(style) <= 32),
  language text not null default 'en' check (language in ('en', 'zh')),
  quality_priority text not null default 'balanced' check (quality_priority in ('quality', 'speed', 'balanced')),
  image_input_strength numeric check (image_input_strength between 0.3 and 0.9),
  status text not null default 'planning' check (status in ('planning', 'generating', 'done', 'failed')),

  -- Written by the backend.
  progress_percent integer not null default 0,
  image_url text,
  error_message text,
  created_at timestamptz not null default now()
);

create index on public.image_projects (user_id);
create index on public.image_projects (task_id);

alter table public.image_projects enable row level security;
call private.limit_inserts('public.image_projects', 100, '1 hour');

grant
  select,
  insert (user_id, task_id, prompt, aspect_ratio, style, language, quality_priority, image_input_strength, status)
on public.image_projects to authenticated;

create policy "Owners plan and follow the pictures of their tasks" on public.image_projects
  for all to authenticated using (user_id = (select auth.uid()))
  with check (user_id = (select auth.uid()) and status = 'planning' and task_id in (select id from public.chat_tasks));

-- "generated-images" has no policy: only the server writes it, and nobody lists it.
insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
values
  ('task-attachments', 'task-attachments', true, 20 * 1024 * 1024,
    private.picture_types() || private.office_types() || '{application/pdf,text/plain}'),
  ('generated-images', 'generated-images', true, 20 * 1024 * 1024, private.picture_types());

create policy "Users attach files under their own id" on storage.objects
  for insert to authenticated
  with check (bucket_id = 'task-attachments' and (storage.foldername(name))[1] = (select auth.uid())::text);
