-- What a held account hides besides its chats: the mails, files, payments and meetings from before its recovery.

call private.hide_past_when_held('storage.objects');
call private.hide_past_when_held('public.kyc_documents', 'uploaded_at');
-- With the notes that people sent along with their money.
call private.hide_past_when_held('public.wallet_transfers');
call private.hide_past_when_held('public.quon_wallet_ledger');
call private.hide_past_when_held('public.usd_wallet_ledger');
call private.hide_past_when_held('public.ai_execution_wallet_ledger');

call private.hide_past_when_held('public.act_sessions');
call private.hide_past_when_held('public.act_invitations');
call private.hide_past_when_held('public.act_participants', 'joined_at');
call private.hide_past_when_held('public.act_knowledge_items');
call private.hide_past_when_held('public.act_subtitles');
call private.hide_past_when_held('public.act_qa_pool');

call private.hide_past_when_held('public.email_threads');
call private.hide_past_when_held('public.email_messages', 'received_at');
call private.hide_past_when_held('public.email_health_metrics', 'week_start');

call private.hide_past_when_held('public.conversations');
call private.hide_past_when_held('public.conversation_messages');

call private.hide_past_when_held('public.chat_tasks');
call private.hide_past_when_held('public.task_attachments');
call private.hide_past_when_held('public.async_tasks');
call private.hide_past_when_held('public.microfilm_projects');
call private.hide_past_when_held('public.image_projects');
call private.hide_past_when_held('public.ppt_projects');
call private.hide_past_when_held('public.my_ai_generated_assets');
call private.hide_past_when_held('public.express_memories');

-- Neither its past calls nor one that rings: it could not be answered. To the caller it rings unanswered.
create policy "A held account has no calls" on public.active_calls
  as restrictive for all to authenticated using ((select private.my_past_ends()) = '-infinity');
