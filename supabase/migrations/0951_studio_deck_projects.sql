-- A slide deck: the server plans its slides, and the owner's device draws the file.

create table public.ppt_projects (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  task_id uuid not null references public.chat_tasks on delete cascade,
  topic text not null check (length(topic) <= 500),
  audience text check (length(audience) <= 2000),
  target_slide_count integer not null check (target_slide_count between 3 and 30),
  template_key text not null check (template_key in ('business-clean', 'creative', 'dark-luxury', 'editorial-magazine')),
  status text not null default 'planning' check (status in ('planning', 'generating', 'assembling', 'done', 'failed')),
  progress_percent integer not null default 0 check (progress_percent between 0 and 100),
  final_pptx_url text check (length(final_pptx_url) <= 2000),
  error_message text check (length(error_message) <= 1000),
  brand jsonb,
  metadata jsonb not null default '{}' check (length(metadata::text) <= 8000),
  completed_at timestamptz,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);

create index on public.ppt_projects (user_id);
create index on public.ppt_projects (task_id);

create trigger touch_updated_at before update on public.ppt_projects
  for each row execute function private.touch_updated_at();

alter table public.ppt_projects enable row level security;
call private.limit_inserts('public.ppt_projects', 100, '1 hour');

grant
  select,
  insert (user_id, task_id, topic, audience, target_slide_count, template_key, status),
  update (status, progress_percent, final_pptx_url, error_message, metadata, completed_at, updated_at)
on public.ppt_projects to authenticated;

create policy "Owners follow their decks" on public.ppt_projects
  for select to authenticated using (user_id = (select auth.uid()));

create policy "Owners plan decks for their tasks" on public.ppt_projects
  for insert to authenticated
  with check (user_id = (select auth.uid()) and status = 'planning' and task_id in (select id from public.chat_tasks));

create policy "Owners finish their decks" on public.ppt_projects
  for update to authenticated using (user_id = (select auth.uid()));

-- No move leads back to the paid work. Several devices may draw one deck: it is done as soon as one of them succeeds,
-- and stays so whatever becomes of the others.
create function private.check_deck_move() returns trigger
language plpgsql set search_path = '' as $$
begin
  if (old.status, new.status) not in (
    ('assembling', 'done'), ('assembling', 'failed'), ('done', 'done'),
    ('failed', 'assembling'), ('failed', 'failed'), ('failed', 'done')
  ) then
    raise 'CONFLICT';
  end if;
  return new;
end;
$$;

create trigger check_move before update on public.ppt_projects
  for each row when (current_user = 'authenticated') execute function private.check_deck_move();

-- The file stands in the My AI chat, under the deck's id, for every device and for as long as the chat does. A deck
-- that is assembled again takes the place of the first. The form of the text is that of src/core/chat/conventions.ts.
create function private.post_deck() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into public.chat_messages (id, conversation_id, sender_id, content, metadata)
  select new.id, chat.id, new.user_id,
    format(E'📎 %s.pptx\n%s', left(regexp_replace(new.topic, '\s+', ' ', 'g'), 200), new.final_pptx_url),
    jsonb_build_object('source', 'ppt_task', 'task_id', new.task_id)
  from public.chat_tasks as task join public.chat_conversations as chat on chat.id = task.chat_id
  where task.id = new.task_id and chat.kind = 'my_ai' and chat.created_by = new.user_id
  on conflict (id) do update set content = excluded.content;
  return null;
end;
$$;

create trigger post_deck after update of final_pptx_url on public.ppt_projects
  for each row when (new.status = 'done' and new.final_pptx_url is distinct from old.final_pptx_url)
  execute function private.post_deck();

create table public.ppt_slides (
  id uuid primary key default gen_random_uuid(),
  project_id uuid not null references public.ppt_projects on delete cascade,
  slide_index integer not null check (slide_index >= 1),
  status text not null default 'pending' check (status in ('pending', 'generating', 'succeeded', 'failed')),
  slide_type text not null,
  title text not null,
  bullet_points text[] not null default '{}',
  narrative text not null default '',
  speaker_notes text not null default '',
  image_prompt text not null default '',
  image_url text,
  bg_image_url text,
  layout_hint text not null default '',
  layout_variant text,
  metadata jsonb not null default '{}',
  unique (project_id, slide_index)
);

alter table public.ppt_slides enable row level security;

grant select on public.ppt_slides to authenticated;

create policy "Owners read the slides of their decks" on public.ppt_slides
  for select to authenticated using (project_id in (select id from public.ppt_projects));
