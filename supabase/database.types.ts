// Generated from the migrations by "npm run db:types". Do not edit.

export type Json =
  | string
  | number
  | boolean
  | null
  | { [key: string]: Json | undefined }
  | Json[]

export type Database = {
  // Allows to automatically instantiate createClient with right options
  // instead of createClient<Database, { PostgrestVersion: 'XX' }>(URL, KEY)
  __InternalSupabase: {
    PostgrestVersion: "12"
  }
  public: {
    Tables: {
      act_invitations: {
        Row: {
          created_at: string
          invitee_id: string
          session_id: string
        }
        Insert: {
          created_at?: string
          invitee_id: string
          session_id: string
        }
        Update: {
          created_at?: string
          invitee_id?: string
          session_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "act_invitations_invitee_id_fkey"
            columns: ["invitee_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "act_invitations_session_id_fkey"
            columns: ["session_id"]
            isOneToOne: false
            referencedRelation: "act_sessions"
            referencedColumns: ["id"]
          },
        ]
      }
      act_knowledge_bases: {
        Row: {
          created_at: string
          id: string
          owner_id: string
        }
        Insert: {
          created_at?: string
          id?: string
          owner_id: string
        }
        Update: {
          created_at?: string
          id?: string
          owner_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "act_knowledge_bases_owner_id_fkey"
            columns: ["owner_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      act_knowledge_items: {
        Row: {
          content_text: string
          created_at: string
          id: string
          knowledge_base_id: string
          position: number
          source: string
          tags: NonNullable<Json>
        }
        Insert: {
          content_text: string
          created_at?: string
          id?: string
          knowledge_base_id: string
          position: number
          source: string
          tags: NonNullable<Json>
        }
        Update: {
          content_text?: string
          created_at?: string
          id?: string
          knowledge_base_id?: string
          position?: number
          source?: string
          tags?: NonNullable<Json>
        }
        Relationships: [
          {
            foreignKeyName: "act_knowledge_items_knowledge_base_id_fkey"
            columns: ["knowledge_base_id"]
            isOneToOne: false
            referencedRelation: "act_knowledge_bases"
            referencedColumns: ["id"]
          },
        ]
      }
      act_participants: {
        Row: {
          joined_at: string
          role: Database["public"]["Enums"]["act_role"]
          session_id: string
          user_id: string
        }
        Insert: {
          joined_at?: string
          role?: Database["public"]["Enums"]["act_role"]
          session_id: string
          user_id: string
        }
        Update: {
          joined_at?: string
          role?: Database["public"]["Enums"]["act_role"]
          session_id?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "act_participants_session_id_fkey"
            columns: ["session_id"]
            isOneToOne: false
            referencedRelation: "act_sessions"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "act_participants_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      act_qa_clusters: {
        Row: {
          ai_answer_text: string | null
          created_at: string
          id: string
          is_public: boolean
          likeness: string
          promoted_message_id: string | null
          representative_question: string
          session_id: string
          question_count: number | null
        }
        Insert: {
          ai_answer_text?: string | null
          created_at?: string
          id?: string
          is_public?: boolean
          likeness: string
          promoted_message_id?: string | null
          representative_question: string
          session_id: string
        }
        Update: {
          ai_answer_text?: string | null
          created_at?: string
          id?: string
          is_public?: boolean
          likeness?: string
          promoted_message_id?: string | null
          representative_question?: string
          session_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "act_qa_clusters_session_id_fkey"
            columns: ["session_id"]
            isOneToOne: false
            referencedRelation: "act_sessions"
            referencedColumns: ["id"]
          },
        ]
      }
      act_qa_pool: {
        Row: {
          asker_id: string
          cluster_id: string
          created_at: string
          id: string
          question_text: string
          session_id: string
        }
        Insert: {
          asker_id: string
          cluster_id: string
          created_at?: string
          id?: string
          question_text: string
          session_id: string
        }
        Update: {
          asker_id?: string
          cluster_id?: string
          created_at?: string
          id?: string
          question_text?: string
          session_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "act_qa_pool_asker_id_fkey"
            columns: ["asker_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "act_qa_pool_cluster_id_fkey"
            columns: ["cluster_id"]
            isOneToOne: false
            referencedRelation: "act_qa_clusters"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "act_qa_pool_session_id_fkey"
            columns: ["session_id"]
            isOneToOne: false
            referencedRelation: "act_sessions"
            referencedColumns: ["id"]
          },
        ]
      }
      act_sessions: {
        Row: {
          created_at: string
          end_at: string | null
          host_id: string
          host_translation_funded: boolean
          host_zumi_number: string
          id: string
          knowledge_base_id: string | null
          max_audience: number
          meeting_number: string
          meeting_password: string
          scheduled_at: string
          scheduled_duration_min: number | null
          session_mode: string
          session_type: Database["public"]["Enums"]["act_session_type"]
          status: Database["public"]["Enums"]["act_session_status"]
          title: string
          translation_enabled: boolean
          vendor_audio_video: string
          vendor_room_id: string | null
          current_audience: number | null
        }
        Insert: {
          created_at?: string
          end_at?: string | null
          host_id: string
          host_translation_funded?: boolean
          host_zumi_number: string
          id?: string
          knowledge_base_id?: string | null
          max_audience?: number
          meeting_number: string
          meeting_password: string
          scheduled_at: string
          scheduled_duration_min?: number | null
          session_mode?: string
          session_type?: Database["public"]["Enums"]["act_session_type"]
          status?: Database["public"]["Enums"]["act_session_status"]
          title: string
          translation_enabled?: boolean
          vendor_audio_video?: string
          vendor_room_id?: string | null
        }
        Update: {
          created_at?: string
          end_at?: string | null
          host_id?: string
          host_translation_funded?: boolean
          host_zumi_number?: string
          id?: string
          knowledge_base_id?: string | null
          max_audience?: number
          meeting_number?: string
          meeting_password?: string
          scheduled_at?: string
          scheduled_duration_min?: number | null
          session_mode?: string
          session_type?: Database["public"]["Enums"]["act_session_type"]
          status?: Database["public"]["Enums"]["act_session_status"]
          title?: string
          translation_enabled?: boolean
          vendor_audio_video?: string
          vendor_room_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "act_sessions_host_id_fkey"
            columns: ["host_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "act_sessions_knowledge_base_id_fkey"
            columns: ["knowledge_base_id"]
            isOneToOne: false
            referencedRelation: "act_knowledge_bases"
            referencedColumns: ["id"]
          },
        ]
      }
      act_subtitles: {
        Row: {
          created_at: string
          id: string
          is_exhausted: boolean
          session_id: string
          source_lang: string
          source_text: string
          speaker_name: string | null
          speaker_uid: number | null
          speaker_zumi_number: string | null
          translations: NonNullable<Json>
          voices: Json | null
        }
        Insert: {
          created_at?: string
          id?: string
          is_exhausted?: boolean
          session_id: string
          source_lang: string
          source_text: string
          speaker_name?: string | null
          speaker_uid?: number | null
          speaker_zumi_number?: string | null
          translations?: NonNullable<Json>
          voices?: Json | null
        }
        Update: {
          created_at?: string
          id?: string
          is_exhausted?: boolean
          session_id?: string
          source_lang?: string
          source_text?: string
          speaker_name?: string | null
          speaker_uid?: number | null
          speaker_zumi_number?: string | null
          translations?: NonNullable<Json>
          voices?: Json | null
        }
        Relationships: [
          {
            foreignKeyName: "act_subtitles_session_id_fkey"
            columns: ["session_id"]
            isOneToOne: false
            referencedRelation: "act_sessions"
            referencedColumns: ["id"]
          },
        ]
      }
      active_calls: {
        Row: {
          answered_at: string | null
          answered_on: string | null
          call_mode: string
          call_type: string
          callee_id: string | null
          callee_lang_override: string | null
          callee_zumi_number: string
          caller_id: string
          caller_lang_override: string | null
          caller_zumi_number: string
          channel_name: string
          created_at: string
          ended_at: string | null
          id: string
          status: string
        }
        Insert: {
          answered_at?: string | null
          answered_on?: string | null
          call_mode: string
          call_type?: string
          callee_id?: string | null
          callee_lang_override?: string | null
          callee_zumi_number: string
          caller_id: string
          caller_lang_override?: string | null
          caller_zumi_number: string
          channel_name: string
          created_at?: string
          ended_at?: string | null
          id?: string
          status?: string
        }
        Update: {
          answered_at?: string | null
          answered_on?: string | null
          call_mode?: string
          call_type?: string
          callee_id?: string | null
          callee_lang_override?: string | null
          callee_zumi_number?: string
          caller_id?: string
          caller_lang_override?: string | null
          caller_zumi_number?: string
          channel_name?: string
          created_at?: string
          ended_at?: string | null
          id?: string
          status?: string
        }
        Relationships: [
          {
            foreignKeyName: "active_calls_callee_id_fkey"
            columns: ["callee_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "active_calls_caller_id_fkey"
            columns: ["caller_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      admin_audit_logs: {
        Row: {
          after_value: Json | null
          before_value: Json | null
          created_at: string
          event: string
          id: string
          reason: string | null
          resource_id: string | null
          resource_type: string | null
          success: boolean
          user_id: string | null
        }
        Insert: {
          after_value?: Json | null
          before_value?: Json | null
          created_at?: string
          event: string
          id?: string
          reason?: string | null
          resource_id?: string | null
          resource_type?: string | null
          success?: boolean
          user_id?: string | null
        }
        Update: {
          after_value?: Json | null
          before_value?: Json | null
          created_at?: string
          event?: string
          id?: string
          reason?: string | null
          resource_id?: string | null
          resource_type?: string | null
          success?: boolean
          user_id?: string | null
        }
        Relationships: []
      }
      admin_config: {
        Row: {
          category: string
          description_cn: string
          description_en: string
          key: string
          last_updated_at: string
          max_value: number
          min_value: number
          needs_dual_sig: boolean
          unit: string | null
          value_json: Json | null
          value_num: number | null
          value_text: string | null
          value_type: string
        }
        Insert: {
          category: string
          description_cn?: string
          description_en?: string
          key: string
          last_updated_at?: string
          max_value?: number
          min_value?: number
          needs_dual_sig?: boolean
          unit?: string | null
          value_json?: Json | null
          value_num?: number | null
          value_text?: string | null
          value_type: string
        }
        Update: {
          category?: string
          description_cn?: string
          description_en?: string
          key?: string
          last_updated_at?: string
          max_value?: number
          min_value?: number
          needs_dual_sig?: boolean
          unit?: string | null
          value_json?: Json | null
          value_num?: number | null
          value_text?: string | null
          value_type?: string
        }
        Relationships: []
      }
      admin_roles: {
        Row: {
          granted_at: string
          granted_by: string | null
          id: string
          notes: string | null
          revoked_at: string | null
          scope_id: string | null
          scope_module: Database["public"]["Enums"]["admin_module"] | null
          tier: string
          user_id: string
        }
        Insert: {
          granted_at?: string
          granted_by?: string | null
          id?: string
          notes?: string | null
          revoked_at?: string | null
          scope_id?: string | null
          scope_module?: Database["public"]["Enums"]["admin_module"] | null
          tier: string
          user_id: string
        }
        Update: {
          granted_at?: string
          granted_by?: string | null
          id?: string
          notes?: string | null
          revoked_at?: string | null
          scope_id?: string | null
          scope_module?: Database["public"]["Enums"]["admin_module"] | null
          tier?: string
          user_id?: string
        }
        Relationships: []
      }
      admin_secondary_passwords: {
        Row: {
          locked_until: string | null
          password_hash: string
          user_id: string
          wrong_tries: number
        }
        Insert: {
          locked_until?: string | null
          password_hash: string
          user_id: string
          wrong_tries?: number
        }
        Update: {
          locked_until?: string | null
          password_hash?: string
          user_id?: string
          wrong_tries?: number
        }
        Relationships: [
          {
            foreignKeyName: "admin_secondary_passwords_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      admin_sessions: {
        Row: {
          admin_tier: string
          created_at: string
          expires_at: string
          id: string
          revoked_at: string | null
          session_id: string
          user_id: string
        }
        Insert: {
          admin_tier: string
          created_at?: string
          expires_at: string
          id?: string
          revoked_at?: string | null
          session_id: string
          user_id: string
        }
        Update: {
          admin_tier?: string
          created_at?: string
          expires_at?: string
          id?: string
          revoked_at?: string | null
          session_id?: string
          user_id?: string
        }
        Relationships: []
      }
      ai_authorizations: {
        Row: {
          allowed_levels: string[]
          auto_halt: boolean
          circuit_stop_loss_pct: number | null
          created_at: string
          daily_cap_quon: number
          expires_at: string | null
          id: string
          monthly_cap_quon: number
          per_call_cap_quon: number
          revoked_at: string | null
          risk_level: string
          scope_actions: string[]
          scope_apps: string[]
          scope_assets: string[]
          user_id: string
        }
        Insert: {
          allowed_levels?: string[]
          auto_halt?: boolean
          circuit_stop_loss_pct?: number | null
          created_at?: string
          daily_cap_quon: number
          expires_at?: string | null
          id?: string
          monthly_cap_quon: number
          per_call_cap_quon: number
          revoked_at?: string | null
          risk_level?: string
          scope_actions?: string[]
          scope_apps?: string[]
          scope_assets?: string[]
          user_id: string
        }
        Update: {
          allowed_levels?: string[]
          auto_halt?: boolean
          circuit_stop_loss_pct?: number | null
          created_at?: string
          daily_cap_quon?: number
          expires_at?: string | null
          id?: string
          monthly_cap_quon?: number
          per_call_cap_quon?: number
          revoked_at?: string | null
          risk_level?: string
          scope_actions?: string[]
          scope_apps?: string[]
          scope_assets?: string[]
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "ai_authorizations_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      ai_avatars: {
        Row: {
          bio: string | null
          created_at: string
          id: string
          is_active: boolean
          owner_id: string
          owner_type: string
          personality: string | null
          voice_id: string | null
        }
        Insert: {
          bio?: string | null
          created_at?: string
          id?: string
          is_active?: boolean
          owner_id: string
          owner_type: string
          personality?: string | null
          voice_id?: string | null
        }
        Update: {
          bio?: string | null
          created_at?: string
          id?: string
          is_active?: boolean
          owner_id?: string
          owner_type?: string
          personality?: string | null
          voice_id?: string | null
        }
        Relationships: []
      }
      ai_contracts: {
        Row: {
          id: string
          payload_hash: string
          revoked_at: string | null
          signed_at: string
          user_id: string
          version: string
        }
        Insert: {
          id?: string
          payload_hash: string
          revoked_at?: string | null
          signed_at?: string
          user_id: string
          version: string
        }
        Update: {
          id?: string
          payload_hash?: string
          revoked_at?: string | null
          signed_at?: string
          user_id?: string
          version?: string
        }
        Relationships: [
          {
            foreignKeyName: "ai_contracts_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      ai_execution_wallet_ledger: {
        Row: {
          amount: number
          balance_after: number
          counterparty_from_scope: string | null
          counterparty_from_user_id: string | null
          counterparty_to_scope: string | null
          counterparty_to_user_id: string | null
          created_at: string
          direction: string
          id: string
          idempotency_key: string
          note: string | null
          posting_id: string
          ref_id: string | null
          ref_table: string | null
          type: string
          user_id: string
        }
        Insert: {
          amount: number
          balance_after: number
          counterparty_from_scope?: string | null
          counterparty_from_user_id?: string | null
          counterparty_to_scope?: string | null
          counterparty_to_user_id?: string | null
          created_at: string
          direction: string
          id: string
          idempotency_key: string
          note?: string | null
          posting_id: string
          ref_id?: string | null
          ref_table?: string | null
          type: string
          user_id: string
        }
        Update: {
          amount?: number
          balance_after?: number
          counterparty_from_scope?: string | null
          counterparty_from_user_id?: string | null
          counterparty_to_scope?: string | null
          counterparty_to_user_id?: string | null
          created_at?: string
          direction?: string
          id?: string
          idempotency_key?: string
          note?: string | null
          posting_id?: string
          ref_id?: string | null
          ref_table?: string | null
          type?: string
          user_id?: string
        }
        Relationships: []
      }
      ai_execution_wallets: {
        Row: {
          ai_id: string
          balance: number
          daily_used: number
          killed_at: string | null
          monthly_used: number
          paused: boolean
          paused_reason: string | null
          paused_until: string | null
          updated_at: string
          user_id: string
        }
        Insert: {
          ai_id: string
          balance: number
          daily_used?: number
          killed_at?: string | null
          monthly_used?: number
          paused?: boolean
          paused_reason?: string | null
          paused_until?: string | null
          updated_at?: string
          user_id: string
        }
        Update: {
          ai_id?: string
          balance?: number
          daily_used?: number
          killed_at?: string | null
          monthly_used?: number
          paused?: boolean
          paused_reason?: string | null
          paused_until?: string | null
          updated_at?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "ai_execution_wallets_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      ai_vendors: {
        Row: {
          active: boolean
          api_endpoint: string | null
          auto_downgrade_threshold_usd: number | null
          cost_amount_usd: number
          cost_unit: string
          fallback_vendor_key: string | null
          id: string
          notes: string | null
          platform_markup_percent: number
          retail_price_notes: string | null
          retail_price_others_max_usd: number | null
          retail_price_others_min_usd: number | null
          retail_price_self_usd: number | null
          vendor_key: string
          vendor_logo_url: string | null
          vendor_name: string
        }
        Insert: {
          active?: boolean
          api_endpoint?: string | null
          auto_downgrade_threshold_usd?: number | null
          cost_amount_usd?: number
          cost_unit?: string
          fallback_vendor_key?: string | null
          id?: string
          notes?: string | null
          platform_markup_percent?: number
          retail_price_notes?: string | null
          retail_price_others_max_usd?: number | null
          retail_price_others_min_usd?: number | null
          retail_price_self_usd?: number | null
          vendor_key: string
          vendor_logo_url?: string | null
          vendor_name: string
        }
        Update: {
          active?: boolean
          api_endpoint?: string | null
          auto_downgrade_threshold_usd?: number | null
          cost_amount_usd?: number
          cost_unit?: string
          fallback_vendor_key?: string | null
          id?: string
          notes?: string | null
          platform_markup_percent?: number
          retail_price_notes?: string | null
          retail_price_others_max_usd?: number | null
          retail_price_others_min_usd?: number | null
          retail_price_self_usd?: number | null
          vendor_key?: string
          vendor_logo_url?: string | null
          vendor_name?: string
        }
        Relationships: []
      }
      ai_wallet_charges: {
        Row: {
          amount: number
          authorization_id: string
          created_at: string
          id: string
          intent_code: string
          posting_id: string
          task_id: string | null
          task_status: string | null
          user_id: string
        }
        Insert: {
          amount: number
          authorization_id: string
          created_at?: string
          id: string
          intent_code: string
          posting_id: string
          task_id?: string | null
          task_status?: string | null
          user_id: string
        }
        Update: {
          amount?: number
          authorization_id?: string
          created_at?: string
          id?: string
          intent_code?: string
          posting_id?: string
          task_id?: string | null
          task_status?: string | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "ai_wallet_charges_authorization_id_fkey"
            columns: ["authorization_id"]
            isOneToOne: false
            referencedRelation: "ai_authorizations"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "ai_wallet_charges_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      anti_abuse_log: {
        Row: {
          action_taken: string
          created_at: string
          event_type: string
          id: string
          ip: string | null
          payload: NonNullable<Json>
          severity: number
          user_id: string | null
        }
        Insert: {
          action_taken: string
          created_at?: string
          event_type: string
          id?: string
          ip?: string | null
          payload?: NonNullable<Json>
          severity?: number
          user_id?: string | null
        }
        Update: {
          action_taken?: string
          created_at?: string
          event_type?: string
          id?: string
          ip?: string | null
          payload?: NonNullable<Json>
          severity?: number
          user_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "anti_abuse_log_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      app_config: {
        Row: {
          key: string
          value_en: string
          value_zh: string
        }
        Insert: {
          key: string
          value_en: string
          value_zh: string
        }
        Update: {
          key?: string
          value_en?: string
          value_zh?: string
        }
        Relationships: []
      }
      arena_config: {
        Row: {
          contest_banner_url: string | null
          contest_name: string | null
          contest_status: string
          contest_subtitle: string | null
          created_at: string
          end_date: string | null
          free_votes_per_day: number
          free_voting_enabled: boolean
          id: string
          invite_bonus: number | null
          is_active: boolean
          layer1_splits: Json | null
          location: string | null
          login_bonus: number | null
          lucky_draw_count: number
          lucky_draw_date: string | null
          lucky_draw_enabled: boolean
          lucky_max_tickets_per_user: number
          lucky_prize_amounts: NonNullable<Json>
          lucky_prize_pool_pct: number
          lucky_prizes: NonNullable<Json>
          lucky_ticket_price: number
          organizer_zumi_id: string | null
          owner_zumi_id: string | null
          price_lucky_vote: number | null
          price_normal_vote: number | null
          prize_pool: number | null
          season_name: string
          sponsor_zumi_id: string | null
          start_date: string | null
          unlimited_free_voting: boolean
          updated_at: string
          vote_currency: string
          voting_end_date: string | null
          wheel_cost: number
          wheel_enabled: boolean
          wheel_max_spins_per_day: number | null
          wheel_prizes: NonNullable<Json>
          wheel_slots: number | null
        }
        Insert: {
          contest_banner_url?: string | null
          contest_name?: string | null
          contest_status?: string
          contest_subtitle?: string | null
          created_at?: string
          end_date?: string | null
          free_votes_per_day?: number
          free_voting_enabled?: boolean
          id?: string
          invite_bonus?: number | null
          is_active?: boolean
          layer1_splits?: Json | null
          location?: string | null
          login_bonus?: number | null
          lucky_draw_count?: number
          lucky_draw_date?: string | null
          lucky_draw_enabled?: boolean
          lucky_max_tickets_per_user?: number
          lucky_prize_amounts?: NonNullable<Json>
          lucky_prize_pool_pct?: number
          lucky_prizes?: NonNullable<Json>
          lucky_ticket_price?: number
          organizer_zumi_id?: string | null
          owner_zumi_id?: string | null
          price_lucky_vote?: number | null
          price_normal_vote?: number | null
          prize_pool?: number | null
          season_name?: string
          sponsor_zumi_id?: string | null
          start_date?: string | null
          unlimited_free_voting?: boolean
          updated_at?: string
          vote_currency?: string
          voting_end_date?: string | null
          wheel_cost?: number
          wheel_enabled?: boolean
          wheel_max_spins_per_day?: number | null
          wheel_prizes?: NonNullable<Json>
          wheel_slots?: number | null
        }
        Update: {
          contest_banner_url?: string | null
          contest_name?: string | null
          contest_status?: string
          contest_subtitle?: string | null
          created_at?: string
          end_date?: string | null
          free_votes_per_day?: number
          free_voting_enabled?: boolean
          id?: string
          invite_bonus?: number | null
          is_active?: boolean
          layer1_splits?: Json | null
          location?: string | null
          login_bonus?: number | null
          lucky_draw_count?: number
          lucky_draw_date?: string | null
          lucky_draw_enabled?: boolean
          lucky_max_tickets_per_user?: number
          lucky_prize_amounts?: NonNullable<Json>
          lucky_prize_pool_pct?: number
          lucky_prizes?: NonNullable<Json>
          lucky_ticket_price?: number
          organizer_zumi_id?: string | null
          owner_zumi_id?: string | null
          price_lucky_vote?: number | null
          price_normal_vote?: number | null
          prize_pool?: number | null
          season_name?: string
          sponsor_zumi_id?: string | null
          start_date?: string | null
          unlimited_free_voting?: boolean
          updated_at?: string
          vote_currency?: string
          voting_end_date?: string | null
          wheel_cost?: number
          wheel_enabled?: boolean
          wheel_max_spins_per_day?: number | null
          wheel_prizes?: NonNullable<Json>
          wheel_slots?: number | null
        }
        Relationships: []
      }
      async_tasks: {
        Row: {
          ack_message_id: string | null
          conversation_id: string
          created_at: string
          ended_at: string | null
          estimated_duration_sec: number | null
          id: string
          request_payload: NonNullable<Json>
          started_at: string | null
          status: string
          task_type: string
          user_id: string
        }
        Insert: {
          ack_message_id?: string | null
          conversation_id: string
          created_at?: string
          ended_at?: string | null
          estimated_duration_sec?: number | null
          id?: string
          request_payload: NonNullable<Json>
          started_at?: string | null
          status?: string
          task_type: string
          user_id: string
        }
        Update: {
          ack_message_id?: string | null
          conversation_id?: string
          created_at?: string
          ended_at?: string | null
          estimated_duration_sec?: number | null
          id?: string
          request_payload?: NonNullable<Json>
          started_at?: string | null
          status?: string
          task_type?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "async_tasks_ack_message_id_fkey"
            columns: ["ack_message_id"]
            isOneToOne: false
            referencedRelation: "chat_messages"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "async_tasks_ack_message_id_fkey"
            columns: ["ack_message_id"]
            isOneToOne: false
            referencedRelation: "external_contacts"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "async_tasks_conversation_id_fkey"
            columns: ["conversation_id"]
            isOneToOne: false
            referencedRelation: "chat_conversations"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "async_tasks_conversation_id_fkey"
            columns: ["conversation_id"]
            isOneToOne: false
            referencedRelation: "chat_list"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "async_tasks_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      business_revenue_splits: {
        Row: {
          active: boolean
          business_key: string
          description: string | null
          ecosystem_ratio: number
          paid_keys: string[]
          split_config: NonNullable<Json>
          updated_at: string
        }
        Insert: {
          active?: boolean
          business_key: string
          description?: string | null
          ecosystem_ratio: number
          paid_keys?: string[]
          split_config?: NonNullable<Json>
          updated_at?: string
        }
        Update: {
          active?: boolean
          business_key?: string
          description?: string | null
          ecosystem_ratio?: number
          paid_keys?: string[]
          split_config?: NonNullable<Json>
          updated_at?: string
        }
        Relationships: []
      }
      business_settlements: {
        Row: {
          admin_user_id: string | null
          amount_currency: number | null
          amount_quon: number
          created_at: string
          currency: string
          exchange_rate: number | null
          id: string
          note: string | null
          payment_method: string
          payment_reference: string | null
          posting_id: string
          recipient_role: string
          recipient_user_id: string
        }
        Insert: {
          admin_user_id?: string | null
          amount_currency?: number | null
          amount_quon: number
          created_at?: string
          currency: string
          exchange_rate?: number | null
          id: string
          note?: string | null
          payment_method: string
          payment_reference?: string | null
          posting_id: string
          recipient_role: string
          recipient_user_id: string
        }
        Update: {
          admin_user_id?: string | null
          amount_currency?: number | null
          amount_quon?: number
          created_at?: string
          currency?: string
          exchange_rate?: number | null
          id?: string
          note?: string | null
          payment_method?: string
          payment_reference?: string | null
          posting_id?: string
          recipient_role?: string
          recipient_user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "business_settlements_recipient_user_id_fkey"
            columns: ["recipient_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      chat_conversations: {
        Row: {
          avatar_url: string | null
          created_at: string
          created_by: string | null
          description: string | null
          direct_pair: string[] | null
          id: string
          kind: string | null
          last_message_at: string | null
          last_message_by: string | null
          last_message_preview: string | null
          member_count: number
          title: string | null
          type: string
          shown_title: string | null
        }
        Insert: {
          avatar_url?: string | null
          created_at?: string
          created_by?: string | null
          description?: string | null
          direct_pair?: string[] | null
          id?: string
          kind?: string | null
          last_message_at?: string | null
          last_message_by?: string | null
          last_message_preview?: string | null
          member_count?: number
          title?: string | null
          type: string
        }
        Update: {
          avatar_url?: string | null
          created_at?: string
          created_by?: string | null
          description?: string | null
          direct_pair?: string[] | null
          id?: string
          kind?: string | null
          last_message_at?: string | null
          last_message_by?: string | null
          last_message_preview?: string | null
          member_count?: number
          title?: string | null
          type?: string
        }
        Relationships: [
          {
            foreignKeyName: "chat_conversations_created_by_fkey"
            columns: ["created_by"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      chat_members: {
        Row: {
          conversation_id: string
          id: string
          is_ai: boolean
          joined_at: string
          last_clear_at: string | null
          last_read_at: string | null
          role: string
          user_id: string
        }
        Insert: {
          conversation_id: string
          id?: string
          is_ai?: boolean
          joined_at?: string
          last_clear_at?: string | null
          last_read_at?: string | null
          role?: string
          user_id: string
        }
        Update: {
          conversation_id?: string
          id?: string
          is_ai?: boolean
          joined_at?: string
          last_clear_at?: string | null
          last_read_at?: string | null
          role?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "chat_members_conversation_id_fkey"
            columns: ["conversation_id"]
            isOneToOne: false
            referencedRelation: "chat_conversations"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "chat_members_conversation_id_fkey"
            columns: ["conversation_id"]
            isOneToOne: false
            referencedRelation: "chat_list"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "chat_members_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      chat_messages: {
        Row: {
          burn: boolean
          burn_at: string | null
          burn_ttl_seconds: number | null
          content: string | null
          content_type: string
          conversation_id: string
          created_at: string
          deleted_at: string | null
          id: string
          media_url: string | null
          metadata: Json | null
          sender_id: string
        }
        Insert: {
          burn?: boolean
          burn_at?: string | null
          burn_ttl_seconds?: number | null
          content?: string | null
          content_type?: string
          conversation_id: string
          created_at?: string
          deleted_at?: string | null
          id?: string
          media_url?: string | null
          metadata?: Json | null
          sender_id: string
        }
        Update: {
          burn?: boolean
          burn_at?: string | null
          burn_ttl_seconds?: number | null
          content?: string | null
          content_type?: string
          conversation_id?: string
          created_at?: string
          deleted_at?: string | null
          id?: string
          media_url?: string | null
          metadata?: Json | null
          sender_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "chat_messages_conversation_id_fkey"
            columns: ["conversation_id"]
            isOneToOne: false
            referencedRelation: "chat_conversations"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "chat_messages_conversation_id_fkey"
            columns: ["conversation_id"]
            isOneToOne: false
            referencedRelation: "chat_list"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "chat_messages_sender_id_fkey"
            columns: ["sender_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      chat_tasks: {
        Row: {
          chat_id: string
          completed_at: string | null
          created_at: string
          current_step: number
          draft_data: NonNullable<Json>
          expires_at: string | null
          id: string
          result_metadata: Json | null
          result_url: string | null
          status: string
          task_type: string
          total_steps: number
          updated_at: string
          user_id: string
        }
        Insert: {
          chat_id: string
          completed_at?: string | null
          created_at?: string
          current_step?: number
          draft_data?: NonNullable<Json>
          expires_at?: string | null
          id?: string
          result_metadata?: Json | null
          result_url?: string | null
          status?: string
          task_type: string
          total_steps?: number
          updated_at?: string
          user_id: string
        }
        Update: {
          chat_id?: string
          completed_at?: string | null
          created_at?: string
          current_step?: number
          draft_data?: NonNullable<Json>
          expires_at?: string | null
          id?: string
          result_metadata?: Json | null
          result_url?: string | null
          status?: string
          task_type?: string
          total_steps?: number
          updated_at?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "chat_tasks_chat_id_fkey"
            columns: ["chat_id"]
            isOneToOne: false
            referencedRelation: "chat_conversations"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "chat_tasks_chat_id_fkey"
            columns: ["chat_id"]
            isOneToOne: false
            referencedRelation: "chat_list"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "chat_tasks_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      compliance_keywords: {
        Row: {
          action: string
          category: string
          enabled: boolean
          id: string
          keyword: string
          region_scope: string
          severity: number
        }
        Insert: {
          action?: string
          category: string
          enabled?: boolean
          id?: string
          keyword: string
          region_scope?: string
          severity?: number
        }
        Update: {
          action?: string
          category?: string
          enabled?: boolean
          id?: string
          keyword?: string
          region_scope?: string
          severity?: number
        }
        Relationships: []
      }
      compliance_log: {
        Row: {
          action_taken: string
          category: string
          created_at: string
          direction: string
          entry_point: string
          id: string
          region: string | null
          severity: number
        }
        Insert: {
          action_taken: string
          category: string
          created_at?: string
          direction: string
          entry_point: string
          id?: string
          region?: string | null
          severity: number
        }
        Update: {
          action_taken?: string
          category?: string
          created_at?: string
          direction?: string
          entry_point?: string
          id?: string
          region?: string | null
          severity?: number
        }
        Relationships: []
      }
      compliance_responses: {
        Row: {
          category: string
          enabled: boolean
          id: string
          include_hotline: boolean
          language: string
          response_text: string
        }
        Insert: {
          category: string
          enabled?: boolean
          id?: string
          include_hotline?: boolean
          language: string
          response_text: string
        }
        Update: {
          category?: string
          enabled?: boolean
          id?: string
          include_hotline?: boolean
          language?: string
          response_text?: string
        }
        Relationships: []
      }
      contestants: {
        Row: {
          avatar_bio: string | null
          avatar_personality: string | null
          contest_id: string
          country_code: string
          created_at: string
          id: string
          name: string
          photo_url: string | null
          rank: number
          total_votes: number
          user_id: string | null
        }
        Insert: {
          avatar_bio?: string | null
          avatar_personality?: string | null
          contest_id: string
          country_code?: string
          created_at?: string
          id?: string
          name: string
          photo_url?: string | null
          rank?: number
          total_votes?: number
          user_id?: string | null
        }
        Update: {
          avatar_bio?: string | null
          avatar_personality?: string | null
          contest_id?: string
          country_code?: string
          created_at?: string
          id?: string
          name?: string
          photo_url?: string | null
          rank?: number
          total_votes?: number
          user_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "contestants_contest_id_fkey"
            columns: ["contest_id"]
            isOneToOne: false
            referencedRelation: "contests"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "contestants_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      contests: {
        Row: {
          cover_url: string | null
          created_at: string
          end_at: string | null
          id: string
          resumed_end_at: string | null
          start_at: string | null
          status: string
          title_cn: string
          title_en: string
        }
        Insert: {
          cover_url?: string | null
          created_at?: string
          end_at?: string | null
          id?: string
          resumed_end_at?: string | null
          start_at?: string | null
          status?: string
          title_cn: string
          title_en: string
        }
        Update: {
          cover_url?: string | null
          created_at?: string
          end_at?: string | null
          id?: string
          resumed_end_at?: string | null
          start_at?: string | null
          status?: string
          title_cn?: string
          title_en?: string
        }
        Relationships: []
      }
      conversation_messages: {
        Row: {
          audio_url: string | null
          content: string
          conversation_id: string
          created_at: string
          id: string
          role: string
          user_id: string
        }
        Insert: {
          audio_url?: string | null
          content: string
          conversation_id: string
          created_at?: string
          id?: string
          role: string
          user_id: string
        }
        Update: {
          audio_url?: string | null
          content?: string
          conversation_id?: string
          created_at?: string
          id?: string
          role?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "conversation_messages_conversation_id_fkey"
            columns: ["conversation_id"]
            isOneToOne: false
            referencedRelation: "conversations"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "conversation_messages_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      conversations: {
        Row: {
          color: string | null
          contestant_id: string | null
          created_at: string
          id: string
          last_message: string | null
          last_message_at: string
          peer_id: string | null
          title: string
          type: string
          unread_count: number
          user_id: string
        }
        Insert: {
          color?: string | null
          contestant_id?: string | null
          created_at?: string
          id?: string
          last_message?: string | null
          last_message_at?: string
          peer_id?: string | null
          title: string
          type: string
          unread_count?: number
          user_id: string
        }
        Update: {
          color?: string | null
          contestant_id?: string | null
          created_at?: string
          id?: string
          last_message?: string | null
          last_message_at?: string
          peer_id?: string | null
          title?: string
          type?: string
          unread_count?: number
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "conversations_peer_id_fkey"
            columns: ["peer_id"]
            isOneToOne: false
            referencedRelation: "user_profiles"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "conversations_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      country_division_owners: {
        Row: {
          active: boolean
          country_code: string
          created_at: string
          owner_user_id: string
          owner_zumi_number: string
        }
        Insert: {
          active?: boolean
          country_code: string
          created_at?: string
          owner_user_id: string
          owner_zumi_number: string
        }
        Update: {
          active?: boolean
          country_code?: string
          created_at?: string
          owner_user_id?: string
          owner_zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "country_division_owners_owner_user_id_owner_zumi_number_fkey"
            columns: ["owner_user_id", "owner_zumi_number"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id", "zumi_number"]
          },
        ]
      }
      creator_films: {
        Row: {
          asset_url: string | null
          buyer_id: string | null
          cover_url: string | null
          created_at: string
          creator_id: string
          description: string | null
          id: string
          metadata: NonNullable<Json>
          price_quon: number | null
          price_usd: number | null
          sold_at: string | null
          status: string
          title: string
          updated_at: string
        }
        Insert: {
          asset_url?: string | null
          buyer_id?: string | null
          cover_url?: string | null
          created_at?: string
          creator_id: string
          description?: string | null
          id?: string
          metadata?: NonNullable<Json>
          price_quon?: number | null
          price_usd?: number | null
          sold_at?: string | null
          status?: string
          title: string
          updated_at?: string
        }
        Update: {
          asset_url?: string | null
          buyer_id?: string | null
          cover_url?: string | null
          created_at?: string
          creator_id?: string
          description?: string | null
          id?: string
          metadata?: NonNullable<Json>
          price_quon?: number | null
          price_usd?: number | null
          sold_at?: string | null
          status?: string
          title?: string
          updated_at?: string
        }
        Relationships: [
          {
            foreignKeyName: "creator_films_buyer_id_fkey"
            columns: ["buyer_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "creator_films_creator_id_fkey"
            columns: ["creator_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      creator_images: {
        Row: {
          asset_url: string | null
          buyer_id: string | null
          cover_url: string | null
          created_at: string
          creator_id: string
          description: string | null
          id: string
          metadata: NonNullable<Json>
          price_quon: number | null
          price_usd: number | null
          sold_at: string | null
          status: string
          title: string
          updated_at: string
        }
        Insert: {
          asset_url?: string | null
          buyer_id?: string | null
          cover_url?: string | null
          created_at?: string
          creator_id: string
          description?: string | null
          id?: string
          metadata?: NonNullable<Json>
          price_quon?: number | null
          price_usd?: number | null
          sold_at?: string | null
          status?: string
          title: string
          updated_at?: string
        }
        Update: {
          asset_url?: string | null
          buyer_id?: string | null
          cover_url?: string | null
          created_at?: string
          creator_id?: string
          description?: string | null
          id?: string
          metadata?: NonNullable<Json>
          price_quon?: number | null
          price_usd?: number | null
          sold_at?: string | null
          status?: string
          title?: string
          updated_at?: string
        }
        Relationships: [
          {
            foreignKeyName: "creator_images_buyer_id_fkey"
            columns: ["buyer_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "creator_images_creator_id_fkey"
            columns: ["creator_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      creator_music: {
        Row: {
          asset_url: string | null
          buyer_id: string | null
          cover_url: string | null
          created_at: string
          creator_id: string
          description: string | null
          id: string
          metadata: NonNullable<Json>
          price_quon: number | null
          price_usd: number | null
          sold_at: string | null
          status: string
          title: string
          updated_at: string
        }
        Insert: {
          asset_url?: string | null
          buyer_id?: string | null
          cover_url?: string | null
          created_at?: string
          creator_id: string
          description?: string | null
          id?: string
          metadata?: NonNullable<Json>
          price_quon?: number | null
          price_usd?: number | null
          sold_at?: string | null
          status?: string
          title: string
          updated_at?: string
        }
        Update: {
          asset_url?: string | null
          buyer_id?: string | null
          cover_url?: string | null
          created_at?: string
          creator_id?: string
          description?: string | null
          id?: string
          metadata?: NonNullable<Json>
          price_quon?: number | null
          price_usd?: number | null
          sold_at?: string | null
          status?: string
          title?: string
          updated_at?: string
        }
        Relationships: [
          {
            foreignKeyName: "creator_music_buyer_id_fkey"
            columns: ["buyer_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "creator_music_creator_id_fkey"
            columns: ["creator_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      creator_novels: {
        Row: {
          asset_url: string | null
          buyer_id: string | null
          cover_url: string | null
          created_at: string
          creator_id: string
          description: string | null
          id: string
          metadata: NonNullable<Json>
          price_quon: number | null
          price_usd: number | null
          sold_at: string | null
          status: string
          title: string
          updated_at: string
        }
        Insert: {
          asset_url?: string | null
          buyer_id?: string | null
          cover_url?: string | null
          created_at?: string
          creator_id: string
          description?: string | null
          id?: string
          metadata?: NonNullable<Json>
          price_quon?: number | null
          price_usd?: number | null
          sold_at?: string | null
          status?: string
          title: string
          updated_at?: string
        }
        Update: {
          asset_url?: string | null
          buyer_id?: string | null
          cover_url?: string | null
          created_at?: string
          creator_id?: string
          description?: string | null
          id?: string
          metadata?: NonNullable<Json>
          price_quon?: number | null
          price_usd?: number | null
          sold_at?: string | null
          status?: string
          title?: string
          updated_at?: string
        }
        Relationships: [
          {
            foreignKeyName: "creator_novels_buyer_id_fkey"
            columns: ["buyer_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "creator_novels_creator_id_fkey"
            columns: ["creator_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      creator_patents: {
        Row: {
          asset_url: string | null
          buyer_id: string | null
          cover_url: string | null
          created_at: string
          creator_id: string
          description: string | null
          id: string
          metadata: NonNullable<Json>
          price_quon: number | null
          price_usd: number | null
          sold_at: string | null
          status: string
          title: string
          updated_at: string
        }
        Insert: {
          asset_url?: string | null
          buyer_id?: string | null
          cover_url?: string | null
          created_at?: string
          creator_id: string
          description?: string | null
          id?: string
          metadata?: NonNullable<Json>
          price_quon?: number | null
          price_usd?: number | null
          sold_at?: string | null
          status?: string
          title: string
          updated_at?: string
        }
        Update: {
          asset_url?: string | null
          buyer_id?: string | null
          cover_url?: string | null
          created_at?: string
          creator_id?: string
          description?: string | null
          id?: string
          metadata?: NonNullable<Json>
          price_quon?: number | null
          price_usd?: number | null
          sold_at?: string | null
          status?: string
          title?: string
          updated_at?: string
        }
        Relationships: [
          {
            foreignKeyName: "creator_patents_buyer_id_fkey"
            columns: ["buyer_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "creator_patents_creator_id_fkey"
            columns: ["creator_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      creator_videos: {
        Row: {
          asset_url: string | null
          buyer_id: string | null
          cover_url: string | null
          created_at: string
          creator_id: string
          description: string | null
          id: string
          metadata: NonNullable<Json>
          price_quon: number | null
          price_usd: number | null
          sold_at: string | null
          status: string
          title: string
          updated_at: string
        }
        Insert: {
          asset_url?: string | null
          buyer_id?: string | null
          cover_url?: string | null
          created_at?: string
          creator_id: string
          description?: string | null
          id?: string
          metadata?: NonNullable<Json>
          price_quon?: number | null
          price_usd?: number | null
          sold_at?: string | null
          status?: string
          title: string
          updated_at?: string
        }
        Update: {
          asset_url?: string | null
          buyer_id?: string | null
          cover_url?: string | null
          created_at?: string
          creator_id?: string
          description?: string | null
          id?: string
          metadata?: NonNullable<Json>
          price_quon?: number | null
          price_usd?: number | null
          sold_at?: string | null
          status?: string
          title?: string
          updated_at?: string
        }
        Relationships: [
          {
            foreignKeyName: "creator_videos_buyer_id_fkey"
            columns: ["buyer_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "creator_videos_creator_id_fkey"
            columns: ["creator_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      device_tokens: {
        Row: {
          last_seen_at: string
          platform: string
          session_id: string | null
          token: string
          user_id: string
        }
        Insert: {
          last_seen_at?: string
          platform: string
          session_id?: string | null
          token: string
          user_id: string
        }
        Update: {
          last_seen_at?: string
          platform?: string
          session_id?: string | null
          token?: string
          user_id?: string
        }
        Relationships: []
      }
      email_health_metrics: {
        Row: {
          ai_advice: string | null
          anxiety_score: number
          top_anxiety_senders: NonNullable<Json>
          total_processed: number
          total_received: number
          user_id: string
          week_start: string
        }
        Insert: {
          ai_advice?: string | null
          anxiety_score: number
          top_anxiety_senders?: NonNullable<Json>
          total_processed: number
          total_received: number
          user_id: string
          week_start: string
        }
        Update: {
          ai_advice?: string | null
          anxiety_score?: number
          top_anxiety_senders?: NonNullable<Json>
          total_processed?: number
          total_received?: number
          user_id?: string
          week_start?: string
        }
        Relationships: [
          {
            foreignKeyName: "email_health_metrics_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      email_messages: {
        Row: {
          from_addr: string
          gmail_message_id: string
          gmail_thread_id: string
          id: string
          is_outgoing: boolean
          is_unread: boolean
          received_at: string
          snippet: string | null
          subject: string | null
          thread_id: string
          to_addrs: string[]
          user_id: string
        }
        Insert: {
          from_addr: string
          gmail_message_id: string
          gmail_thread_id: string
          id?: string
          is_outgoing?: boolean
          is_unread?: boolean
          received_at?: string
          snippet?: string | null
          subject?: string | null
          thread_id: string
          to_addrs?: string[]
          user_id: string
        }
        Update: {
          from_addr?: string
          gmail_message_id?: string
          gmail_thread_id?: string
          id?: string
          is_outgoing?: boolean
          is_unread?: boolean
          received_at?: string
          snippet?: string | null
          subject?: string | null
          thread_id?: string
          to_addrs?: string[]
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "email_messages_thread_id_user_id_fkey"
            columns: ["thread_id", "user_id"]
            isOneToOne: false
            referencedRelation: "email_threads"
            referencedColumns: ["id", "user_id"]
          },
          {
            foreignKeyName: "email_messages_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      email_plans: {
        Row: {
          archive_years: number
          display_order: number
          features: NonNullable<Json>
          id: string
          is_active: boolean
          monthly_ai_calls_quota: number
          monthly_email_quota: number
          monthly_price_quon: number
          name_cn: string
          name_en: string
          tier: string
        }
        Insert: {
          archive_years: number
          display_order: number
          features?: NonNullable<Json>
          id?: string
          is_active?: boolean
          monthly_ai_calls_quota: number
          monthly_email_quota: number
          monthly_price_quon: number
          name_cn: string
          name_en: string
          tier: string
        }
        Update: {
          archive_years?: number
          display_order?: number
          features?: NonNullable<Json>
          id?: string
          is_active?: boolean
          monthly_ai_calls_quota?: number
          monthly_email_quota?: number
          monthly_price_quon?: number
          name_cn?: string
          name_en?: string
          tier?: string
        }
        Relationships: []
      }
      email_subscriptions: {
        Row: {
          created_at: string
          id: string
          plan_id: string
          status: string
          user_id: string
        }
        Insert: {
          created_at?: string
          id?: string
          plan_id: string
          status?: string
          user_id: string
        }
        Update: {
          created_at?: string
          id?: string
          plan_id?: string
          status?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "email_subscriptions_plan_id_fkey"
            columns: ["plan_id"]
            isOneToOne: false
            referencedRelation: "email_plans"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "email_subscriptions_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      email_threads: {
        Row: {
          ai_intent: string | null
          ai_priority: string | null
          ai_summary: string | null
          answered_by: string | null
          created_at: string
          gmail_thread_id: string
          head_id: string | null
          id: string
          last_message_at: string
          mailbox_id: string | null
          participants: string[]
          sender_role: string | null
          subject: string | null
          unread_count: number
          user_id: string
          zone: string | null
        }
        Insert: {
          ai_intent?: string | null
          ai_priority?: string | null
          ai_summary?: string | null
          answered_by?: string | null
          created_at?: string
          gmail_thread_id: string
          head_id?: string | null
          id?: string
          last_message_at?: string
          mailbox_id?: string | null
          participants?: string[]
          sender_role?: string | null
          subject?: string | null
          unread_count?: number
          user_id: string
          zone?: string | null
        }
        Update: {
          ai_intent?: string | null
          ai_priority?: string | null
          ai_summary?: string | null
          answered_by?: string | null
          created_at?: string
          gmail_thread_id?: string
          head_id?: string | null
          id?: string
          last_message_at?: string
          mailbox_id?: string | null
          participants?: string[]
          sender_role?: string | null
          subject?: string | null
          unread_count?: number
          user_id?: string
          zone?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "email_threads_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      email_work: {
        Row: {
          failures: number
          free_at: string
          is_news: boolean
          message_id: string
          stage: string
          tries: number
          turn: string
          user_id: string
        }
        Insert: {
          failures?: number
          free_at?: string
          is_news: boolean
          message_id: string
          stage?: string
          tries?: number
          turn: string
          user_id: string
        }
        Update: {
          failures?: number
          free_at?: string
          is_news?: boolean
          message_id?: string
          stage?: string
          tries?: number
          turn?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "email_work_message_id_fkey"
            columns: ["message_id"]
            isOneToOne: true
            referencedRelation: "email_messages"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "email_work_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      enterprise_business_modules: {
        Row: {
          created_at: string
          enterprise_id: string
          id: string
          module_type: string
          status: string
        }
        Insert: {
          created_at?: string
          enterprise_id: string
          id?: string
          module_type: string
          status?: string
        }
        Update: {
          created_at?: string
          enterprise_id?: string
          id?: string
          module_type?: string
          status?: string
        }
        Relationships: [
          {
            foreignKeyName: "enterprise_business_modules_enterprise_id_fkey"
            columns: ["enterprise_id"]
            isOneToOne: false
            referencedRelation: "user_profiles"
            referencedColumns: ["user_id"]
          },
        ]
      }
      express_memories: {
        Row: {
          answers: NonNullable<Json>
          created_at: string
          id: string
          intent: string
          stage: string
          user_id: string
        }
        Insert: {
          answers: NonNullable<Json>
          created_at?: string
          id?: string
          intent: string
          stage: string
          user_id: string
        }
        Update: {
          answers?: NonNullable<Json>
          created_at?: string
          id?: string
          intent?: string
          stage?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "express_memories_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      external_partners: {
        Row: {
          active: boolean
          business_keys: string[]
          contact_email: string | null
          contact_phone: string | null
          created_at: string
          id: string
          notes: string | null
          organization_id: string | null
          partner_display_name: string
          partner_type: string
          partner_user_id: string
          partner_zumi_number: string
          role: string
        }
        Insert: {
          active?: boolean
          business_keys?: string[]
          contact_email?: string | null
          contact_phone?: string | null
          created_at?: string
          id?: string
          notes?: string | null
          organization_id?: string | null
          partner_display_name: string
          partner_type: string
          partner_user_id: string
          partner_zumi_number: string
          role: string
        }
        Update: {
          active?: boolean
          business_keys?: string[]
          contact_email?: string | null
          contact_phone?: string | null
          created_at?: string
          id?: string
          notes?: string | null
          organization_id?: string | null
          partner_display_name?: string
          partner_type?: string
          partner_user_id?: string
          partner_zumi_number?: string
          role?: string
        }
        Relationships: [
          {
            foreignKeyName: "external_partners_organization_id_fkey"
            columns: ["organization_id"]
            isOneToOne: false
            referencedRelation: "organizations"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "external_partners_partner_user_id_fkey"
            columns: ["partner_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      friendships: {
        Row: {
          a_confirmed: boolean
          a_confirmed_at: string | null
          b_confirmed: boolean
          b_confirmed_at: string | null
          id: string
          is_active: boolean
          relation_source: string
          user_a_id: string
          user_b_id: string
        }
        Insert: {
          a_confirmed?: boolean
          a_confirmed_at?: string | null
          b_confirmed?: boolean
          b_confirmed_at?: string | null
          id?: string
          is_active?: boolean
          relation_source?: string
          user_a_id: string
          user_b_id: string
        }
        Update: {
          a_confirmed?: boolean
          a_confirmed_at?: string | null
          b_confirmed?: boolean
          b_confirmed_at?: string | null
          id?: string
          is_active?: boolean
          relation_source?: string
          user_a_id?: string
          user_b_id?: string
        }
        Relationships: []
      }
      image_projects: {
        Row: {
          aspect_ratio: string
          created_at: string
          error_message: string | null
          id: string
          image_input_strength: number | null
          image_url: string | null
          language: string
          progress_percent: number
          prompt: string
          quality_priority: string
          status: string
          style: string | null
          task_id: string
          user_id: string
        }
        Insert: {
          aspect_ratio: string
          created_at?: string
          error_message?: string | null
          id?: string
          image_input_strength?: number | null
          image_url?: string | null
          language?: string
          progress_percent?: number
          prompt: string
          quality_priority?: string
          status?: string
          style?: string | null
          task_id: string
          user_id: string
        }
        Update: {
          aspect_ratio?: string
          created_at?: string
          error_message?: string | null
          id?: string
          image_input_strength?: number | null
          image_url?: string | null
          language?: string
          progress_percent?: number
          prompt?: string
          quality_priority?: string
          status?: string
          style?: string | null
          task_id?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "image_projects_task_id_fkey"
            columns: ["task_id"]
            isOneToOne: false
            referencedRelation: "chat_tasks"
            referencedColumns: ["id"]
          },
        ]
      }
      institutional_kyc_applications: {
        Row: {
          created_at: string
          id: string
          notes: string | null
          reviewed_at: string | null
          reviewed_by: string | null
          status: string
          submitted_data: NonNullable<Json>
          user_id: string
        }
        Insert: {
          created_at?: string
          id?: string
          notes?: string | null
          reviewed_at?: string | null
          reviewed_by?: string | null
          status?: string
          submitted_data?: NonNullable<Json>
          user_id: string
        }
        Update: {
          created_at?: string
          id?: string
          notes?: string | null
          reviewed_at?: string | null
          reviewed_by?: string | null
          status?: string
          submitted_data?: NonNullable<Json>
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "institutional_kyc_applications_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      intent_registry: {
        Row: {
          app_id: string | null
          apps_hub_executable: boolean
          intent_code: string
          name_cn: string
          name_en: string
          required_kyc_level: number
          result_type: string | null
          risk_level: string
        }
        Insert: {
          app_id?: string | null
          apps_hub_executable?: boolean
          intent_code: string
          name_cn: string
          name_en: string
          required_kyc_level?: number
          result_type?: string | null
          risk_level?: string
        }
        Update: {
          app_id?: string | null
          apps_hub_executable?: boolean
          intent_code?: string
          name_cn?: string
          name_en?: string
          required_kyc_level?: number
          result_type?: string | null
          risk_level?: string
        }
        Relationships: []
      }
      kyc_documents: {
        Row: {
          doc_type: string
          id: string
          ocr_extracted: Json | null
          status: string
          storage_path: string
          uploaded_at: string
          user_id: string
        }
        Insert: {
          doc_type: string
          id?: string
          ocr_extracted?: Json | null
          status: string
          storage_path: string
          uploaded_at?: string
          user_id: string
        }
        Update: {
          doc_type?: string
          id?: string
          ocr_extracted?: Json | null
          status?: string
          storage_path?: string
          uploaded_at?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "kyc_documents_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      kyc_review_queue: {
        Row: {
          created_at: string
          document_id: string | null
          id: string
          reason: string
          resolved_at: string | null
          reviewer_id: string | null
          reviewer_notes: string | null
          status: string
          trigger_event: string
          user_id: string | null
        }
        Insert: {
          created_at?: string
          document_id?: string | null
          id?: string
          reason: string
          resolved_at?: string | null
          reviewer_id?: string | null
          reviewer_notes?: string | null
          status?: string
          trigger_event: string
          user_id?: string | null
        }
        Update: {
          created_at?: string
          document_id?: string | null
          id?: string
          reason?: string
          resolved_at?: string | null
          reviewer_id?: string | null
          reviewer_notes?: string | null
          status?: string
          trigger_event?: string
          user_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "kyc_review_queue_document_id_fkey"
            columns: ["document_id"]
            isOneToOne: true
            referencedRelation: "kyc_documents"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "kyc_review_queue_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      ledger_backfill_log: {
        Row: {
          amount: number
          currency: string
          direction: string
          dry_run: boolean
          id: string
          run_at: string
          source_id: string
          source_table: string
        }
        Insert: {
          amount: number
          currency: string
          direction: string
          dry_run?: boolean
          id?: string
          run_at?: string
          source_id: string
          source_table: string
        }
        Update: {
          amount?: number
          currency?: string
          direction?: string
          dry_run?: boolean
          id?: string
          run_at?: string
          source_id?: string
          source_table?: string
        }
        Relationships: []
      }
      ledger_reconciliation_log: {
        Row: {
          actual_credits_usd: number
          actual_debits_usd: number
          discrepancy_quon: number
          discrepancy_usd: number
          expected_credits_usd: number
          expected_debits_usd: number
          id: string
          run_at: string
          status: string
          triggered_by: string
          wallet_mismatch_count: number
          wallet_sample_size: number
        }
        Insert: {
          actual_credits_usd: number
          actual_debits_usd: number
          discrepancy_quon: number
          discrepancy_usd: number
          expected_credits_usd: number
          expected_debits_usd: number
          id?: string
          run_at?: string
          status: string
          triggered_by: string
          wallet_mismatch_count: number
          wallet_sample_size: number
        }
        Update: {
          actual_credits_usd?: number
          actual_debits_usd?: number
          discrepancy_quon?: number
          discrepancy_usd?: number
          expected_credits_usd?: number
          expected_debits_usd?: number
          id?: string
          run_at?: string
          status?: string
          triggered_by?: string
          wallet_mismatch_count?: number
          wallet_sample_size?: number
        }
        Relationships: []
      }
      legal_agreements: {
        Row: {
          agreement_key: string
          content: string
          created_at: string
          effective_date: string
          enabled: boolean
          id: string
          key_points: string[]
          language: string
          title: string
          version: string
        }
        Insert: {
          agreement_key: string
          content: string
          created_at?: string
          effective_date: string
          enabled?: boolean
          id?: string
          key_points?: string[]
          language: string
          title: string
          version: string
        }
        Update: {
          agreement_key?: string
          content?: string
          created_at?: string
          effective_date?: string
          enabled?: boolean
          id?: string
          key_points?: string[]
          language?: string
          title?: string
          version?: string
        }
        Relationships: []
      }
      live_comments: {
        Row: {
          author_avatar_url: string | null
          author_name: string | null
          content: string
          created_at: string
          id: string
          original_language: string | null
          room_id: string
          user_id: string
        }
        Insert: {
          author_avatar_url?: string | null
          author_name?: string | null
          content: string
          created_at?: string
          id?: string
          original_language?: string | null
          room_id: string
          user_id: string
        }
        Update: {
          author_avatar_url?: string | null
          author_name?: string | null
          content?: string
          created_at?: string
          id?: string
          original_language?: string | null
          room_id?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "live_comments_room_id_fkey"
            columns: ["room_id"]
            isOneToOne: false
            referencedRelation: "live_rooms"
            referencedColumns: ["id"]
          },
        ]
      }
      live_room_viewers: {
        Row: {
          last_seen_at: string
          room_id: string
          viewer_id: string
        }
        Insert: {
          last_seen_at?: string
          room_id: string
          viewer_id: string
        }
        Update: {
          last_seen_at?: string
          room_id?: string
          viewer_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "live_room_viewers_room_id_fkey"
            columns: ["room_id"]
            isOneToOne: false
            referencedRelation: "live_rooms"
            referencedColumns: ["id"]
          },
        ]
      }
      live_rooms: {
        Row: {
          agora_channel: string
          ended_at: string | null
          host_admitted_at: string
          host_language: string
          host_user_id: string
          id: string
          is_host_away: boolean
          peak_viewers: number
          recording_url: string | null
          started_at: string
          status: string
          title: string
          viewer_count: number
          host_share_total_quon: number | null
          tip_total_quon: number | null
        }
        Insert: {
          agora_channel: string
          ended_at?: string | null
          host_admitted_at?: string
          host_language?: string
          host_user_id: string
          id?: string
          is_host_away?: boolean
          peak_viewers?: number
          recording_url?: string | null
          started_at?: string
          status?: string
          title: string
          viewer_count?: number
        }
        Update: {
          agora_channel?: string
          ended_at?: string | null
          host_admitted_at?: string
          host_language?: string
          host_user_id?: string
          id?: string
          is_host_away?: boolean
          peak_viewers?: number
          recording_url?: string | null
          started_at?: string
          status?: string
          title?: string
          viewer_count?: number
        }
        Relationships: []
      }
      livestream_tips: {
        Row: {
          amount_quon: number
          created_at: string
          host_share_quon: number
          host_user_id: string
          id: string
          room_id: string
          room_share_quon: number
          room_total_quon: number
          tipper_name: string | null
          tipper_user_id: string
        }
        Insert: {
          amount_quon: number
          created_at?: string
          host_share_quon: number
          host_user_id: string
          id?: string
          room_id: string
          room_share_quon: number
          room_total_quon: number
          tipper_name?: string | null
          tipper_user_id: string
        }
        Update: {
          amount_quon?: number
          created_at?: string
          host_share_quon?: number
          host_user_id?: string
          id?: string
          room_id?: string
          room_share_quon?: number
          room_total_quon?: number
          tipper_name?: string | null
          tipper_user_id?: string
        }
        Relationships: []
      }
      lottery_entries: {
        Row: {
          candidate_id: string | null
          contest_id: string | null
          created_at: string
          event_id: string | null
          id: string
          payment_intent_id: string | null
          ticket_code: string | null
          ticket_number: number | null
          user_id: string | null
          vote_id: string | null
          voter_user_id: string | null
          status: string | null
        }
        Insert: {
          candidate_id?: string | null
          contest_id?: string | null
          created_at?: string
          event_id?: string | null
          id?: string
          payment_intent_id?: string | null
          ticket_code?: string | null
          ticket_number?: number | null
          user_id?: string | null
          vote_id?: string | null
          voter_user_id?: string | null
        }
        Update: {
          candidate_id?: string | null
          contest_id?: string | null
          created_at?: string
          event_id?: string | null
          id?: string
          payment_intent_id?: string | null
          ticket_code?: string | null
          ticket_number?: number | null
          user_id?: string | null
          vote_id?: string | null
          voter_user_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "lottery_entries_event_id_fkey"
            columns: ["event_id"]
            isOneToOne: false
            referencedRelation: "pageant_events"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "lottery_entries_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "lottery_entries_vote_id_fkey"
            columns: ["vote_id"]
            isOneToOne: false
            referencedRelation: "votes"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "lottery_entries_voter_user_id_fkey"
            columns: ["voter_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      lucky_draw_results: {
        Row: {
          contest_id: string
          draw_id: string
          drawn_at: string
          id: string
          prize_amount: number
          prize_rank: number
          season_id: string
          ticket_number: string
          winner_name: string
          winner_user_id: string | null
          winner_zumi_number: string
        }
        Insert: {
          contest_id: string
          draw_id: string
          drawn_at?: string
          id?: string
          prize_amount: number
          prize_rank: number
          season_id: string
          ticket_number: string
          winner_name?: string
          winner_user_id?: string | null
          winner_zumi_number?: string
        }
        Update: {
          contest_id?: string
          draw_id?: string
          drawn_at?: string
          id?: string
          prize_amount?: number
          prize_rank?: number
          season_id?: string
          ticket_number?: string
          winner_name?: string
          winner_user_id?: string | null
          winner_zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "lucky_draw_results_season_id_fkey"
            columns: ["season_id"]
            isOneToOne: false
            referencedRelation: "arena_config"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "lucky_draw_results_winner_user_id_fkey"
            columns: ["winner_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      mall_merchants: {
        Row: {
          business_name: string
          created_at: string
          creator_zumi_number: string | null
          enterprise_zumi_number: string | null
          id: string
          kyc_status: string
          merchant_type: string
          shop_avatar_url: string | null
          shop_bio: string | null
          shop_cover_url: string | null
          shop_name: string | null
          shop_zumi_number: string | null
          updated_at: string
          user_id: string
        }
        Insert: {
          business_name: string
          created_at?: string
          creator_zumi_number?: string | null
          enterprise_zumi_number?: string | null
          id?: string
          kyc_status?: string
          merchant_type: string
          shop_avatar_url?: string | null
          shop_bio?: string | null
          shop_cover_url?: string | null
          shop_name?: string | null
          shop_zumi_number?: string | null
          updated_at?: string
          user_id: string
        }
        Update: {
          business_name?: string
          created_at?: string
          creator_zumi_number?: string | null
          enterprise_zumi_number?: string | null
          id?: string
          kyc_status?: string
          merchant_type?: string
          shop_avatar_url?: string | null
          shop_bio?: string | null
          shop_cover_url?: string | null
          shop_name?: string | null
          shop_zumi_number?: string | null
          updated_at?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "mall_merchants_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      mall_order_items: {
        Row: {
          order_id: string
          product_id: string
          quantity: number
          subtotal_quon: number
          unit_price_quon: number
        }
        Insert: {
          order_id: string
          product_id: string
          quantity?: number
          subtotal_quon: number
          unit_price_quon: number
        }
        Update: {
          order_id?: string
          product_id?: string
          quantity?: number
          subtotal_quon?: number
          unit_price_quon?: number
        }
        Relationships: [
          {
            foreignKeyName: "mall_order_items_order_id_fkey"
            columns: ["order_id"]
            isOneToOne: true
            referencedRelation: "mall_orders"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "mall_order_items_product_id_fkey"
            columns: ["product_id"]
            isOneToOne: false
            referencedRelation: "mall_products"
            referencedColumns: ["id"]
          },
        ]
      }
      mall_orders: {
        Row: {
          buyer_country_code: string
          buyer_user_id: string
          created_at: string
          fulfillment_status: string
          id: string
          is_ios_iap: boolean
          merchant_id: string
          paid_at: string | null
          payment_status: string
          rpc_distribute_log_id: string | null
          seller_quon: number | null
          title: string | null
          total_quon: number
          recipient: string | null
        }
        Insert: {
          buyer_country_code?: string
          buyer_user_id: string
          created_at?: string
          fulfillment_status?: string
          id?: string
          is_ios_iap?: boolean
          merchant_id: string
          paid_at?: string | null
          payment_status?: string
          rpc_distribute_log_id?: string | null
          seller_quon?: number | null
          title?: string | null
          total_quon: number
        }
        Update: {
          buyer_country_code?: string
          buyer_user_id?: string
          created_at?: string
          fulfillment_status?: string
          id?: string
          is_ios_iap?: boolean
          merchant_id?: string
          paid_at?: string | null
          payment_status?: string
          rpc_distribute_log_id?: string | null
          seller_quon?: number | null
          title?: string | null
          total_quon?: number
        }
        Relationships: [
          {
            foreignKeyName: "mall_orders_buyer_user_id_fkey"
            columns: ["buyer_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "mall_orders_merchant_id_fkey"
            columns: ["merchant_id"]
            isOneToOne: false
            referencedRelation: "mall_merchants"
            referencedColumns: ["id"]
          },
        ]
      }
      mall_product_files: {
        Row: {
          file_url: string
          product_id: string
          user_id: string | null
        }
        Insert: {
          file_url: string
          product_id: string
          user_id?: string | null
        }
        Update: {
          file_url?: string
          product_id?: string
          user_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "mall_product_files_product_id_fkey"
            columns: ["product_id"]
            isOneToOne: true
            referencedRelation: "mall_products"
            referencedColumns: ["id"]
          },
        ]
      }
      mall_products: {
        Row: {
          bonus_points: number
          bonus_points_disclaimer: string | null
          certified_at: string | null
          cover_url: string | null
          created_at: string
          description: string | null
          digital_subtype: string | null
          id: string
          listed_via: string | null
          merchant_id: string
          my_ai_source_id: string | null
          origin_type: string | null
          price_quon: number
          product_type: string
          status: string
          title: string
          updated_at: string
          user_id: string | null
        }
        Insert: {
          bonus_points?: number
          bonus_points_disclaimer?: string | null
          certified_at?: string | null
          cover_url?: string | null
          created_at?: string
          description?: string | null
          digital_subtype?: string | null
          id?: string
          listed_via?: string | null
          merchant_id: string
          my_ai_source_id?: string | null
          origin_type?: string | null
          price_quon: number
          product_type: string
          status?: string
          title: string
          updated_at?: string
          user_id?: string | null
        }
        Update: {
          bonus_points?: number
          bonus_points_disclaimer?: string | null
          certified_at?: string | null
          cover_url?: string | null
          created_at?: string
          description?: string | null
          digital_subtype?: string | null
          id?: string
          listed_via?: string | null
          merchant_id?: string
          my_ai_source_id?: string | null
          origin_type?: string | null
          price_quon?: number
          product_type?: string
          status?: string
          title?: string
          updated_at?: string
          user_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "mall_products_merchant_id_fkey"
            columns: ["merchant_id"]
            isOneToOne: false
            referencedRelation: "mall_merchants"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "mall_products_my_ai_source_id_fkey"
            columns: ["my_ai_source_id"]
            isOneToOne: false
            referencedRelation: "my_ai_generated_assets"
            referencedColumns: ["id"]
          },
        ]
      }
      mall_shop_followers: {
        Row: {
          created_at: string
          follower_user_id: string
          id: string
          shop_merchant_id: string
        }
        Insert: {
          created_at?: string
          follower_user_id: string
          id?: string
          shop_merchant_id: string
        }
        Update: {
          created_at?: string
          follower_user_id?: string
          id?: string
          shop_merchant_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "mall_shop_followers_follower_user_id_fkey"
            columns: ["follower_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "mall_shop_followers_shop_merchant_id_fkey"
            columns: ["shop_merchant_id"]
            isOneToOne: false
            referencedRelation: "mall_merchants"
            referencedColumns: ["id"]
          },
        ]
      }
      microfilm_projects: {
        Row: {
          aspect_ratio: string
          created_at: string
          error_message: string | null
          final_video_url: string | null
          held_up_since: string | null
          id: string
          input_text: string
          input_type: string
          music_selection: Json | null
          next_try_at: string | null
          progress_percent: number
          status: string
          story_data: Json | null
          target_duration: number
          task_id: string
          user_id: string
        }
        Insert: {
          aspect_ratio: string
          created_at?: string
          error_message?: string | null
          final_video_url?: string | null
          held_up_since?: string | null
          id?: string
          input_text: string
          input_type: string
          music_selection?: Json | null
          next_try_at?: string | null
          progress_percent?: number
          status?: string
          story_data?: Json | null
          target_duration: number
          task_id: string
          user_id: string
        }
        Update: {
          aspect_ratio?: string
          created_at?: string
          error_message?: string | null
          final_video_url?: string | null
          held_up_since?: string | null
          id?: string
          input_text?: string
          input_type?: string
          music_selection?: Json | null
          next_try_at?: string | null
          progress_percent?: number
          status?: string
          story_data?: Json | null
          target_duration?: number
          task_id?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "microfilm_projects_task_id_fkey"
            columns: ["task_id"]
            isOneToOne: false
            referencedRelation: "chat_tasks"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "microfilm_projects_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      microfilm_shots: {
        Row: {
          id: string
          project_id: string
          shot_data: NonNullable<Json>
          shot_index: number
          spoilt_clips: number
          status: string
          video_url: string | null
        }
        Insert: {
          id?: string
          project_id: string
          shot_data: NonNullable<Json>
          shot_index: number
          spoilt_clips?: number
          status?: string
          video_url?: string | null
        }
        Update: {
          id?: string
          project_id?: string
          shot_data?: NonNullable<Json>
          shot_index?: number
          spoilt_clips?: number
          status?: string
          video_url?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "microfilm_shots_project_id_fkey"
            columns: ["project_id"]
            isOneToOne: false
            referencedRelation: "microfilm_projects"
            referencedColumns: ["id"]
          },
        ]
      }
      mobile_diagnostics: {
        Row: {
          app_version: string | null
          context: Json | null
          created_at: string
          event_type: string
          id: string
          message: string | null
          platform: string | null
          route: string | null
          severity: string
          stack: string | null
          user_agent: string | null
          user_id: string | null
        }
        Insert: {
          app_version?: string | null
          context?: Json | null
          created_at?: string
          event_type: string
          id?: string
          message?: string | null
          platform?: string | null
          route?: string | null
          severity?: string
          stack?: string | null
          user_agent?: string | null
          user_id?: string | null
        }
        Update: {
          app_version?: string | null
          context?: Json | null
          created_at?: string
          event_type?: string
          id?: string
          message?: string | null
          platform?: string | null
          route?: string | null
          severity?: string
          stack?: string | null
          user_agent?: string | null
          user_id?: string | null
        }
        Relationships: []
      }
      my_ai_avatars: {
        Row: {
          created_at: string
          full_url: string | null
          half_url: string | null
          head_url: string | null
          id: string
          is_active: boolean
          source: string
          template_id: string | null
          updated_at: string
          user_id: string
        }
        Insert: {
          created_at?: string
          full_url?: string | null
          half_url?: string | null
          head_url?: string | null
          id?: string
          is_active?: boolean
          source?: string
          template_id?: string | null
          updated_at?: string
          user_id: string
        }
        Update: {
          created_at?: string
          full_url?: string | null
          half_url?: string | null
          head_url?: string | null
          id?: string
          is_active?: boolean
          source?: string
          template_id?: string | null
          updated_at?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "my_ai_avatars_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      my_ai_generated_assets: {
        Row: {
          asset_data: NonNullable<Json>
          asset_type: string
          cover_url: string | null
          created_at: string
          id: string
          monetize_eligible: boolean
          source_message_id: string | null
          title: string | null
          user_id: string
        }
        Insert: {
          asset_data?: NonNullable<Json>
          asset_type: string
          cover_url?: string | null
          created_at?: string
          id?: string
          monetize_eligible?: boolean
          source_message_id?: string | null
          title?: string | null
          user_id: string
        }
        Update: {
          asset_data?: NonNullable<Json>
          asset_type?: string
          cover_url?: string | null
          created_at?: string
          id?: string
          monetize_eligible?: boolean
          source_message_id?: string | null
          title?: string | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "my_ai_generated_assets_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      number_auction_bids: {
        Row: {
          auction_id: string
          bid_amount_usd: number
          bidder_id: string
          bidder_label: string
          created_at: string
          deposit_usd: number
          id: string
          status: string
        }
        Insert: {
          auction_id: string
          bid_amount_usd: number
          bidder_id: string
          bidder_label: string
          created_at?: string
          deposit_usd: number
          id?: string
          status?: string
        }
        Update: {
          auction_id?: string
          bid_amount_usd?: number
          bidder_id?: string
          bidder_label?: string
          created_at?: string
          deposit_usd?: number
          id?: string
          status?: string
        }
        Relationships: [
          {
            foreignKeyName: "number_auction_bids_auction_id_fkey"
            columns: ["auction_id"]
            isOneToOne: false
            referencedRelation: "number_auctions"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "number_auction_bids_bidder_id_fkey"
            columns: ["bidder_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      number_auctions: {
        Row: {
          bid_count: number
          created_at: string
          current_price_usd: number
          deposit_required_usd: number
          ends_at: string
          id: string
          initiated_by: string
          last_bid: Json | null
          min_increment_usd: number
          notes: string | null
          starting_price_usd: number
          starts_at: string
          status: string
          tier_level: number
          zumi_number: string
          my_bidder_label: string | null
        }
        Insert: {
          bid_count?: number
          created_at?: string
          current_price_usd: number
          deposit_required_usd?: number
          ends_at: string
          id?: string
          initiated_by?: string
          last_bid?: Json | null
          min_increment_usd?: number
          notes?: string | null
          starting_price_usd: number
          starts_at?: string
          status?: string
          tier_level: number
          zumi_number: string
        }
        Update: {
          bid_count?: number
          created_at?: string
          current_price_usd?: number
          deposit_required_usd?: number
          ends_at?: string
          id?: string
          initiated_by?: string
          last_bid?: Json | null
          min_increment_usd?: number
          notes?: string | null
          starting_price_usd?: number
          starts_at?: string
          status?: string
          tier_level?: number
          zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "number_auctions_tier_level_fkey"
            columns: ["tier_level"]
            isOneToOne: false
            referencedRelation: "number_tiers"
            referencedColumns: ["tier_level"]
          },
          {
            foreignKeyName: "number_auctions_zumi_number_fkey"
            columns: ["zumi_number"]
            isOneToOne: false
            referencedRelation: "number_marketplace"
            referencedColumns: ["zumi_number"]
          },
        ]
      }
      number_heirs: {
        Row: {
          created_at: string
          heir_id: string
          holder_id: string
          trigger_mode: string
          zumi_number: string
        }
        Insert: {
          created_at?: string
          heir_id: string
          holder_id: string
          trigger_mode: string
          zumi_number: string
        }
        Update: {
          created_at?: string
          heir_id?: string
          holder_id?: string
          trigger_mode?: string
          zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "number_heirs_heir_id_fkey"
            columns: ["heir_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "number_heirs_holder_id_fkey"
            columns: ["holder_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "number_heirs_zumi_number_fkey"
            columns: ["zumi_number"]
            isOneToOne: true
            referencedRelation: "number_marketplace"
            referencedColumns: ["zumi_number"]
          },
        ]
      }
      number_holding_fees: {
        Row: {
          billing_year: number
          due_at: string
          fee_usd: number
          id: string
          paid_at: string | null
          status: string
          user_id: string
          zumi_number: string
        }
        Insert: {
          billing_year: number
          due_at: string
          fee_usd: number
          id?: string
          paid_at?: string | null
          status?: string
          user_id: string
          zumi_number: string
        }
        Update: {
          billing_year?: number
          due_at?: string
          fee_usd?: number
          id?: string
          paid_at?: string | null
          status?: string
          user_id?: string
          zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "number_holding_fees_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "number_holding_fees_zumi_number_fkey"
            columns: ["zumi_number"]
            isOneToOne: false
            referencedRelation: "number_marketplace"
            referencedColumns: ["zumi_number"]
          },
        ]
      }
      number_loans: {
        Row: {
          apr: number
          borrower_id: string
          created_at: string
          ended_at: string | null
          id: string
          loan_amount_usd: number
          valuation_usd: number
          zumi_number: string
        }
        Insert: {
          apr: number
          borrower_id: string
          created_at?: string
          ended_at?: string | null
          id?: string
          loan_amount_usd: number
          valuation_usd: number
          zumi_number: string
        }
        Update: {
          apr?: number
          borrower_id?: string
          created_at?: string
          ended_at?: string | null
          id?: string
          loan_amount_usd?: number
          valuation_usd?: number
          zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "number_loans_borrower_id_fkey"
            columns: ["borrower_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "number_loans_zumi_number_fkey"
            columns: ["zumi_number"]
            isOneToOne: false
            referencedRelation: "number_marketplace"
            referencedColumns: ["zumi_number"]
          },
        ]
      }
      number_marketplace: {
        Row: {
          created_at: string | null
          description: string | null
          holder_user_id: string | null
          holding_fee_frozen_at: string | null
          id: string
          is_reserved: boolean
          listed_at: string | null
          number_type: string | null
          pattern_tags: string[] | null
          premium_level: string | null
          price: number | null
          quarantine_until: string | null
          required_kyc_level: string | null
          sale_type: string | null
          seller_id: string
          status: string
          tier_level: number | null
          valuation_cache: Json | null
          zumi_number: string
          seller_number: string | null
        }
        Insert: {
          created_at?: string | null
          description?: string | null
          holder_user_id?: string | null
          holding_fee_frozen_at?: string | null
          id?: string
          is_reserved?: boolean
          listed_at?: string | null
          number_type?: string | null
          pattern_tags?: string[] | null
          premium_level?: string | null
          price?: number | null
          quarantine_until?: string | null
          required_kyc_level?: string | null
          sale_type?: string | null
          seller_id?: never
          status?: string
          tier_level?: number | null
          valuation_cache?: Json | null
          zumi_number: string
        }
        Update: {
          created_at?: string | null
          description?: string | null
          holder_user_id?: string | null
          holding_fee_frozen_at?: string | null
          id?: string
          is_reserved?: boolean
          listed_at?: string | null
          number_type?: string | null
          pattern_tags?: string[] | null
          premium_level?: string | null
          price?: number | null
          quarantine_until?: string | null
          required_kyc_level?: string | null
          sale_type?: string | null
          seller_id?: never
          status?: string
          tier_level?: number | null
          valuation_cache?: Json | null
          zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "number_marketplace_holder_user_id_fkey"
            columns: ["holder_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "number_marketplace_tier_level_fkey"
            columns: ["tier_level"]
            isOneToOne: false
            referencedRelation: "number_tiers"
            referencedColumns: ["tier_level"]
          },
        ]
      }
      number_ownership_history: {
        Row: {
          created_at: string
          from_user_id: string | null
          id: string
          price_usd: number | null
          to_user_id: string | null
          transaction_type: string
          zumi_number: string
        }
        Insert: {
          created_at?: string
          from_user_id?: string | null
          id?: string
          price_usd?: number | null
          to_user_id?: string | null
          transaction_type: string
          zumi_number: string
        }
        Update: {
          created_at?: string
          from_user_id?: string | null
          id?: string
          price_usd?: number | null
          to_user_id?: string | null
          transaction_type?: string
          zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "number_ownership_history_from_user_id_fkey"
            columns: ["from_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "number_ownership_history_to_user_id_fkey"
            columns: ["to_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "number_ownership_history_zumi_number_fkey"
            columns: ["zumi_number"]
            isOneToOne: false
            referencedRelation: "number_marketplace"
            referencedColumns: ["zumi_number"]
          },
        ]
      }
      number_purchase_requests: {
        Row: {
          created_at: string
          expires_at: string
          holder_id: string
          id: string
          message: string | null
          proposed_price_usd: number
          requester_id: string
          zumi_number: string
        }
        Insert: {
          created_at?: string
          expires_at?: string
          holder_id: string
          id?: string
          message?: string | null
          proposed_price_usd: number
          requester_id: string
          zumi_number: string
        }
        Update: {
          created_at?: string
          expires_at?: string
          holder_id?: string
          id?: string
          message?: string | null
          proposed_price_usd?: number
          requester_id?: string
          zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "number_purchase_requests_holder_id_fkey"
            columns: ["holder_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "number_purchase_requests_requester_id_fkey"
            columns: ["requester_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "number_purchase_requests_zumi_number_fkey"
            columns: ["zumi_number"]
            isOneToOne: false
            referencedRelation: "number_marketplace"
            referencedColumns: ["zumi_number"]
          },
        ]
      }
      number_reserved_pool: {
        Row: {
          created_at: string
          released_at: string | null
          score: number
          status: string
          tier_level: number
          zumi_number: string
        }
        Insert: {
          created_at?: string
          released_at?: string | null
          score: number
          status?: string
          tier_level: number
          zumi_number: string
        }
        Update: {
          created_at?: string
          released_at?: string | null
          score?: number
          status?: string
          tier_level?: number
          zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "number_reserved_pool_zumi_number_fkey"
            columns: ["zumi_number"]
            isOneToOne: true
            referencedRelation: "number_marketplace"
            referencedColumns: ["zumi_number"]
          },
        ]
      }
      number_subgrants: {
        Row: {
          created_at: string
          expires_at: string
          grantee_id: string
          holder_id: string
          scopes: string[]
          zumi_number: string
        }
        Insert: {
          created_at?: string
          expires_at: string
          grantee_id: string
          holder_id: string
          scopes: string[]
          zumi_number: string
        }
        Update: {
          created_at?: string
          expires_at?: string
          grantee_id?: string
          holder_id?: string
          scopes?: string[]
          zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "number_subgrants_grantee_id_fkey"
            columns: ["grantee_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "number_subgrants_holder_id_fkey"
            columns: ["holder_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "number_subgrants_zumi_number_fkey"
            columns: ["zumi_number"]
            isOneToOne: false
            referencedRelation: "number_marketplace"
            referencedColumns: ["zumi_number"]
          },
        ]
      }
      number_tiers: {
        Row: {
          auction_only: boolean
          base_price_usd: number
          name_cn: string
          name_en: string
          required_kyc_level: string
          supports_quon: boolean
          tier_level: number
        }
        Insert: {
          auction_only: boolean
          base_price_usd: number
          name_cn: string
          name_en: string
          required_kyc_level: string
          supports_quon?: boolean
          tier_level: number
        }
        Update: {
          auction_only?: boolean
          base_price_usd?: number
          name_cn?: string
          name_en?: string
          required_kyc_level?: string
          supports_quon?: boolean
          tier_level?: number
        }
        Relationships: []
      }
      organization_members: {
        Row: {
          added_at: string
          id: string
          org_id: string
          permissions: NonNullable<Json>
          user_id: string
        }
        Insert: {
          added_at?: string
          id?: string
          org_id: string
          permissions?: NonNullable<Json>
          user_id: string
        }
        Update: {
          added_at?: string
          id?: string
          org_id?: string
          permissions?: NonNullable<Json>
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "organization_members_org_id_fkey"
            columns: ["org_id"]
            isOneToOne: false
            referencedRelation: "organizations"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "organization_members_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      organizations: {
        Row: {
          country_code: string
          created_at: string
          deactivated_at: string | null
          id: string
          kyc_passed_at: string | null
          org_name: string
          owner_user_id: string
        }
        Insert: {
          country_code: string
          created_at?: string
          deactivated_at?: string | null
          id?: string
          kyc_passed_at?: string | null
          org_name: string
          owner_user_id: string
        }
        Update: {
          country_code?: string
          created_at?: string
          deactivated_at?: string | null
          id?: string
          kyc_passed_at?: string | null
          org_name?: string
          owner_user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "organizations_owner_user_id_fkey"
            columns: ["owner_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      pageant_contestants: {
        Row: {
          avatar_id: string | null
          bio: string | null
          contestant_number: number
          country_code: string
          created_at: string
          display_name: string
          engagement_votes: number
          event_id: string
          free_votes: number
          id: string
          knowledge_base_id: string | null
          lottery_votes: number
          package_votes: number
          paid_votes: number
          status: string
          total_engagement_points: number
          total_votes: number
          user_id: string
        }
        Insert: {
          avatar_id?: string | null
          bio?: string | null
          contestant_number: number
          country_code: string
          created_at?: string
          display_name: string
          engagement_votes?: number
          event_id: string
          free_votes?: number
          id?: string
          knowledge_base_id?: string | null
          lottery_votes?: number
          package_votes?: number
          paid_votes?: number
          status?: string
          total_engagement_points?: number
          total_votes?: never
          user_id: string
        }
        Update: {
          avatar_id?: string | null
          bio?: string | null
          contestant_number?: number
          country_code?: string
          created_at?: string
          display_name?: string
          engagement_votes?: number
          event_id?: string
          free_votes?: number
          id?: string
          knowledge_base_id?: string | null
          lottery_votes?: number
          package_votes?: number
          paid_votes?: number
          status?: string
          total_engagement_points?: number
          total_votes?: never
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "pageant_contestants_avatar_id_fkey"
            columns: ["avatar_id"]
            isOneToOne: false
            referencedRelation: "my_ai_avatars"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "pageant_contestants_event_id_fkey"
            columns: ["event_id"]
            isOneToOne: false
            referencedRelation: "pageant_events"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "pageant_contestants_knowledge_base_id_fkey"
            columns: ["knowledge_base_id"]
            isOneToOne: false
            referencedRelation: "act_knowledge_bases"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "pageant_contestants_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      pageant_events: {
        Row: {
          contest_type: string
          cover_url: string | null
          created_at: string
          description: string | null
          finals_at: string
          id: string
          name: string
          organizer_user_id: string | null
          organizer_zumi_number: string | null
          registration_ends_at: string | null
          registration_starts_at: string | null
          slug: string
          status: string
          theme_config: NonNullable<Json>
          voting_ends_at: string | null
          voting_modes: NonNullable<Json>
          voting_starts_at: string | null
        }
        Insert: {
          contest_type?: string
          cover_url?: string | null
          created_at?: string
          description?: string | null
          finals_at: string
          id?: string
          name: string
          organizer_user_id?: string | null
          organizer_zumi_number?: string | null
          registration_ends_at?: string | null
          registration_starts_at?: string | null
          slug: string
          status?: string
          theme_config?: NonNullable<Json>
          voting_ends_at?: string | null
          voting_modes?: NonNullable<Json>
          voting_starts_at?: string | null
        }
        Update: {
          contest_type?: string
          cover_url?: string | null
          created_at?: string
          description?: string | null
          finals_at?: string
          id?: string
          name?: string
          organizer_user_id?: string | null
          organizer_zumi_number?: string | null
          registration_ends_at?: string | null
          registration_starts_at?: string | null
          slug?: string
          status?: string
          theme_config?: NonNullable<Json>
          voting_ends_at?: string | null
          voting_modes?: NonNullable<Json>
          voting_starts_at?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "pageant_events_organizer_user_id_fkey"
            columns: ["organizer_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      pageant_quon_transactions: {
        Row: {
          contestant_id: string
          contestant_share_quon: number
          created_at: string
          id: string
          vote_id: string | null
        }
        Insert: {
          contestant_id: string
          contestant_share_quon: number
          created_at?: string
          id?: string
          vote_id?: string | null
        }
        Update: {
          contestant_id?: string
          contestant_share_quon?: number
          created_at?: string
          id?: string
          vote_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "pageant_quon_transactions_contestant_id_fkey"
            columns: ["contestant_id"]
            isOneToOne: false
            referencedRelation: "contestant_total_votes"
            referencedColumns: ["contestant_id"]
          },
          {
            foreignKeyName: "pageant_quon_transactions_contestant_id_fkey"
            columns: ["contestant_id"]
            isOneToOne: false
            referencedRelation: "pageant_contestants"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "pageant_quon_transactions_vote_id_fkey"
            columns: ["vote_id"]
            isOneToOne: true
            referencedRelation: "votes"
            referencedColumns: ["id"]
          },
        ]
      }
      payment_orders: {
        Row: {
          created_at: string
          expires_at: string
          fiat_amount: number
          fiat_currency: string
          for_number: string | null
          held_quon: number
          id: string
          paid_at: string | null
          payment_id: string | null
          posting_id: string | null
          quon_amount: number
          refund_amount: number | null
          refunded_at: string | null
          session_id: string | null
          status: string
          user_id: string
        }
        Insert: {
          created_at?: string
          expires_at: string
          fiat_amount: number
          fiat_currency: string
          for_number?: string | null
          held_quon?: number
          id?: string
          paid_at?: string | null
          payment_id?: string | null
          posting_id?: string | null
          quon_amount: number
          refund_amount?: number | null
          refunded_at?: string | null
          session_id?: string | null
          status?: string
          user_id: string
        }
        Update: {
          created_at?: string
          expires_at?: string
          fiat_amount?: number
          fiat_currency?: string
          for_number?: string | null
          held_quon?: number
          id?: string
          paid_at?: string | null
          payment_id?: string | null
          posting_id?: string | null
          quon_amount?: number
          refund_amount?: number | null
          refunded_at?: string | null
          session_id?: string | null
          status?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "payment_orders_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      platform_announcements: {
        Row: {
          body: string
          created_at: string
          ends_at: string | null
          id: string
          severity: string
          starts_at: string | null
          status: string
          target_filter: NonNullable<Json>
          title: string
        }
        Insert: {
          body?: string
          created_at?: string
          ends_at?: string | null
          id?: string
          severity?: string
          starts_at?: string | null
          status?: string
          target_filter?: NonNullable<Json>
          title: string
        }
        Update: {
          body?: string
          created_at?: string
          ends_at?: string | null
          id?: string
          severity?: string
          starts_at?: string | null
          status?: string
          target_filter?: NonNullable<Json>
          title?: string
        }
        Relationships: []
      }
      points_accounts: {
        Row: {
          activated_points: number
          frozen_points: number
          total_points: number
          user_id: string
        }
        Insert: {
          activated_points?: number
          frozen_points?: number
          total_points?: number
          user_id: string
        }
        Update: {
          activated_points?: number
          frozen_points?: number
          total_points?: number
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "points_accounts_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      points_ledger: {
        Row: {
          balance_after: number
          change_amount: number
          change_type: string
          created_at: string
          id: string
          note: string | null
          user_id: string
        }
        Insert: {
          balance_after: number
          change_amount: number
          change_type: string
          created_at?: string
          id?: string
          note?: string | null
          user_id: string
        }
        Update: {
          balance_after?: number
          change_amount?: number
          change_type?: string
          created_at?: string
          id?: string
          note?: string | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "points_ledger_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      post_comments: {
        Row: {
          content: string
          created_at: string
          id: string
          post_id: string
          user_id: string
          avatar_url: string | null
          display_name: string | null
        }
        Insert: {
          content: string
          created_at?: string
          id?: string
          post_id: string
          user_id: string
        }
        Update: {
          content?: string
          created_at?: string
          id?: string
          post_id?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "post_comments_post_id_fkey"
            columns: ["post_id"]
            isOneToOne: false
            referencedRelation: "posts"
            referencedColumns: ["id"]
          },
        ]
      }
      post_likes: {
        Row: {
          post_id: string
          user_id: string
        }
        Insert: {
          post_id: string
          user_id: string
        }
        Update: {
          post_id?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "post_likes_post_id_fkey"
            columns: ["post_id"]
            isOneToOne: false
            referencedRelation: "posts"
            referencedColumns: ["id"]
          },
        ]
      }
      post_view_subscriptions: {
        Row: {
          active: boolean
          expires_at: string | null
          frequency: string
          id: string
          known_views: number
          next_digest_at: string | null
          post_id: string
          started_at: string
          user_id: string
          window_code: string
        }
        Insert: {
          active?: boolean
          expires_at?: string | null
          frequency?: string
          id?: string
          known_views?: number
          next_digest_at?: string | null
          post_id: string
          started_at?: string
          user_id: string
          window_code?: string
        }
        Update: {
          active?: boolean
          expires_at?: string | null
          frequency?: string
          id?: string
          known_views?: number
          next_digest_at?: string | null
          post_id?: string
          started_at?: string
          user_id?: string
          window_code?: string
        }
        Relationships: [
          {
            foreignKeyName: "post_view_subscriptions_post_id_fkey"
            columns: ["post_id"]
            isOneToOne: false
            referencedRelation: "posts"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "post_view_subscriptions_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      posts: {
        Row: {
          comment_count: number
          created_at: string
          description: string | null
          id: string
          like_count: number
          media_url: string | null
          metadata: Json | null
          original_language: string | null
          share_count: number
          thumbnail_url: string | null
          title: string | null
          type: string
          user_id: string
          view_count: number
          avatar_url: string | null
          display_name: string | null
        }
        Insert: {
          comment_count?: number
          created_at?: string
          description?: string | null
          id?: string
          like_count?: number
          media_url?: string | null
          metadata?: Json | null
          original_language?: string | null
          share_count?: number
          thumbnail_url?: string | null
          title?: string | null
          type: string
          user_id: string
          view_count?: number
        }
        Update: {
          comment_count?: number
          created_at?: string
          description?: string | null
          id?: string
          like_count?: number
          media_url?: string | null
          metadata?: Json | null
          original_language?: string | null
          share_count?: number
          thumbnail_url?: string | null
          title?: string | null
          type?: string
          user_id?: string
          view_count?: number
        }
        Relationships: []
      }
      ppt_projects: {
        Row: {
          audience: string | null
          brand: Json | null
          completed_at: string | null
          created_at: string
          error_message: string | null
          final_pptx_url: string | null
          id: string
          metadata: NonNullable<Json>
          progress_percent: number
          status: string
          target_slide_count: number
          task_id: string
          template_key: string
          topic: string
          updated_at: string
          user_id: string
        }
        Insert: {
          audience?: string | null
          brand?: Json | null
          completed_at?: string | null
          created_at?: string
          error_message?: string | null
          final_pptx_url?: string | null
          id?: string
          metadata?: NonNullable<Json>
          progress_percent?: number
          status?: string
          target_slide_count: number
          task_id: string
          template_key: string
          topic: string
          updated_at?: string
          user_id: string
        }
        Update: {
          audience?: string | null
          brand?: Json | null
          completed_at?: string | null
          created_at?: string
          error_message?: string | null
          final_pptx_url?: string | null
          id?: string
          metadata?: NonNullable<Json>
          progress_percent?: number
          status?: string
          target_slide_count?: number
          task_id?: string
          template_key?: string
          topic?: string
          updated_at?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "ppt_projects_task_id_fkey"
            columns: ["task_id"]
            isOneToOne: false
            referencedRelation: "chat_tasks"
            referencedColumns: ["id"]
          },
        ]
      }
      ppt_slides: {
        Row: {
          bg_image_url: string | null
          bullet_points: string[]
          id: string
          image_prompt: string
          image_url: string | null
          layout_hint: string
          layout_variant: string | null
          metadata: NonNullable<Json>
          narrative: string
          project_id: string
          slide_index: number
          slide_type: string
          speaker_notes: string
          status: string
          title: string
        }
        Insert: {
          bg_image_url?: string | null
          bullet_points?: string[]
          id?: string
          image_prompt?: string
          image_url?: string | null
          layout_hint?: string
          layout_variant?: string | null
          metadata?: NonNullable<Json>
          narrative?: string
          project_id: string
          slide_index: number
          slide_type: string
          speaker_notes?: string
          status?: string
          title: string
        }
        Update: {
          bg_image_url?: string | null
          bullet_points?: string[]
          id?: string
          image_prompt?: string
          image_url?: string | null
          layout_hint?: string
          layout_variant?: string | null
          metadata?: NonNullable<Json>
          narrative?: string
          project_id?: string
          slide_index?: number
          slide_type?: string
          speaker_notes?: string
          status?: string
          title?: string
        }
        Relationships: [
          {
            foreignKeyName: "ppt_slides_project_id_fkey"
            columns: ["project_id"]
            isOneToOne: false
            referencedRelation: "ppt_projects"
            referencedColumns: ["id"]
          },
        ]
      }
      publish_drafts: {
        Row: {
          channel: string
          content_type: string
          content_url: string
          created_at: string
          description: string | null
          id: string
          metadata: Json | null
          post_id: string | null
          review_status: string
          thumbnail_url: string | null
          title: string | null
          user_id: string
        }
        Insert: {
          channel: string
          content_type: string
          content_url: string
          created_at?: string
          description?: string | null
          id?: string
          metadata?: Json | null
          post_id?: string | null
          review_status?: string
          thumbnail_url?: string | null
          title?: string | null
          user_id: string
        }
        Update: {
          channel?: string
          content_type?: string
          content_url?: string
          created_at?: string
          description?: string | null
          id?: string
          metadata?: Json | null
          post_id?: string | null
          review_status?: string
          thumbnail_url?: string | null
          title?: string | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "publish_drafts_post_id_fkey"
            columns: ["post_id"]
            isOneToOne: false
            referencedRelation: "posts"
            referencedColumns: ["id"]
          },
        ]
      }
      publish_tracking: {
        Row: {
          current_node: string
          external_id: string
          failed_polls: number
          id: string
          metadata: Json | null
          next_poll_at: string | null
          platform: string
          polled_at: string | null
          post_id: string | null
          published_at: string
          status: string
          user_id: string
        }
        Insert: {
          current_node?: string
          external_id: string
          failed_polls?: number
          id?: string
          metadata?: Json | null
          next_poll_at?: string | null
          platform: string
          polled_at?: string | null
          post_id?: string | null
          published_at?: string
          status?: string
          user_id: string
        }
        Update: {
          current_node?: string
          external_id?: string
          failed_polls?: number
          id?: string
          metadata?: Json | null
          next_poll_at?: string | null
          platform?: string
          polled_at?: string | null
          post_id?: string | null
          published_at?: string
          status?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "publish_tracking_post_id_fkey"
            columns: ["post_id"]
            isOneToOne: false
            referencedRelation: "posts"
            referencedColumns: ["id"]
          },
        ]
      }
      quon_wallet_ledger: {
        Row: {
          amount: number
          balance_after: number
          counterparty_from_scope: string | null
          counterparty_from_user_id: string | null
          counterparty_to_scope: string | null
          counterparty_to_user_id: string | null
          created_at: string
          direction: string
          id: string
          idempotency_key: string
          note: string | null
          posting_id: string
          ref_id: string | null
          ref_table: string | null
          type: string
          user_id: string
        }
        Insert: {
          amount: number
          balance_after: number
          counterparty_from_scope?: string | null
          counterparty_from_user_id?: string | null
          counterparty_to_scope?: string | null
          counterparty_to_user_id?: string | null
          created_at: string
          direction: string
          id: string
          idempotency_key: string
          note?: string | null
          posting_id: string
          ref_id?: string | null
          ref_table?: string | null
          type: string
          user_id: string
        }
        Update: {
          amount?: number
          balance_after?: number
          counterparty_from_scope?: string | null
          counterparty_from_user_id?: string | null
          counterparty_to_scope?: string | null
          counterparty_to_user_id?: string | null
          created_at?: string
          direction?: string
          id?: string
          idempotency_key?: string
          note?: string | null
          posting_id?: string
          ref_id?: string | null
          ref_table?: string | null
          type?: string
          user_id?: string
        }
        Relationships: []
      }
      quon_wallets: {
        Row: {
          frozen_quon: number
          frozen_usd: number
          quon_balance: number
          status: string
          under_review: boolean
          updated_at: string
          usd_balance: number
          user_id: string
        }
        Insert: {
          frozen_quon?: number
          frozen_usd?: number
          quon_balance?: number
          status?: string
          under_review?: boolean
          updated_at?: string
          usd_balance?: number
          user_id: string
        }
        Update: {
          frozen_quon?: number
          frozen_usd?: number
          quon_balance?: number
          status?: string
          under_review?: boolean
          updated_at?: string
          usd_balance?: number
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "quon_wallets_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      referral_events: {
        Row: {
          attribution_method: string
          created_at: string
          id: string
          metadata: Json | null
          ref_user_id: string
          ref_zumi_number: string
          source_platform: string
          source_post_id: string | null
        }
        Insert: {
          attribution_method: string
          created_at?: string
          id?: string
          metadata?: Json | null
          ref_user_id: string
          ref_zumi_number: string
          source_platform: string
          source_post_id?: string | null
        }
        Update: {
          attribution_method?: string
          created_at?: string
          id?: string
          metadata?: Json | null
          ref_user_id?: string
          ref_zumi_number?: string
          source_platform?: string
          source_post_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "referral_events_source_post_id_fkey"
            columns: ["source_post_id"]
            isOneToOne: false
            referencedRelation: "posts"
            referencedColumns: ["id"]
          },
        ]
      }
      referral_relationships: {
        Row: {
          circle_level: number
          created_at: string
          id: string
          is_valid: boolean
          referred_id: string
          referrer_id: string
          reward_points: number
          status: string
        }
        Insert: {
          circle_level: number
          created_at?: string
          id?: string
          is_valid?: boolean
          referred_id: string
          referrer_id: string
          reward_points?: number
          status?: string
        }
        Update: {
          circle_level?: number
          created_at?: string
          id?: string
          is_valid?: boolean
          referred_id?: string
          referrer_id?: string
          reward_points?: number
          status?: string
        }
        Relationships: [
          {
            foreignKeyName: "referral_relationships_referred_id_fkey"
            columns: ["referred_id"]
            isOneToOne: false
            referencedRelation: "user_profiles"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "referral_relationships_referrer_id_fkey"
            columns: ["referrer_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      runtime_translations: {
        Row: {
          created_at: string
          source_lang: string
          source_text: string
          target_lang: string
          translated_text: string
        }
        Insert: {
          created_at?: string
          source_lang: string
          source_text: string
          target_lang: string
          translated_text: string
        }
        Update: {
          created_at?: string
          source_lang?: string
          source_text?: string
          target_lang?: string
          translated_text?: string
        }
        Relationships: []
      }
      spin_results: {
        Row: {
          created_at: string
          id: string
          prize_data: NonNullable<Json>
          prize_name: string
          season_id: string
          user_id: string
        }
        Insert: {
          created_at?: string
          id?: string
          prize_data: NonNullable<Json>
          prize_name: string
          season_id: string
          user_id: string
        }
        Update: {
          created_at?: string
          id?: string
          prize_data?: NonNullable<Json>
          prize_name?: string
          season_id?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "spin_results_season_id_fkey"
            columns: ["season_id"]
            isOneToOne: false
            referencedRelation: "arena_config"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "spin_results_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      task_attachments: {
        Row: {
          created_at: string
          file_type: string
          file_url: string
          id: string
          metadata: NonNullable<Json>
          order_index: number
          role: string
          task_id: string
          user_id: string | null
        }
        Insert: {
          created_at?: string
          file_type: string
          file_url: string
          id?: string
          metadata?: NonNullable<Json>
          order_index?: number
          role: string
          task_id: string
          user_id?: string | null
        }
        Update: {
          created_at?: string
          file_type?: string
          file_url?: string
          id?: string
          metadata?: NonNullable<Json>
          order_index?: number
          role?: string
          task_id?: string
          user_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "task_attachments_task_id_fkey"
            columns: ["task_id"]
            isOneToOne: false
            referencedRelation: "chat_tasks"
            referencedColumns: ["id"]
          },
        ]
      }
      treasury_pools: {
        Row: {
          code: string
          is_public: boolean
          name: string
          purpose: string
          user_id: string
          zumi_number: string
        }
        Insert: {
          code: string
          is_public?: boolean
          name: string
          purpose: string
          user_id: string
          zumi_number: string
        }
        Update: {
          code?: string
          is_public?: boolean
          name?: string
          purpose?: string
          user_id?: string
          zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "treasury_pools_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      ui_translations: {
        Row: {
          key: string
          language: string
          value: string
        }
        Insert: {
          key: string
          language: string
          value: string
        }
        Update: {
          key?: string
          language?: string
          value?: string
        }
        Relationships: []
      }
      usd_wallet_ledger: {
        Row: {
          amount: number
          balance_after: number
          counterparty_from_scope: string | null
          counterparty_from_user_id: string | null
          counterparty_to_scope: string | null
          counterparty_to_user_id: string | null
          created_at: string
          direction: string
          id: string
          idempotency_key: string
          note: string | null
          posting_id: string
          ref_id: string | null
          ref_table: string | null
          type: string
          user_id: string
        }
        Insert: {
          amount: number
          balance_after: number
          counterparty_from_scope?: string | null
          counterparty_from_user_id?: string | null
          counterparty_to_scope?: string | null
          counterparty_to_user_id?: string | null
          created_at: string
          direction: string
          id: string
          idempotency_key: string
          note?: string | null
          posting_id: string
          ref_id?: string | null
          ref_table?: string | null
          type: string
          user_id: string
        }
        Update: {
          amount?: number
          balance_after?: number
          counterparty_from_scope?: string | null
          counterparty_from_user_id?: string | null
          counterparty_to_scope?: string | null
          counterparty_to_user_id?: string | null
          created_at?: string
          direction?: string
          id?: string
          idempotency_key?: string
          note?: string | null
          posting_id?: string
          ref_id?: string | null
          ref_table?: string | null
          type?: string
          user_id?: string
        }
        Relationships: []
      }
      user_agreement_acceptances: {
        Row: {
          accepted_at: string
          agreement_key: string
          language: string
          user_id: string
          version: string
        }
        Insert: {
          accepted_at?: string
          agreement_key: string
          language: string
          user_id: string
          version: string
        }
        Update: {
          accepted_at?: string
          agreement_key?: string
          language?: string
          user_id?: string
          version?: string
        }
        Relationships: [
          {
            foreignKeyName: "user_agreement_acceptances_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      user_announcement_states: {
        Row: {
          announcement_id: string
          dismissed_at: string | null
          read_at: string | null
          user_id: string
        }
        Insert: {
          announcement_id: string
          dismissed_at?: string | null
          read_at?: string | null
          user_id: string
        }
        Update: {
          announcement_id?: string
          dismissed_at?: string | null
          read_at?: string | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "user_announcement_states_announcement_id_fkey"
            columns: ["announcement_id"]
            isOneToOne: false
            referencedRelation: "platform_announcements"
            referencedColumns: ["id"]
          },
        ]
      }
      user_blocks: {
        Row: {
          blocked_avatar_url: string | null
          blocked_name: string | null
          blocked_user_id: string
          blocker_avatar_url: string | null
          blocker_name: string | null
          blocker_user_id: string
          created_at: string
          id: string
          reason: string | null
        }
        Insert: {
          blocked_avatar_url?: string | null
          blocked_name?: string | null
          blocked_user_id: string
          blocker_avatar_url?: string | null
          blocker_name?: string | null
          blocker_user_id: string
          created_at?: string
          id?: string
          reason?: string | null
        }
        Update: {
          blocked_avatar_url?: string | null
          blocked_name?: string | null
          blocked_user_id?: string
          blocker_avatar_url?: string | null
          blocker_name?: string | null
          blocker_user_id?: string
          created_at?: string
          id?: string
          reason?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "user_blocks_blocked_user_id_fkey"
            columns: ["blocked_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "user_blocks_blocker_user_id_fkey"
            columns: ["blocker_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      user_email_delegate_rules: {
        Row: {
          blacklist_contacts: string[]
          enabled: boolean
          enabled_at: string | null
          forbidden_keywords: string[]
          user_id: string
          wallet_threshold_pct: number
          whitelist_contacts: string[]
        }
        Insert: {
          blacklist_contacts?: string[]
          enabled?: boolean
          enabled_at?: string | null
          forbidden_keywords?: string[]
          user_id: string
          wallet_threshold_pct?: number
          whitelist_contacts?: string[]
        }
        Update: {
          blacklist_contacts?: string[]
          enabled?: boolean
          enabled_at?: string | null
          forbidden_keywords?: string[]
          user_id?: string
          wallet_threshold_pct?: number
          whitelist_contacts?: string[]
        }
        Relationships: [
          {
            foreignKeyName: "user_email_delegate_rules_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      user_email_preferences: {
        Row: {
          active_hours_end: string
          active_hours_start: string
          daily_limit: number
          priority_threshold: string
          type_filters: string[]
          user_id: string
          weekend_mode: boolean
        }
        Insert: {
          active_hours_end?: string
          active_hours_start?: string
          daily_limit?: number
          priority_threshold?: string
          type_filters?: string[]
          user_id: string
          weekend_mode?: boolean
        }
        Update: {
          active_hours_end?: string
          active_hours_start?: string
          daily_limit?: number
          priority_threshold?: string
          type_filters?: string[]
          user_id?: string
          weekend_mode?: boolean
        }
        Relationships: [
          {
            foreignKeyName: "user_email_preferences_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      user_external_accounts: {
        Row: {
          account_email: string | null
          created_at: string
          email_identity_signature: string | null
          email_role: string | null
          external_id: string | null
          external_username: string | null
          id: string
          platform: string
          user_id: string
          verification_token: string | null
          verified: boolean
        }
        Insert: {
          account_email?: string | null
          created_at?: string
          email_identity_signature?: string | null
          email_role?: string | null
          external_id?: string | null
          external_username?: string | null
          id?: string
          platform: string
          user_id: string
          verification_token?: string | null
          verified?: boolean
        }
        Update: {
          account_email?: string | null
          created_at?: string
          email_identity_signature?: string | null
          email_role?: string | null
          external_id?: string | null
          external_username?: string | null
          id?: string
          platform?: string
          user_id?: string
          verification_token?: string | null
          verified?: boolean
        }
        Relationships: [
          {
            foreignKeyName: "user_external_accounts_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      user_preferences: {
        Row: {
          publish_report_schedule: Json | null
          user_id: string
        }
        Insert: {
          publish_report_schedule?: Json | null
          user_id: string
        }
        Update: {
          publish_report_schedule?: Json | null
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "user_preferences_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      user_profiles: {
        Row: {
          avatar_url: string | null
          demotion_warning_since: string | null
          demotion_warning_target: string | null
          display_name: string | null
          gender: string | null
          interest_primary: string | null
          is_enterprise_account: boolean
          kyc_status: string | null
          language: string | null
          nav_always_visible: boolean
          referral_count: number
          region_code: string | null
          user_id: string
          vip_level: string
          voice_id: string | null
          webauthn_credential: Json | null
          zumi_number: string | null
        }
        Insert: {
          avatar_url?: string | null
          demotion_warning_since?: string | null
          demotion_warning_target?: string | null
          display_name?: string | null
          gender?: string | null
          interest_primary?: string | null
          is_enterprise_account?: boolean
          kyc_status?: string | null
          language?: string | null
          nav_always_visible?: boolean
          referral_count?: number
          region_code?: string | null
          user_id: string
          vip_level?: string
          voice_id?: string | null
          webauthn_credential?: Json | null
          zumi_number?: string | null
        }
        Update: {
          avatar_url?: string | null
          demotion_warning_since?: string | null
          demotion_warning_target?: string | null
          display_name?: string | null
          gender?: string | null
          interest_primary?: string | null
          is_enterprise_account?: boolean
          kyc_status?: string | null
          language?: string | null
          nav_always_visible?: boolean
          referral_count?: number
          region_code?: string | null
          user_id?: string
          vip_level?: string
          voice_id?: string | null
          webauthn_credential?: Json | null
          zumi_number?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "user_profiles_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      user_trade_freezes: {
        Row: {
          created_at: string
          frozen_until: string | null
          id: string
          is_permanent: boolean
          lifted_at: string | null
          reason: string
          scope: string
          user_id: string
        }
        Insert: {
          created_at?: string
          frozen_until?: string | null
          id?: string
          is_permanent?: boolean
          lifted_at?: string | null
          reason: string
          scope?: string
          user_id: string
        }
        Update: {
          created_at?: string
          frozen_until?: string | null
          id?: string
          is_permanent?: boolean
          lifted_at?: string | null
          reason?: string
          scope?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "user_trade_freezes_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      user_vip_memberships: {
        Row: {
          created_at: string
          id: string
          status: string
          tier_id: string
          user_id: string
        }
        Insert: {
          created_at?: string
          id?: string
          status?: string
          tier_id: string
          user_id: string
        }
        Update: {
          created_at?: string
          id?: string
          status?: string
          tier_id?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "user_vip_memberships_tier_id_fkey"
            columns: ["tier_id"]
            isOneToOne: false
            referencedRelation: "vip_tiers"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "user_vip_memberships_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      user_wallets: {
        Row: {
          frozen_quon: number
          frozen_usd: number
          quon_balance: number
          updated_at: string
          usd_balance: number
          user_id: string
        }
        Insert: {
          frozen_quon?: number
          frozen_usd?: number
          quon_balance?: number
          updated_at?: string
          usd_balance?: number
          user_id: string
        }
        Update: {
          frozen_quon?: number
          frozen_usd?: number
          quon_balance?: number
          updated_at?: string
          usd_balance?: number
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "user_wallets_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: true
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      users: {
        Row: {
          account_status: string
          benefit_zumi_number: string | null
          country_code: string | null
          kyc_address_done: boolean
          kyc_assets_done: boolean
          kyc_interview_done: boolean
          kyc_level: number
          kyc_status: string
          kyc_video_done: boolean
          numbers_held_count: number
          phone_verified: boolean
          user_id: string
          voice_cloned_at: string | null
          voice_id: string | null
          zumi_number: string
          held_until: string | null
          phone: string | null
        }
        Insert: {
          account_status?: string
          benefit_zumi_number?: string | null
          country_code?: string | null
          kyc_address_done?: boolean
          kyc_assets_done?: boolean
          kyc_interview_done?: boolean
          kyc_level?: number
          kyc_status?: string
          kyc_video_done?: boolean
          numbers_held_count?: number
          phone_verified?: boolean
          user_id: string
          voice_cloned_at?: string | null
          voice_id?: string | null
          zumi_number: string
        }
        Update: {
          account_status?: string
          benefit_zumi_number?: string | null
          country_code?: string | null
          kyc_address_done?: boolean
          kyc_assets_done?: boolean
          kyc_interview_done?: boolean
          kyc_level?: number
          kyc_status?: string
          kyc_video_done?: boolean
          numbers_held_count?: number
          phone_verified?: boolean
          user_id?: string
          voice_cloned_at?: string | null
          voice_id?: string | null
          zumi_number?: string
        }
        Relationships: []
      }
      video_publish_outputs: {
        Row: {
          cover_url: string | null
          created_at: string
          description: string | null
          error: string | null
          id: string
          language: string
          status: string
          target: string
          task_id: string
        }
        Insert: {
          cover_url?: string | null
          created_at?: string
          description?: string | null
          error?: string | null
          id?: string
          language: string
          status: string
          target: string
          task_id: string
        }
        Update: {
          cover_url?: string | null
          created_at?: string
          description?: string | null
          error?: string | null
          id?: string
          language?: string
          status?: string
          target?: string
          task_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "video_publish_outputs_task_id_fkey"
            columns: ["task_id"]
            isOneToOne: false
            referencedRelation: "video_publish_tasks"
            referencedColumns: ["id"]
          },
        ]
      }
      video_publish_tasks: {
        Row: {
          created_at: string
          id: string
          include_invite_link: boolean
          include_qr_cover: boolean
          include_qr_ending: boolean
          languages: string[]
          source_video_url: string
          status: string
          targets: string[]
          title: string | null
          user_id: string
        }
        Insert: {
          created_at?: string
          id?: string
          include_invite_link?: boolean
          include_qr_cover?: boolean
          include_qr_ending?: boolean
          languages: string[]
          source_video_url: string
          status?: string
          targets: string[]
          title?: string | null
          user_id: string
        }
        Update: {
          created_at?: string
          id?: string
          include_invite_link?: boolean
          include_qr_cover?: boolean
          include_qr_ending?: boolean
          languages?: string[]
          source_video_url?: string
          status?: string
          targets?: string[]
          title?: string | null
          user_id?: string
        }
        Relationships: []
      }
      vip_authorizations: {
        Row: {
          authorized_at: string
          authorized_pseudo_level: string
          authorized_user_id: string
          authorizer_user_id: string
          end_reason: string | null
          ended_at: string | null
          expires_at: string
          id: string
          milestones_passed: number
          notes: string | null
          status: string
        }
        Insert: {
          authorized_at?: string
          authorized_pseudo_level: string
          authorized_user_id: string
          authorizer_user_id: string
          end_reason?: string | null
          ended_at?: string | null
          expires_at?: string
          id?: string
          milestones_passed?: number
          notes?: string | null
          status?: string
        }
        Update: {
          authorized_at?: string
          authorized_pseudo_level?: string
          authorized_user_id?: string
          authorizer_user_id?: string
          end_reason?: string | null
          ended_at?: string | null
          expires_at?: string
          id?: string
          milestones_passed?: number
          notes?: string | null
          status?: string
        }
        Relationships: [
          {
            foreignKeyName: "vip_authorizations_authorized_user_id_fkey"
            columns: ["authorized_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "vip_authorizations_authorizer_user_id_fkey"
            columns: ["authorizer_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      vip_nominations: {
        Row: {
          benefits_active: boolean
          created_at: string
          expires_at: string | null
          id: string
          nominator_role: string
          nominator_user_id: string
          nominee_user_id: string
          notes: string | null
          status: string
          target_level: string
        }
        Insert: {
          benefits_active?: boolean
          created_at?: string
          expires_at?: string | null
          id?: string
          nominator_role?: string
          nominator_user_id: string
          nominee_user_id: string
          notes?: string | null
          status?: string
          target_level: string
        }
        Update: {
          benefits_active?: boolean
          created_at?: string
          expires_at?: string | null
          id?: string
          nominator_role?: string
          nominator_user_id?: string
          nominee_user_id?: string
          notes?: string | null
          status?: string
          target_level?: string
        }
        Relationships: [
          {
            foreignKeyName: "vip_nominations_nominator_user_id_fkey"
            columns: ["nominator_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "vip_nominations_nominee_user_id_fkey"
            columns: ["nominee_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      vip_promotion_log: {
        Row: {
          created_at: string
          from_level: string
          id: string
          reason: string
          to_level: string
          user_id: string
        }
        Insert: {
          created_at?: string
          from_level: string
          id?: string
          reason: string
          to_level: string
          user_id: string
        }
        Update: {
          created_at?: string
          from_level?: string
          id?: string
          reason?: string
          to_level?: string
          user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "vip_promotion_log_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      vip_tiers: {
        Row: {
          benefits: NonNullable<Json>
          benefits_cn: NonNullable<Json>
          global_share_percent: number | null
          id: string
          is_active: boolean
          max_members: number | null
          sort_order: number
          tier: string
        }
        Insert: {
          benefits?: NonNullable<Json>
          benefits_cn?: NonNullable<Json>
          global_share_percent?: number | null
          id?: string
          is_active?: boolean
          max_members?: number | null
          sort_order: number
          tier: string
        }
        Update: {
          benefits?: NonNullable<Json>
          benefits_cn?: NonNullable<Json>
          global_share_percent?: number | null
          id?: string
          is_active?: boolean
          max_members?: number | null
          sort_order?: number
          tier?: string
        }
        Relationships: []
      }
      vote_packages: {
        Row: {
          bonus_lottery_entries: number
          display_order: number
          event_id: string | null
          id: string
          is_active: boolean
          name: string
          price_quon: number
          price_usd: number
          vote_count: number
        }
        Insert: {
          bonus_lottery_entries?: number
          display_order?: number
          event_id?: string | null
          id?: string
          is_active?: boolean
          name: string
          price_quon: number
          price_usd: number
          vote_count: number
        }
        Update: {
          bonus_lottery_entries?: number
          display_order?: number
          event_id?: string | null
          id?: string
          is_active?: boolean
          name?: string
          price_quon?: number
          price_usd?: number
          vote_count?: number
        }
        Relationships: [
          {
            foreignKeyName: "vote_packages_event_id_fkey"
            columns: ["event_id"]
            isOneToOne: false
            referencedRelation: "pageant_events"
            referencedColumns: ["id"]
          },
        ]
      }
      votes: {
        Row: {
          amount: number | null
          amount_paid: number
          arena_contestant_id: string | null
          contest_id: string | null
          contestant_id: string
          created_at: string
          device_fingerprint: string | null
          device_key: string | null
          event_id: string | null
          id: string
          package_id: string | null
          paid_quon: number | null
          source: string | null
          source_ref: string | null
          status: string | null
          test_mode: boolean | null
          vote_count: number
          vote_type: string
          voter_id: string
          pageant_contestant: string | null
        }
        Insert: {
          amount?: number | null
          amount_paid?: number
          arena_contestant_id?: string | null
          contest_id?: string | null
          contestant_id: string
          created_at?: string
          device_fingerprint?: string | null
          device_key?: string | null
          event_id?: string | null
          id?: string
          package_id?: string | null
          paid_quon?: number | null
          source?: string | null
          source_ref?: string | null
          status?: string | null
          test_mode?: boolean | null
          vote_count?: number
          vote_type: string
          voter_id: string
        }
        Update: {
          amount?: number | null
          amount_paid?: number
          arena_contestant_id?: string | null
          contest_id?: string | null
          contestant_id?: string
          created_at?: string
          device_fingerprint?: string | null
          device_key?: string | null
          event_id?: string | null
          id?: string
          package_id?: string | null
          paid_quon?: number | null
          source?: string | null
          source_ref?: string | null
          status?: string | null
          test_mode?: boolean | null
          vote_count?: number
          vote_type?: string
          voter_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "votes_arena_contestant_id_fkey"
            columns: ["arena_contestant_id"]
            isOneToOne: false
            referencedRelation: "contestants"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "votes_event_id_fkey"
            columns: ["event_id"]
            isOneToOne: false
            referencedRelation: "pageant_events"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "votes_package_id_fkey"
            columns: ["package_id"]
            isOneToOne: false
            referencedRelation: "vote_packages"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "votes_voter_id_fkey"
            columns: ["voter_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      wallet_balance_mismatches: {
        Row: {
          currency: string
          detected_at: string
          discrepancy: number
          id: string
          ledger_balance: number
          resolved_at: string | null
          user_id: string
          wallet_balance: number
        }
        Insert: {
          currency: string
          detected_at?: string
          discrepancy?: never
          id?: string
          ledger_balance: number
          resolved_at?: string | null
          user_id: string
          wallet_balance: number
        }
        Update: {
          currency?: string
          detected_at?: string
          discrepancy?: never
          id?: string
          ledger_balance?: number
          resolved_at?: string | null
          user_id?: string
          wallet_balance?: number
        }
        Relationships: [
          {
            foreignKeyName: "wallet_balance_mismatches_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      wallet_transfers: {
        Row: {
          amount: number
          claimed_by: string | null
          created_at: string
          expires_at: string | null
          from_user_id: string
          id: string
          kind: string
          message: string | null
          posting_id: string
          status: string
          to_user_id: string
        }
        Insert: {
          amount: number
          claimed_by?: string | null
          created_at?: string
          expires_at?: string | null
          from_user_id: string
          id: string
          kind: string
          message?: string | null
          posting_id: string
          status: string
          to_user_id: string
        }
        Update: {
          amount?: number
          claimed_by?: string | null
          created_at?: string
          expires_at?: string | null
          from_user_id?: string
          id?: string
          kind?: string
          message?: string | null
          posting_id?: string
          status?: string
          to_user_id?: string
        }
        Relationships: [
          {
            foreignKeyName: "wallet_transfers_from_user_id_fkey"
            columns: ["from_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
          {
            foreignKeyName: "wallet_transfers_to_user_id_fkey"
            columns: ["to_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
    }
    Views: {
      business_circles: {
        Row: {
          circle_level: number | null
          id: string | null
          is_active: boolean | null
          user_id: string | null
        }
        Relationships: []
      }
      chat_list: {
        Row: {
          avatar_url: string | null
          id: string | null
          kind: string | null
          last_clear_at: string | null
          last_message_at: string | null
          last_message_preview: string | null
          last_read_at: string | null
          member_count: number | null
          peer_avatar_url: string | null
          peer_name: string | null
          title: string | null
          type: string | null
          wrote_last: boolean | null
        }
        Relationships: []
      }
      circle_members: {
        Row: {
          avatar_url: string | null
          circle_level: number | null
          created_at: string | null
          display_name: string | null
          is_valid: boolean | null
          kyc_level: number | null
          kyc_status: string | null
          referred_id: string | null
          status: string | null
          via_name: string | null
          vip_level: string | null
          zumi_number: string | null
        }
        Relationships: [
          {
            foreignKeyName: "referral_relationships_referred_id_fkey"
            columns: ["referred_id"]
            isOneToOne: false
            referencedRelation: "user_profiles"
            referencedColumns: ["user_id"]
          },
        ]
      }
      contestant_total_votes: {
        Row: {
          contestant_id: string | null
          contestant_number: number | null
          country_code: string | null
          display_name: string | null
          engagement_votes: number | null
          event_id: string | null
          free_votes: number | null
          lottery_votes: number | null
          package_votes: number | null
          paid_votes: number | null
          rank: number | null
          total_votes: number | null
        }
        Relationships: [
          {
            foreignKeyName: "pageant_contestants_event_id_fkey"
            columns: ["event_id"]
            isOneToOne: false
            referencedRelation: "pageant_events"
            referencedColumns: ["id"]
          },
        ]
      }
      direct_chat_contacts: {
        Row: {
          avatar_url: string | null
          display_name: string | null
          last_message_at: string | null
          user_id: string | null
          zumi_number: string | null
        }
        Relationships: []
      }
      external_contacts: {
        Row: {
          display_name: string | null
          external_id: string | null
          external_username: string | null
          id: string | null
          last_contacted_at: string | null
          platform: string | null
          user_id: string | null
        }
        Relationships: [
          {
            foreignKeyName: "chat_messages_sender_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      live_comments_with_user: {
        Row: {
          avatar_url: string | null
          content: string | null
          created_at: string | null
          display_name: string | null
          id: string | null
          room_id: string | null
          user_id: string | null
        }
        Relationships: [
          {
            foreignKeyName: "live_comments_room_id_fkey"
            columns: ["room_id"]
            isOneToOne: false
            referencedRelation: "live_rooms"
            referencedColumns: ["id"]
          },
        ]
      }
      my_contacts: {
        Row: {
          avatar_url: string | null
          display_name: string | null
          last_at: string | null
          source: string | null
          user_id: string | null
          zumi_number: string | null
        }
        Relationships: []
      }
      my_memberships: {
        Row: {
          conversation_id: string | null
          joined_at: string | null
          last_clear_at: string | null
          last_read_at: string | null
          user_id: string | null
        }
        Insert: {
          conversation_id?: string | null
          joined_at?: string | null
          last_clear_at?: string | null
          last_read_at?: string | null
          user_id?: string | null
        }
        Update: {
          conversation_id?: string | null
          joined_at?: string | null
          last_clear_at?: string | null
          last_read_at?: string | null
          user_id?: string | null
        }
        Relationships: [
          {
            foreignKeyName: "chat_members_conversation_id_fkey"
            columns: ["conversation_id"]
            isOneToOne: false
            referencedRelation: "chat_conversations"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "chat_members_conversation_id_fkey"
            columns: ["conversation_id"]
            isOneToOne: false
            referencedRelation: "chat_list"
            referencedColumns: ["id"]
          },
          {
            foreignKeyName: "chat_members_user_id_fkey"
            columns: ["user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      user_invitation_points: {
        Row: {
          circle_type: string | null
          id: string | null
          points_amount: number | null
          recipient_user_id: string | null
          status: string | null
        }
        Insert: {
          circle_type?: never
          id?: string | null
          points_amount?: number | null
          recipient_user_id?: string | null
          status?: never
        }
        Update: {
          circle_type?: never
          id?: string | null
          points_amount?: number | null
          recipient_user_id?: string | null
          status?: never
        }
        Relationships: [
          {
            foreignKeyName: "referral_relationships_referrer_id_fkey"
            columns: ["recipient_user_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
      v_ai_ledger_enriched: {
        Row: {
          amount: number | null
          auth_id: string | null
          auth_risk_level: string | null
          balance_after: number | null
          change_kind: string | null
          counterparty_from_scope: string | null
          counterparty_from_user_id: string | null
          counterparty_to_scope: string | null
          counterparty_to_user_id: string | null
          created_at: string | null
          currency: string | null
          direction: string | null
          fiat_amount: number | null
          fiat_currency: string | null
          idempotency_key: string | null
          intent_code: string | null
          ledger_id: string | null
          note: string | null
          payment_status: string | null
          ref_id: string | null
          ref_table: string | null
          stripe_session_id: string | null
          task_id: string | null
          task_status: string | null
          wallet: string | null
        }
        Relationships: []
      }
      v_quon_ledger_enriched: {
        Row: {
          amount: number | null
          auth_id: string | null
          auth_risk_level: string | null
          balance_after: number | null
          change_kind: string | null
          counterparty_from_scope: string | null
          counterparty_from_user_id: string | null
          counterparty_to_scope: string | null
          counterparty_to_user_id: string | null
          created_at: string | null
          currency: string | null
          direction: string | null
          fiat_amount: number | null
          fiat_currency: string | null
          idempotency_key: string | null
          intent_code: string | null
          ledger_id: string | null
          note: string | null
          payment_status: string | null
          ref_id: string | null
          ref_table: string | null
          stripe_session_id: string | null
          task_id: string | null
          task_status: string | null
          wallet: string | null
        }
        Relationships: []
      }
      v_wallet_history_unified: {
        Row: {
          amount: number | null
          auth_id: string | null
          auth_risk_level: string | null
          balance_after: number | null
          change_kind: string | null
          counterparty_from_scope: string | null
          counterparty_from_user_id: string | null
          counterparty_to_scope: string | null
          counterparty_to_user_id: string | null
          created_at: string | null
          currency: string | null
          direction: string | null
          fiat_amount: number | null
          fiat_currency: string | null
          idempotency_key: string | null
          intent_code: string | null
          ledger_id: string | null
          note: string | null
          payment_status: string | null
          ref_id: string | null
          ref_table: string | null
          stripe_session_id: string | null
          task_id: string | null
          task_status: string | null
          wallet: string | null
          counterparty: string | null
        }
        Relationships: []
      }
    }
    Functions: {
      activity_session: {
        Args: { p_id: string }
        Returns: {
          created_at: string
          end_at: string | null
          host_id: string
          host_translation_funded: boolean
          host_zumi_number: string
          id: string
          knowledge_base_id: string | null
          max_audience: number
          meeting_number: string
          meeting_password: string
          scheduled_at: string
          scheduled_duration_min: number | null
          session_mode: string
          session_type: Database["public"]["Enums"]["act_session_type"]
          status: Database["public"]["Enums"]["act_session_status"]
          title: string
          translation_enabled: boolean
          vendor_audio_video: string
          vendor_room_id: string | null
        }[]
        SetofOptions: {
          from: "*"
          to: "act_sessions"
          isOneToOne: false
          isSetofReturn: true
        }
      }
      activity_session_for_guest: {
        Args: { p_id: string }
        Returns: {
          current_audience: number
          host_zumi_number: string
          id: string
          max_audience: number
          scheduled_at: string
          status: Database["public"]["Enums"]["act_session_status"]
          title: string
          translation_enabled: boolean
          vendor_room_id: string
        }[]
      }
      agreement_acceptance_counts: {
        Args: Record<PropertyKey, never>
        Returns: {
          acceptances: number
          agreement_key: string
          version: string
        }[]
      }
      apps_hub_count: { Args: { p_app: string }; Returns: number }
      authorize_pseudo_vip: {
        Args: {
          p_authorized_pseudo_level: string
          p_authorized_zumi_number: string
          p_authorizer_user_id: string
          p_idempotency_key: string
          p_notes?: string
        }
        Returns: string
      }
      avatar_url:
        | {
            Args: { "": Database["public"]["Tables"]["post_comments"]["Row"] }
            Returns: {
              error: true
            } & "the function public.avatar_url with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
          }
        | {
            Args: { "": Database["public"]["Tables"]["posts"]["Row"] }
            Returns: {
              error: true
            } & "the function public.avatar_url with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
          }
      call_speakers: {
        Args: { p_call_id: string }
        Returns: {
          gender: string
          language: string
          user_id: string
          voice_id: string
        }[]
      }
      cancel_pseudo_vip: {
        Args: {
          p_authorization_id: string
          p_authorizer_user_id: string
          p_reason: string
        }
        Returns: undefined
      }
      chat_people: {
        Args: { p_conversation_id: string }
        Returns: {
          avatar_url: string
          display_name: string
          user_id: string
          zumi_number: string
        }[]
      }
      compute_natural_vip_level: { Args: { _user_id: string }; Returns: string }
      compute_pseudo_vip_progress: {
        Args: { p_pseudo_level: string; p_user_id: string }
        Returns: Json
      }
      counterparty: {
        Args: {
          "": Database["public"]["Views"]["v_wallet_history_unified"]["Row"]
        }
        Returns: {
          error: true
        } & "the function public.counterparty with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      current_audience: {
        Args: { "": Database["public"]["Tables"]["act_sessions"]["Row"] }
        Returns: {
          error: true
        } & "the function public.current_audience with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      delete_row: { Args: { p_key: Json; p_table: string }; Returns: boolean }
      display_name:
        | {
            Args: { "": Database["public"]["Tables"]["post_comments"]["Row"] }
            Returns: {
              error: true
            } & "the function public.display_name with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
          }
        | {
            Args: { "": Database["public"]["Tables"]["posts"]["Row"] }
            Returns: {
              error: true
            } & "the function public.display_name with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
          }
      distribute_revenue_atomic: {
        Args: {
          p_business_key: string
          p_country_code: string
          p_gross_amount: number
          p_idempotency_key: string
          p_metadata: Json
          p_recipient_zumi_number?: string
          p_user_id: string
        }
        Returns: Json
      }
      end_forgotten_sessions: {
        Args: Record<PropertyKey, never>
        Returns: string[]
      }
      enterprise_kyc_status: {
        Args: { p_enterprise_id: string }
        Returns: string
      }
      enterprise_partners: {
        Args: { p_enterprise_id: string }
        Returns: {
          active: boolean
          business_keys: string[]
          id: string
          partner_display_name: string
          partner_type: string
          partner_zumi_number: string
          role: string
        }[]
      }
      find_translations: {
        Args: { p_source_texts: string[]; p_target_lang: string }
        Returns: {
          source_text: string
          translated_text: string
        }[]
      }
      forget_my_voice: { Args: Record<PropertyKey, never>; Returns: undefined }
      free_votes_used_today: {
        Args: { p_device_fingerprint: string }
        Returns: number
      }
      get_milestone_target: {
        Args: { p_milestone: string; p_pseudo_level: string }
        Returns: Json
      }
      get_next_zumi_number: {
        Args: Record<PropertyKey, never>
        Returns: string
      }
      group_leavers: {
        Args: { p_conversation_id: string; p_user_ids: string[] }
        Returns: {
          display_name: string
          user_id: string
        }[]
      }
      held_until: {
        Args: { "": Database["public"]["Tables"]["users"]["Row"] }
        Returns: {
          error: true
        } & "the function public.held_until with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      host_share_total_quon: {
        Args: { "": Database["public"]["Tables"]["live_rooms"]["Row"] }
        Returns: {
          error: true
        } & "the function public.host_share_total_quon with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      increment_post_share: { Args: { p_post_id: string }; Returns: undefined }
      increment_post_view: { Args: { p_post_id: string }; Returns: undefined }
      increment_post_views: {
        Args: { p_post_ids: string[] }
        Returns: undefined
      }
      is_callee_busy: { Args: { p_number: string }; Returns: boolean }
      is_platform_admin: { Args: { _user_id: string }; Returns: boolean }
      latest_outside_messages: {
        Args: { p_contact_key: string; p_platform: string }
        Returns: {
          content: string
          content_type: string
          conversation_id: string
          created_at: string
          id: string
        }[]
      }
      leave_activity_seat: { Args: { p_seat_key: string }; Returns: undefined }
      list_feedback_alerts: {
        Args: Record<PropertyKey, never>
        Returns: {
          content: string
          created_at: string
          id: string
          metadata: Json
          sender_id: string
        }[]
      }
      lucky_tickets_sold: { Args: Record<PropertyKey, never>; Returns: number }
      mall_shop_follower_count: {
        Args: { p_merchant_id: string }
        Returns: number
      }
      mall_shop_sold_count: { Args: { p_merchant_id: string }; Returns: number }
      my_bidder_label: {
        Args: { "": Database["public"]["Tables"]["number_auctions"]["Row"] }
        Returns: {
          error: true
        } & "the function public.my_bidder_label with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      my_circle_summary: {
        Args: Record<PropertyKey, never>
        Returns: {
          activated_points: number
          b_points: number
          c_points: number
          first_circle: number
          first_circle_active: number
          pending_points: number
          second_circle: number
          total_points: number
          valid_referrals: number
        }[]
      }
      my_mall_sales: {
        Args: Record<PropertyKey, never>
        Returns: {
          gross: number
          net: number
          orders: number
        }[]
      }
      my_vip_standing: {
        Args: Record<PropertyKey, never>
        Returns: {
          level: string
          members: number
          needed: number
          next_level: string
        }[]
      }
      numbers_held_by_others: {
        Args: {
          p_highest_tier?: number
          p_lowest_tier?: number
          p_patterns: string[]
        }
        Returns: {
          id: string
          price: number
          tier_level: number
          zumi_number: string
        }[]
      }
      offered_vote_packages: {
        Args: { p_event_id: string }
        Returns: {
          bonus_lottery_entries: number
          display_order: number
          event_id: string | null
          id: string
          is_active: boolean
          name: string
          price_quon: number
          price_usd: number
          vote_count: number
        }[]
        SetofOptions: {
          from: "*"
          to: "vote_packages"
          isOneToOne: false
          isSetofReturn: true
        }
      }
      open_burn_message: {
        Args: { p_id: string; p_opening: string }
        Returns: boolean
      }
      organization_exists: { Args: { p_id: string }; Returns: boolean }
      outside_platforms: { Args: { p_post_id: string }; Returns: string[] }
      pageant_contestant: {
        Args: { "": Database["public"]["Tables"]["votes"]["Row"] }
        Returns: {
          error: true
        } & "the function public.pageant_contestant with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      pageant_number_is_taken: {
        Args: { p_event_id: string; p_number: number }
        Returns: boolean
      }
      pageant_revenue: { Args: { p_contestant_id: string }; Returns: number }
      paid_for_benefit_number: {
        Args: Record<PropertyKey, never>
        Returns: number
      }
      partner_figures: {
        Args: Record<PropertyKey, never>
        Returns: {
          inflow_30_days: number
          inflow_total: number
          kyc_status: string
          user_id: string
        }[]
      }
      people_by_id: {
        Args: { p_user_ids: string[] }
        Returns: {
          avatar_url: string
          display_name: string
          user_id: string
          zumi_number: string
        }[]
      }
      phone: {
        Args: { "": Database["public"]["Tables"]["users"]["Row"] }
        Returns: {
          error: true
        } & "the function public.phone with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      public_pool_ledger: {
        Args: { _limit?: number; _offset?: number; _zumi_number: string }
        Returns: {
          amount: number
          balance_after: number
          created_at: string
          direction: string
          entry_id: string
          note: string
          pool_balance_quon: number
          pool_entry_count: number
          pool_name: string
          pool_purpose: string
          pool_total_in: number
          pool_total_out: number
          type: string
        }[]
      }
      question_count: {
        Args: { "": Database["public"]["Tables"]["act_qa_clusters"]["Row"] }
        Returns: {
          error: true
        } & "the function public.question_count with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      read_chat_messages: {
        Args: { p_ids: string[] }
        Returns: {
          burn: boolean
          burn_at: string | null
          burn_ttl_seconds: number | null
          content: string | null
          content_type: string
          conversation_id: string
          created_at: string
          deleted_at: string | null
          id: string
          media_url: string | null
          metadata: Json | null
          sender_id: string
        }[]
        SetofOptions: {
          from: "*"
          to: "chat_messages"
          isOneToOne: false
          isSetofReturn: true
        }
      }
      recipient: {
        Args: { "": Database["public"]["Tables"]["mall_orders"]["Row"] }
        Returns: {
          error: true
        } & "the function public.recipient with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      renew_activity_seat: {
        Args: { p_language?: string; p_seat_key: string }
        Returns: undefined
      }
      rodeve_first_hand_quote: { Args: { _num: string }; Returns: Json }
      run_lucky_draw: {
        Args: {
          p_amounts: number[]
          p_draw_id: string
          p_newest?: string
          p_season_id: string
          p_winners: number
        }
        Returns: number
      }
      save_edits: {
        Args: { p_edits: Json; p_key: Json; p_read: Json; p_table: string }
        Returns: undefined
      }
      save_profit_ratios: {
        Args: { p_ratios: Json; p_read: Json }
        Returns: number
      }
      sell_reserved_number: { Args: { p_number: string }; Returns: number }
      seller_number: {
        Args: { "": Database["public"]["Tables"]["number_marketplace"]["Row"] }
        Returns: {
          error: true
        } & "the function public.seller_number with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      send_feedback_message: {
        Args: {
          p_content: string
          p_idempotency_key?: string
          p_metadata: Json
          p_recipient_id: string
          p_sender_id: string
          p_ticket_id: string
        }
        Returns: string
      }
      set_alert_status: {
        Args: { p_alert_id: string; p_commit_hash?: string; p_status: string }
        Returns: undefined
      }
      settle_business_payout: {
        Args: {
          p_admin_user_id: string
          p_amount_currency?: number
          p_amount_quon: number
          p_currency: string
          p_earlier_id?: string
          p_exchange_rate?: number
          p_idempotency_key: string
          p_newest_id?: string
          p_note?: string
          p_payment_method: string
          p_payment_reference?: string
          p_recipient_role: string
          p_recipient_user_id: string
        }
        Returns: string
      }
      settle_deed: { Args: { p_key: string }; Returns: string }
      settlement_recipients: {
        Args: { p_search: string }
        Returns: {
          avatar_url: string
          display_name: string
          disputed_quon: number
          found: number
          newest: Json
          quon_balance: number
          user_id: string
          zumi_number: string
        }[]
      }
      shop_by_number: {
        Args: { p_number: string }
        Returns: {
          business_name: string
          created_at: string
          creator_zumi_number: string | null
          enterprise_zumi_number: string | null
          id: string
          kyc_status: string
          merchant_type: string
          shop_avatar_url: string | null
          shop_bio: string | null
          shop_cover_url: string | null
          shop_name: string | null
          shop_zumi_number: string | null
          updated_at: string
          user_id: string
        }[]
        SetofOptions: {
          from: "*"
          to: "mall_merchants"
          isOneToOne: false
          isSetofReturn: true
        }
      }
      show_in_call: { Args: { p_call_id: string }; Returns: undefined }
      shown_title: {
        Args: { "": Database["public"]["Tables"]["chat_conversations"]["Row"] }
        Returns: {
          error: true
        } & "the function public.shown_title with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      sign_out_sessions: { Args: { p_ids: string[] }; Returns: undefined }
      spin_wheel: { Args: { p_key?: string }; Returns: Json }
      start_number_auction: {
        Args: {
          p_hours: number
          p_judicial: boolean
          p_key?: string
          p_notes?: string
          p_number: string
          p_price: number
        }
        Returns: string
      }
      starting_translations: {
        Args: { p_target_lang: string }
        Returns: {
          source_text: string
          translated_text: string
        }[]
      }
      status: {
        Args: { "": Database["public"]["Tables"]["lottery_entries"]["Row"] }
        Returns: {
          error: true
        } & "the function public.status with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      switch_agreement: {
        Args: { p_enabled: boolean; p_id: string; p_stops_sale?: boolean }
        Returns: undefined
      }
      tip_total_quon: {
        Args: { "": Database["public"]["Tables"]["live_rooms"]["Row"] }
        Returns: {
          error: true
        } & "the function public.tip_total_quon with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
      transfer_quon_atomic: {
        Args: {
          p_amount: number
          p_from_user_id: string
          p_idempotency_key: string
          p_note?: string
          p_to_user_id: string
        }
        Returns: string
      }
    }
    Enums: {
      act_role: "host" | "co_host" | "audience"
      act_session_status:
        | "draft"
        | "scheduled"
        | "live"
        | "paused"
        | "ended"
        | "cancelled"
      act_session_type: "meeting" | "livestream" | "competition" | "education"
      admin_module:
        | "*"
        | "ads"
        | "contest"
        | "pricing"
        | "vip_pool"
        | "vip_nominations"
        | "users"
        | "shops"
        | "reports"
        | "content_moderation"
        | "kill_switch"
        | "app_release"
        | "finance"
        | "wallet"
        | "announcements"
        | "apps_hub"
        | "profit_split"
    }
    CompositeTypes: {
      [_ in never]: never
    }
  }
}

type DatabaseWithoutInternals = Omit<Database, "__InternalSupabase">

type DefaultSchema = DatabaseWithoutInternals[Extract<keyof Database, "public">]

export type Tables<
  DefaultSchemaTableNameOrOptions extends
    | keyof (DefaultSchema["Tables"] & DefaultSchema["Views"])
    | { schema: keyof DatabaseWithoutInternals },
  TableName extends (DefaultSchemaTableNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals
  }
    ? keyof (DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Tables"] &
        DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Views"])
    : never) = never,
> = DefaultSchemaTableNameOrOptions extends {
  schema: keyof DatabaseWithoutInternals
}
  ? (DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Tables"] &
      DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Views"])[TableName] extends {
      Row: infer R
    }
    ? R
    : never
  : DefaultSchemaTableNameOrOptions extends keyof (DefaultSchema["Tables"] &
        DefaultSchema["Views"])
    ? (DefaultSchema["Tables"] &
        DefaultSchema["Views"])[DefaultSchemaTableNameOrOptions] extends {
        Row: infer R
      }
      ? R
      : never
    : never

export type TablesInsert<
  DefaultSchemaTableNameOrOptions extends
    | keyof DefaultSchema["Tables"]
    | { schema: keyof DatabaseWithoutInternals },
  TableName extends (DefaultSchemaTableNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals
  }
    ? keyof DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Tables"]
    : never) = never,
> = DefaultSchemaTableNameOrOptions extends {
  schema: keyof DatabaseWithoutInternals
}
  ? DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Tables"][TableName] extends {
      Insert: infer I
    }
    ? I
    : never
  : DefaultSchemaTableNameOrOptions extends keyof DefaultSchema["Tables"]
    ? DefaultSchema["Tables"][DefaultSchemaTableNameOrOptions] extends {
        Insert: infer I
      }
      ? I
      : never
    : never

export type TablesUpdate<
  DefaultSchemaTableNameOrOptions extends
    | keyof DefaultSchema["Tables"]
    | { schema: keyof DatabaseWithoutInternals },
  TableName extends (DefaultSchemaTableNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals
  }
    ? keyof DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Tables"]
    : never) = never,
> = DefaultSchemaTableNameOrOptions extends {
  schema: keyof DatabaseWithoutInternals
}
  ? DatabaseWithoutInternals[DefaultSchemaTableNameOrOptions["schema"]]["Tables"][TableName] extends {
      Update: infer U
    }
    ? U
    : never
  : DefaultSchemaTableNameOrOptions extends keyof DefaultSchema["Tables"]
    ? DefaultSchema["Tables"][DefaultSchemaTableNameOrOptions] extends {
        Update: infer U
      }
      ? U
      : never
    : never

export type Enums<
  DefaultSchemaEnumNameOrOptions extends
    | keyof DefaultSchema["Enums"]
    | { schema: keyof DatabaseWithoutInternals },
  EnumName extends (DefaultSchemaEnumNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals
  }
    ? keyof DatabaseWithoutInternals[DefaultSchemaEnumNameOrOptions["schema"]]["Enums"]
    : never) = never,
> = DefaultSchemaEnumNameOrOptions extends {
  schema: keyof DatabaseWithoutInternals
}
  ? DatabaseWithoutInternals[DefaultSchemaEnumNameOrOptions["schema"]]["Enums"][EnumName]
  : DefaultSchemaEnumNameOrOptions extends keyof DefaultSchema["Enums"]
    ? DefaultSchema["Enums"][DefaultSchemaEnumNameOrOptions]
    : never

export type CompositeTypes<
  PublicCompositeTypeNameOrOptions extends
    | keyof DefaultSchema["CompositeTypes"]
    | { schema: keyof DatabaseWithoutInternals },
  CompositeTypeName extends (PublicCompositeTypeNameOrOptions extends {
    schema: keyof DatabaseWithoutInternals
  }
    ? keyof DatabaseWithoutInternals[PublicCompositeTypeNameOrOptions["schema"]]["CompositeTypes"]
    : never) = never,
> = PublicCompositeTypeNameOrOptions extends {
  schema: keyof DatabaseWithoutInternals
}
  ? DatabaseWithoutInternals[PublicCompositeTypeNameOrOptions["schema"]]["CompositeTypes"][CompositeTypeName]
  : PublicCompositeTypeNameOrOptions extends keyof DefaultSchema["CompositeTypes"]
    ? DefaultSchema["CompositeTypes"][PublicCompositeTypeNameOrOptions]
    : never

export const Constants = {
  public: {
    Enums: {
      act_role: ["host", "co_host", "audience"],
      act_session_status: [
        "draft",
        "scheduled",
        "live",
        "paused",
        "ended",
        "cancelled",
      ],
      act_session_type: ["meeting", "livestream", "competition", "education"],
      admin_module: [
        "*",
        "ads",
        "contest",
        "pricing",
        "vip_pool",
        "vip_nominations",
        "users",
        "shops",
        "reports",
        "content_moderation",
        "kill_switch",
        "app_release",
        "finance",
        "wallet",
        "announcements",
        "apps_hub",
        "profit_split",
      ],
    },
  },
} as const
