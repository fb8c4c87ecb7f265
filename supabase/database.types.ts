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
      admin_config: {
        Row: {
          category: string
          description_cn: string
          description_en: string
          key: string
          last_updated_at: string
          max_value: number | null
          min_value: number | null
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
          max_value?: number | null
          min_value?: number | null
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
          max_value?: number | null
          min_value?: number | null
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
          scope_module: string | null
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
          scope_module?: string | null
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
          scope_module?: string | null
          tier?: string
          user_id?: string
        }
        Relationships: []
      }
      admin_sessions: {
        Row: {
          admin_tier: string
          created_at: string
          expires_at: string
          id: string
          revoked_at: string | null
          user_id: string
        }
        Insert: {
          admin_tier: string
          created_at?: string
          expires_at: string
          id?: string
          revoked_at?: string | null
          user_id: string
        }
        Update: {
          admin_tier?: string
          created_at?: string
          expires_at?: string
          id?: string
          revoked_at?: string | null
          user_id?: string
        }
        Relationships: []
      }
      device_tokens: {
        Row: {
          last_seen_at: string
          platform: string
          token: string
          user_id: string
        }
        Insert: {
          last_seen_at?: string
          platform: string
          token: string
          user_id: string
        }
        Update: {
          last_seen_at?: string
          platform?: string
          token?: string
          user_id?: string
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
      user_profiles: {
        Row: {
          avatar_url: string | null
          created_at: string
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
          updated_at: string
          user_id: string
          vip_level: string
          voice_id: string | null
          webauthn_credential: Json | null
          zumi_number: string | null
        }
        Insert: {
          avatar_url?: string | null
          created_at?: string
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
          updated_at?: string
          user_id: string
          vip_level?: string
          voice_id?: string | null
          webauthn_credential?: Json | null
          zumi_number?: string | null
        }
        Update: {
          avatar_url?: string | null
          created_at?: string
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
          updated_at?: string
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
      users: {
        Row: {
          account_status: string
          benefit_zumi_number: string | null
          country_code: string | null
          created_at: string
          kyc_address_done: boolean
          kyc_assets_done: boolean
          kyc_interview_done: boolean
          kyc_level: number
          kyc_status: string
          kyc_video_done: boolean
          numbers_held_count: number
          phone_verified: boolean
          referrer_id: string | null
          updated_at: string
          user_id: string
          voice_cloned_at: string | null
          voice_id: string | null
          zumi_number: string
          phone: string | null
        }
        Insert: {
          account_status?: string
          benefit_zumi_number?: string | null
          country_code?: string | null
          created_at?: string
          kyc_address_done?: boolean
          kyc_assets_done?: boolean
          kyc_interview_done?: boolean
          kyc_level?: number
          kyc_status?: string
          kyc_video_done?: boolean
          numbers_held_count?: number
          phone_verified?: boolean
          referrer_id?: string | null
          updated_at?: string
          user_id: string
          voice_cloned_at?: string | null
          voice_id?: string | null
          zumi_number: string
        }
        Update: {
          account_status?: string
          benefit_zumi_number?: string | null
          country_code?: string | null
          created_at?: string
          kyc_address_done?: boolean
          kyc_assets_done?: boolean
          kyc_interview_done?: boolean
          kyc_level?: number
          kyc_status?: string
          kyc_video_done?: boolean
          numbers_held_count?: number
          phone_verified?: boolean
          referrer_id?: string | null
          updated_at?: string
          user_id?: string
          voice_cloned_at?: string | null
          voice_id?: string | null
          zumi_number?: string
        }
        Relationships: [
          {
            foreignKeyName: "users_referrer_id_fkey"
            columns: ["referrer_id"]
            isOneToOne: false
            referencedRelation: "users"
            referencedColumns: ["user_id"]
          },
        ]
      }
    }
    Views: {
      [_ in never]: never
    }
    Functions: {
      get_next_zumi_number: {
        Args: Record<PropertyKey, never>
        Returns: string
      }
      is_platform_admin: { Args: { _user_id: string }; Returns: boolean }
      phone: {
        Args: { "": Database["public"]["Tables"]["users"]["Row"] }
        Returns: {
          error: true
        } & "the function public.phone with parameter or with a single unnamed json/jsonb parameter, but no matches were found in the schema cache"
      }
    }
    Enums: {
      [_ in never]: never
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
    Enums: {},
  },
} as const
