-- The audience's questions, grouped when they are alike. Nobody learns who asked one.

create table public.act_qa_clusters (
  id uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.act_sessions on delete cascade,
  -- The same for questions that are alike.
  likeness text not null,
  representative_question text not null,
  is_public boolean not null default false,
  -- Both stay null: a promotion reaches the room by the change feed, and the host answers aloud.
  promoted_message_id uuid,
  ai_answer_text text,
  created_at timestamptz not null default now(),
  unique (session_id, likeness)
);

create table public.act_qa_pool (
  id uuid primary key default gen_random_uuid(),
  session_id uuid not null references public.act_sessions on delete cascade,
  cluster_id uuid not null references public.act_qa_clusters on delete cascade,
  asker_id uuid not null references public.users on delete cascade,
  question_text text not null,
  created_at timestamptz not null default now(),
  -- A cluster counts people, not presses.
  unique (cluster_id, asker_id)
);

create index on public.act_qa_pool (session_id, created_at desc);
create index on public.act_qa_pool (asker_id);

alter publication supabase_realtime add table public.act_qa_clusters;

alter table public.act_qa_clusters enable row level security;
alter table public.act_qa_pool enable row level security;

grant select on public.act_qa_clusters to authenticated;
grant select (id, session_id, cluster_id, question_text, created_at) on public.act_qa_pool to authenticated;

create policy "Those who lead read every cluster, other participants the promoted ones" on public.act_qa_clusters
  for select to authenticated
  using (
    session_id in (select session_id from private.my_sessions where leads)
    or is_public and session_id in (select session_id from private.my_sessions)
  );

create policy "A question is read by its asker, and with its cluster" on public.act_qa_pool
  for select to authenticated
  using (asker_id = (select auth.uid()) or exists (select from public.act_qa_clusters where id = cluster_id));

-- The computed column `act_qa_clusters.question_count`, of people. Stored, each further one would be told to the whole
-- class once the question is public.
create function public.question_count(public.act_qa_clusters) returns integer
language sql stable security definer set search_path = '' as $$
  select count(*)::integer from public.act_qa_pool where cluster_id = $1.id;
$$;

grant execute on function public.question_count(public.act_qa_clusters) to authenticated;

-- Gives the number of people who have asked the like.
create function private.ask_question(p_user_id uuid, p_session_id uuid, p_question text, p_likeness text)
returns integer
language plpgsql set search_path = '' as $$
declare
  session public.act_sessions := private.session_of(p_user_id, p_session_id, 'host', 'co_host', 'audience');
  cluster public.act_qa_clusters;
begin
  if session.status in ('ended', 'cancelled') then raise 'SESSION_NOT_AVAILABLE'; end if;

  insert into public.act_qa_clusters (session_id, likeness, representative_question)
  values (session.id, p_likeness, p_question) on conflict (session_id, likeness) do nothing;
  select * into cluster from public.act_qa_clusters where session_id = session.id and likeness = p_likeness;

  insert into public.act_qa_pool (session_id, cluster_id, asker_id, question_text)
  values (session.id, cluster.id, p_user_id, p_question) on conflict (cluster_id, asker_id) do nothing;
  return public.question_count(cluster);
end;
$$;

create function private.promote_question(p_user_id uuid, p_cluster_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.session_of(
    p_user_id, (select session_id from public.act_qa_clusters where id = p_cluster_id), 'host', 'co_host'
  );
  update public.act_qa_clusters set is_public = true where id = p_cluster_id and not is_public;
end;
$$;
